/** Addresses of the map provider (高德地图). */
export const mapProvider = {
  marker: 'https://uri.amap.com/marker',
  search: 'https://uri.amap.com/search',
  service: 'https://restapi.amap.com/v3/geocode/regeo',
  script: 'https://webapi.amap.com/maps',
  markerImage: 'https://webapi.amap.com/theme/v1.3/markers/n/mark_b.png',
}
