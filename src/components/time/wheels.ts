import 'vant/es/picker/index.css'

export { Picker } from 'vant/es/picker'
