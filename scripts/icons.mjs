// Builds the icon font and its table of names: npm run icons
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import svg2ttf from 'svg2ttf'
import svgpath from 'svgpath'
import wawoff2 from 'wawoff2'

/**
 * Relative to the working directory, as are the output paths, so the script has to run from the
 * project's root.
 */
const shapes = 'node_modules/@phosphor-icons/core/assets'

// name, code point, shape ("-fill" and "-bold" are weights). The code points are what stored settings and layouts know.
const pictograms = `
fanhui E613 caret-left-bold
xinjian E658 plus-circle
shuaxin E6B9 arrow-clockwise
arrowdown E60E caret-down-bold
arrowup E60F caret-up-bold
fanshenhe E6F7 arrow-u-up-left
xiugai E642 pencil-simple-line
shenhe E600 seal-check
shanchu E742 trash
xuanzekuang E612 square
xuanzekuanggouxuan E619 check-square-fill
gouwuche E601 shopping-cart-simple
guanbi E602 x
shouji E673 device-mobile
suo E67A lock-simple
ruku E684 tray-arrow-down
rukukaidan E76F file-arrow-down
chuku E644 tray-arrow-up
chukukaidan E774 file-arrow-up
lingliao E678 hand-arrow-up
lingliaokaidan E693 hand-arrow-down
yongliao E647 screwdriver
yongliaokaidan E656 clipboard-text
diaobo E62F arrows-left-right
diaobokaidan E76B swap
pandian E635 list-checks
pandiankaidan E66A list-dashes
caigoudingdan E63A notepad
caigoudingdankaidan E61C copy
caigoudan E605 shopping-bag
caigoudankaidan E76A shopping-bag-open
xiangmu E659 folder-open
renwu E650 check-circle
wuliao E850 package
wuliaofenlei E651 squares-four
cangku E630 warehouse
yuangong E61A identification-badge
wanglaidanwei E641 handshake
jingyingfenxi E643 chart-line-up
gonggao E733 megaphone-simple
shezhi E671 gear-six
guanyuwomen E604 info
fankui E62E chat-text
fenxiang E66B share-network
jia E86F plus
jia1 E607 plus-square
jiantouright E6A8 arrow-right
dian E6A0 dot-outline-fill
caigoutuihuo E63C key-return
tupian E68A image
shipin E631 video-camera
right E696 caret-right-bold
zongkucun E6C1 stack
fencangkucun E70E columns
feipinkucun E614 recycle
xuliehao E831 barcode
xiaoshou E6A2 storefront
xiaoshoutuihuo E6A1 arrow-bend-double-up-left
xiaoshoukaidan E615 receipt
xiaoshoudingdan E6BF tag
kehu E646 user
jiqidangan E616 washing-machine
baoyangpaigong E652 calendar-check
kehugenzong E6CA footprints
haocaigenzong E64B toolbox
tousuguanli E65F warning-circle
fuwuhetong E6D1 file-text
yingshoukuan E618 hand-coins
yushoukuan E628 piggy-bank
yingfukuan E633 credit-card
yufukuan E7A5 wallet
wanglaiyue E6E7 scales
wanglaihexiao E702 checks
huaizhangzhuxiao E7FD receipt-x
zhanghuzhuanzhuang E63F bank
qitashouru E627 trend-up
qitazhichu E626 money-wavy
kaipiaoguanli E65C ticket
feiyongbaoxiao E6B1 currency-jpy
jiqipinpai E61B trademark-registered
jiqixinghao E710 hash
jiqipeizhi E64C sliders-horizontal
xinjiankehu E6DB user-plus
tixingzongkucun E703 cube
tixingdaishenhe E6FD hourglass-medium
tixingkucunyujing E6E6 warning
tongji E689 chart-pie-slice
xtxitongshezhi E6FE faders
xtgongsixinxi E6FF buildings
xtxitongrizhi E700 clock-counter-clockwise
woxiugaimima E706 key
woyaoqinghaoyou E6FC users
wowentifankui E747 chat-centered-dots
woguanyuwomen E66E user-circle
wotuichuxitong E709 sign-out
gongzuoquan E686 chats-circle
gongzuohuibao E6D4 presentation-chart
liuchengshenpi E670 stamp
kaoqin E6F2 fingerprint
qingjia E6D0 umbrella
jiaban E6D2 moon-stars
jiaban2 E6C8 clock-clockwise
waiqin E6F4 person-simple-walk
tongxunlu E6ED address-book
tongxunlu2 E6F1 phone-list
jishiben E6F3 notebook
jishiben2 E6E9 note-pencil
richeng E6D6 calendar-dots
richeng2 E6CB calendar-blank
qiandao E6DD map-pin-area
dizhi E6F5 map-pin
shijian E67B clock
fasong E66C paper-plane-right
diaoboshenqingdan E69E shuffle
diaobochuku E667 arrow-square-out
diaoboqianshou E666 signature
fanchangshenqingdan E6F9 factory
fanchangchukudan E6F6 truck-trailer
fanchangrukudan E6F8 arrow-u-down-left
dingweidaohang E692 navigation-arrow
caigoushouhuo E708 box-arrow-down
caigoudingdan02 E70A basket
xiaoshouchuku E70C box-arrow-up
xiaoshoudingdan02 E70B handbag-simple
baoxiaoshenqing E711 coins
caigoushenqingdan E70F file-plus
xiaoshoubaojia E70D calculator
chaizhuangdan E714 puzzle-piece
chaizhuangkaidan E713 arrows-split
pingjia E715 star
fuwushouli E62D headset
xiupinjiance E6C5 stethoscope
fuwubaojia E69C currency-cny
diaodupaigong E621 users-three
gongdanchuli E6E0 wrench
xiupinzhijian E679 magnifying-glass
kehujiesuan E610 cash-register
qujifahuo E68C truck
yewuhuifang E6A4 phone-call
shenheguanbi E6AB lock-key
gongdan1 E640 clipboard
anzhuang E660 hammer
anzhuangjiesuan E639 money
anzhuangshenhe E6C0 shield-check
anzhuangchaxun E682 file-magnifying-glass
anzhuanghuifang E63D phone-outgoing
jiacu E727 text-b
zuoduiqi E722 text-align-left
juzhong E71F text-align-center
zuosuojin E71E text-outdent
yousuojin E71A text-indent
riqi1 E725 calendar-plus
niantie E716 clipboard-text
`

// One shape under several names.
const twins = {
  jiqileibie: 'caigoudingdankaidan',
  fuzhi: 'caigoudingdankaidan',
  qshanchu: 'pandiankaidan',
  fuwudanchaxun: 'xiangmu',
  tixingtongjifenxi: 'jingyingfenxi',
  anzhuangshigong: 'haocaigenzong',
}

// Signs of controls, bars and tabs.
const signs = `
menu E64E list-bold
right E900 caret-right-bold
left E901 caret-left-bold
back E918 arrow-left
down E902 caret-down-bold
up E903 caret-up-bold
close E904 x
clear E905 x-circle-fill
mic E906 microphone
search E907 magnifying-glass
scan E908 scan
paperplane E909 paper-plane-tilt
location-filled E90A map-pin-fill
phone E90B phone
camera E90C camera
plus E90D plus
minus E90E minus
check E90F check-bold
calendar E910 calendar-blank
more E911 dots-three-bold
funnel E912 funnel-simple
eye E913 eye
eye-off E914 eye-slash
file E915 file-text
empty E916 tray
offline E917 wifi-slash
folder E919 folder-simple
paperclip E91A paperclip
image E91B image
tab-home E920 house-simple
tab-home-on E921 house-simple-fill
tab-msg E922 chat-circle-dots
tab-msg-on E923 chat-circle-dots-fill
tab-app E924 squares-four
tab-app-on E925 squares-four-fill
tab-me E926 user
tab-me-on E927 user-fill
`

/**
 * Trimming drops the line breaks at both ends of the template text, which would otherwise become
 * empty rows. Columns are parted by exactly one space: "shanchu E742 trash" gives name, code and
 * shape, and a second space would shift them.
 */
const rows = text =>
  text
    .trim()
    .split('\n')
    .map(row => row.split(' '))

/**
 * The ending picks the folder but stays in the file name: `caret-left-bold` is read from
 * `bold/caret-left-bold.svg`, `trash` from `regular/trash.svg`.
 */
const outline = shape => {
  const weight = /-(fill|bold)$/.exec(shape)?.[1] ?? 'regular'
  const svg = readFileSync(join(shapes, weight, `${shape}.svg`), 'utf8')
  // Finds only paths whose first attribute is `d`, and joins several into one outline. A shape
  // drawn in another way stops the build here, before an empty glyph can get into the font.
  const paths = [...svg.matchAll(/<path d="([^"]+)"/g)].map(found => found[1])
  if (!paths.length) throw new Error(`${shape}: no outline`)
  // Shapes are drawn on a grid of 256 with y pointing down; the font has 1024 units with y
  // pointing up. So y 0 becomes 896, the ascent, and y 256 becomes -1024 + 896 = -128, the
  // descent. Coordinates are made absolute before rounding, because rounded relative steps would
  // add up their errors.
  return svgpath(paths.join(' ')).scale(4, -4).translate(0, 896).abs().round(0).toString()
}

const names = rows(pictograms)
/**
 * Text finds a glyph by its code point, so codes must differ across both lists while names may
 * repeat: `right` is E696 among the pictograms and E900 among the signs.
 */
const glyphs = [...names, ...rows(signs)].map(
  ([name, code, shape]) => `<glyph glyph-name="${name}" unicode="&#x${code};" d="${outline(shape)}"/>`,
)
/**
 * Ascent and descent add up to the 1024 units of the em, and glyphs without a width of their own
 * take the font's 1024, so each sign fills a square. An unknown code shows as an empty square of
 * the same width.
 */
const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="zvicons" horiz-adv-x="1024">
<font-face font-family="zvicons" units-per-em="1024" ascent="896" descent="-128"/><missing-glyph horiz-adv-x="1024"/>
${glyphs.join('\n')}</font></defs></svg>`
/**
 * The fixed timestamp keeps the time of the build out of the font, so unchanged shapes do not
 * change the file.
 */
const ttf = Buffer.from(
  svg2ttf(font, { ts: 0, copyright: 'Shapes: Copyright (c) 2023 Phosphor Icons, MIT License' }).buffer,
)
mkdirSync('public/static', { recursive: true })
writeFileSync('public/static/zvym.ttf', ttf)
// Compressed from the same bytes as the file above, so the two formats cannot differ in their
// glyphs.
writeFileSync('public/static/zvym.woff2', await wawoff2.compress(ttf))

/**
 * Each row has three parts, of which `fromEntries` takes the first two: name and code.
 */
const codes = Object.fromEntries(names)
const table = (name, list) =>
  `export const ${name} = {\n${list.map(([key, code]) => `  ${/\W/.test(key) ? `'${key}'` : key}: '\\u${code.toLowerCase()}',`).join('\n')}\n} as const\n`
// Twins get an entry in the table but no glyph: `fuzhi` and `caigoudingdankaidan` both lead to
// E61C. A twin must name a pictogram; for any other name there is no code, and `table` throws on
// it. The file is written anew on each run, so changes belong in the lists above.
writeFileSync(
  'src/shell/glyphs.ts',
  `// Made by scripts/icons.mjs together with the font.\n\n/** Pictograms of the app by name. */\n${table(
    'pictograms',
    [...names, ...Object.entries(twins).map(([name, twin]) => [name, codes[twin]])],
  )}\n/** Signs of controls, bars and tabs. */\n${table('signs', rows(signs))}
export type Pictogram = keyof typeof pictograms
export type Sign = keyof typeof signs
`,
)
// Twins are not counted, since they add nothing to the font.
console.log(`${glyphs.length} glyphs, ${ttf.length} bytes`)
