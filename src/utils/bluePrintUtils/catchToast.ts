/** What the user is told of a Bluetooth fault. */
import { toast } from '@/platform/feedback';

/**
 * Object keys are strings, so 10001 and "10001" find the same text.
 */
const texts: Record<number | string, string> = {
  10000: '未初始化蓝牙模块',
  10001: '蓝牙未打开',
  10002: '没有找到指定设备',
  10003: '连接失败',
  10004: '没有找到指定服务',
  10005: '没有找到指定特征值',
  10006: '当前连接已断开',
  10007: '当前特征值不支持此操作',
  10008: '系统上报异常',
  10009: '系统版本低于 4.3 不支持BLE',
  refused: '尚未进行蓝牙权限授权，请在设置中允许使用蓝牙',
  insecure: '当前网址不是 https，浏览器不允许使用蓝牙',
  unsupported: '当前设备或浏览器不支持蓝牙打印',
};

interface Fault {
  errCode?: number | string;
}

/**
 * A fault without a code gives an empty text; a code that has no entry is shown as it is.
 */
export const faultText = ({ errCode }: Fault) => (errCode === undefined ? '' : (texts[errCode] ?? `${errCode}`));
export const catchToast = (fault: Fault) => toast(faultText(fault));
