import { pick } from '../values'
import { type Kind, service } from './kinds'

/** What the sample orders are about: faults, work and parts that go with each class of machine. */
export interface Job {
  fault: string
  /** what the technician wrote when it was done */
  done: string
  /** names of a service item and of goods */
  item: string
  parts: string[]
}

/** Class of machine, fault, what was done, service item, parts. */
const repairs = `
打印机|卡纸严重，无法连续打印|更换搓纸轮，连续打印 50 页正常|打印机保养|搓纸轮,黑色硒鼓
打印机|打印发白，一侧有黑条|更换硒鼓并清洁纸路，样张正常|更换硒鼓|黑色硒鼓,搓纸轮
复印机|复印件有竖向黑线|更换鼓芯并校准，样张正常|更换感光鼓|感光鼓芯,搓纸轮
复印机|扫描时报错，灯架不动|更换排线并清洁镜组，扫描正常|清洁扫描组件|扫描排线,润滑脂
中央空调|制冷效果差，出风口滴水|更换冷凝水泵并补氟，出风 12℃|空调加氟|冷凝水泵,保温棉
中央空调|外机异响，时转时停|更换风扇电机并清洗外机，运行正常|空调深度清洗|室外机风扇电机,绝缘胶带
空压机|压力上不去，频繁停机|更换空气滤芯，压力恢复到 0.8MPa|空压机季度保养|空气滤芯,继电器
空压机|运行半小时后高温报警|更换温控阀并换油，排气 82℃|空压机换油|温控阀,空气滤芯
电梯|门开到一半停住|调整门机并润滑导轨，试运行正常|电梯门机调整|润滑脂,继电器
电梯|三楼外呼按钮失灵|更换按钮并检查门机，试运行正常|电梯门机调整|电梯按钮,接线端子
UPS电源|电池报警，停电时无法切换|更换蓄电池，放电测试正常|更换蓄电池|UPS 蓄电池,保险管
监控设备|画面黑屏，指示灯不亮|更换电源并重做网线接头，图像恢复|网络布线 每点|电源适配器,水晶头
饮水设备|出水很小，有异味|更换滤芯并冲洗管路，出水正常|更换滤芯|滤芯套装,净水增压泵
`
  .trim()
  .split('\n')
  .map(line => line.split('|'))

const fittings: Record<string, Pick<Job, 'item' | 'parts'>> = {
  中央空调: { item: '空调安装 5P 以上', parts: ['铜管', '空调支架'] },
  监控设备: { item: '监控点位安装', parts: ['电源适配器', '水晶头'] },
  饮水设备: { item: '净饮机安装', parts: ['滤芯套装', '膨胀螺栓'] },
  打印机: { item: '远程调试', parts: ['A4 复印纸', '水晶头'] },
  复印机: { item: '远程调试', parts: ['A4 复印纸', '水晶头'] },
}
const anyFitting = { item: '远程调试', parts: ['膨胀螺栓', '接线端子'] }

/** The job of the sample order with this running number. */
export function jobOf(kind: Kind, productClass: string, i: number): Job {
  if (kind !== service)
    return {
      fault: `安装${productClass}并调试`,
      done: '安装调试完毕，客户已验收',
      ...(fittings[productClass] ?? anyFitting),
    }
  const fitting = repairs.filter(([of]) => of === productClass)
  const [, fault, done, item, parts] = pick(fitting, i + Math.floor(i / 4))
  return { fault, done, item, parts: parts.split(',') }
}

/** Nobody brings a lift to the workshop. */
export const isPortable = (productClass: string) => ['打印机', 'UPS电源', '监控设备', '饮水设备'].includes(productClass)
