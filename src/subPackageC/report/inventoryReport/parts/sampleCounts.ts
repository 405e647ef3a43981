/** Made-up lines of stock counts, and the windows of time through which the page shows them. */
import { clockText, dateText } from '@/utils/dates';

export interface CountLine {
  name: string;
  quantity: string;
  size: string;
  price: number;
  before: number;
  /** What was found more than that. */
  loss: number;
  orderNumber: string;
  orderTime: string;
  users: string;
}

const line = (text: string): CountLine => {
  const [orderTime, name, quantity, size, price, before, loss, users] = text.split('|') as string[] & { length: 8 };
  const orderNumber = `PD${orderTime!.replace(/\D/g, '')}`;
  const counts = { price: Number(price), before: Number(before), loss: Number(loss) };
  return {
    name: `[盘点]${name}`,
    quantity: quantity!,
    size: size!,
    ...counts,
    orderNumber,
    orderTime: orderTime!,
    users: users!,
  };
};

/** Time, goods, packing, size, price, quantity before the count, what was found more, and who counted. */
export const sampleCounts = `
2023-03-05 09:12|遥控越野车|24只/箱|62*40*38cm|43.22|120|1|陈师傅
2023-03-07 10:30|积木城堡|12盒/箱|58*42*45cm|65.5|86|4|陈师傅
2023-03-09 14:05|毛绒小熊|36只/箱|70*50*50cm|18.8|240|12|林小姐
2023-03-12 11:20|木制火车|18套/箱|55*36*30cm|52|64|2|陈师傅
2023-03-15 15:45|发条小船|48只/箱|60*45*40cm|9.9|310|20|林小姐
2023-03-18 08:50|拼图地图|60盒/箱|48*36*32cm|15.6|150|5|黄师傅
2023-03-21 16:10|电动挖掘机|16台/箱|66*48*42cm|88|45|3|黄师傅
2023-03-24 09:40|声光飞机|20架/箱|64*44*40cm|36.5|98|6|林小姐
2023-03-27 13:25|磁力片套装|10盒/箱|52*40*36cm|98.88|200|100|陈师傅
2023-03-29 10:15|厨房过家家|14套/箱|60*42*44cm|46|72|2|林小姐
2023-03-29 16:00|儿童电子琴|8台/箱|72*38*34cm|128|30|1|黄师傅
`
  .trim()
  .split('\n')
  .map(line);

const DAY = 86400000;

/** From the first to the last moment of a preset; today and yesterday go by the calendar, the others by the clock. */
export function countsWithin(preset: string, now = new Date()): CountLine[] {
  const moment = (time: Date) => `${dateText(time)} ${clockText(time)}`;
  const before = (days: number) => new Date(now.getTime() - days * DAY);
  const yesterday = dateText(new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1));
  const windows: Record<string, [string, string]> = {
    今日: [`${dateText(now)} 00:00:00`, moment(now)],
    昨日: [`${yesterday} 00:00:00`, `${yesterday} 23:59:59`],
    近7天: [moment(before(7)), moment(now)],
    近30天: [moment(before(30)), moment(now)],
  };
  const [first, last] = windows[preset]!;
  return sampleCounts.filter(({ orderTime }) => first <= `${orderTime}:00` && `${orderTime}:00` <= last);
}
