/** The code lists that forms and views read, one line each: code and label. */
import { Refusal, type Calls, type Row } from './calls';

/**
 * A comma ends an entry and a space ends a part, so neither may stand inside a label: whatever
 * follows a second space drops out of it. Codes stay text, which keeps "000" and "-1" as written.
 * fi_receipt_status matches what debts.ts stores: "0" for a new debt, "1" after part payment, "2"
 * when paid in full.
 */
const dictionaries: Record<string, string> = {
  outstock_type: '0 销售出库,1 生产领料,2 采购退货,3 委外发料,4 报废出库,5 其他出库',
  instock_type: '0 生产入库,1 采购入库,2 销售退货,3 委外入库,4 生产退料,5 其他入库',
  printed_version: '0 通用版,1 英文版,2 中文版,3 欧盟版,4 客户定制版',
  stock_source: '0 手工新增,1 入库单,2 出库单,3 盘点单,4 调仓单,5 改货单',
  purchase_source: '0 采购计划,1 手工新增,2 销售订单,3 物料需求',
  stock_deal_type: '0 入库,1 出库,2 盘点,3 调仓,4 改货,5 冻结',
  bill_type:
    '0 销售订单,1 销售退货单,6 采购单,7 销货单,10 报价单,15 盘点单,18 入库计划,19 入库单,20 出库计划,21 出库单,22 改货单,' +
    '26 采购进货单,27 采购退货单,29 生产工单,56 出纳记账,57 调仓单,58 冻结单',
  settlement_mode: '1 款到发货,2 货到付款,3 月结,4 单结,5 免费样品',
  retreat_dot_law: '1 100%,2 98%,3 95%,4 92%,5 90%',
  stock_type: '0 成品,1 半成品,2 原材料,3 胶件',
  product_unit_type: '1 个,2 套,3 盒,4 箱,5 袋',
  semi_unit_type: '6 套,7 个,8 pcs',
  product_attributes: '0 通版,1 客版',
  sources: '1 厂内生产,2 委外加工,3 直接采购',
  product_brand: '1 小海棠,2 乐搭,3 童行',
  circulation_type: '0 常规款,1 新品,2 热销款,3 清仓款',
  weight: '1 克,2 公斤,3 吨',
  packaging_type: '1 彩盒,2 展示盒,3 吸塑,4 PVC袋,5 手提盒',
  age_stage: '1 0-3岁,2 3-6岁,3 6-12岁,4 12岁以上',
  supplier_way: '1 报价目录自由选择,2 固定供应商,3 最低报价优先',
  product_purchase_way: '1 供应商报价目录,2 最近采购价,3 无需报价 way_not_quote',
  purchase_way: '1 供应商报价目录,2 最近采购价,3 无需报价',
  customer_type: '0 内销,1 外销,2 电商,3 贴牌',
  customer_level: '1 A级,2 B级,3 C级',
  cooperate_state: '0 合作中,1 洽谈中,2 已暂停',
  supplier_level: '1 A级,2 B级,3 C级',
  outside_warehouse: '1 注塑委外仓,2 喷油委外仓,3 装配委外仓',
  currency: '1 人民币,2 美元,3 港币',
  invoice_type: '0 不开票,1 增值税普通发票,2 增值税专用发票',
  purchase_mode: '1 直采,2 委外,3 代工',
  action_type: '0 新增,1 修改,2 删除,3 审核,4 反审,5 打印',
  object_type: '0 客户,1 销售订单,2 销货单,3 销售退货单,4 报价单',
  fi_cost_status: '0 未结账,1 部分结账,2 已结账',
  order_status: '0 正常销货,1 补货,2 样品',
  suit_scope: '0 销售,1 仓储,2 生产',
  yes_no: '1 是,0 否',
  material_unit_type: '1 公斤,2 pcs,3 米,4 张,5 包,6 卷',
  round_rules: '1 向上取整,2 向下取整,3 四舍五入',
  round_type: '1 小数,2 倍数',
  dispatchWork_source: '0 生产工单,1 手工新增',
  business_type: '0 商品资料,1 销售,2 采购,3 生产,4 注塑,5 库存',
  business_entity_type:
    '000 商品,101 客户,102 销售订单,103 销货单,201 供应商,202 采购单,301 生产工单,302 工序,401 模具,501 仓位,502 库存',
  tms_carry_type: '0 送货,1 提货,2 转仓',
  carry_charge_type: '0 按车次,1 按重量,2 按体积,3 按里程',
  tms_carry_container_size: '0 20GP,1 40GP,2 40HQ,3 45HQ',
  carry_container_charge_type: '0 整柜,1 拼柜',
  carry_status: '0 待接单,1 已接单,2 配送中,3 已送达,4 异常',
  carry_settlement_status: '0 未结算,1 已结算',
  lock_type: '0 质检冻结,1 订单冻结,2 盘点冻结',
  lock_stock_type: '0 冻结单,1 解冻单',
  car_able: '0 可用,1 维修中,2 已停用',
  settle_uint_type: '0 客户,1 供应商,2 自定义,3 借贷方',
  cost_direction: '0 蓝字,1 红字',
  statement_status: '0 未对账,1 对账中,2 已对账',
  fi_receipt_status: '0 未结款,1 部分结款,2 已结款',
  fi_cost_report_status: '-1 未开始,0 未结款,1 部分结款,2 已结款',
  'WmsStock.CommonEnum': '0 订单库存,1 通用库存,2 报废库存,3 工单库存',
  'WmsStock.StockTypeEnum': '0 成品,1 半成品,2 原材料,3 胶件,6 生产设备',
};

function entries(type: string): Row[] {
  // Looks at own keys only, so a type such as "toString" is refused like any unknown one instead
  // of reaching the inherited function.
  if (!Object.hasOwn(dictionaries, type)) throw new Refusal(`字典“${type}”不存在`);
  return dictionaries[type].split(',').map(entry => {
    // In product_purchase_way, "3 无需报价 way_not_quote" gives value "3", label 无需报价 and customDevId
    // way_not_quote. Its other entries have no third part and get an empty customDevId; the other
    // lists don't get the field.
    const [value, label, customDevId] = entry.split(' ');
    return {
      id: `${type}_${value}`,
      label,
      value,
      ...(type === 'product_purchase_way' && { customDevId: customDevId ?? '' }),
    };
  });
}

/** Label of a code; the code itself when the list lacks it. */
export function labelOf(type: string, code: unknown): string {
  // The code is compared as text, so 3 and "3" find the same label. null and undefined match no
  // entry and give an empty string. The fallback doesn't cover an unknown type, for which entries
  // throws a Refusal.
  return entries(type).find(({ value }) => value === String(code))?.label ?? String(code ?? '');
}

/**
 * Both calls answer alike, so a list can be read under either path. entries builds new objects
 * each time, so changing an answer leaves dictionaries as it was.
 */
export const dictionaryCalls: Calls = {
  '/app/dict/getDictList': ({ type }) => ({ list: entries(type) }),
  '/app/dict/getEnumList': ({ type }) => ({ list: entries(type) }),
};
