/** The server's dictionaries: short lists of codes with their texts. The types find a misspelt name. */

import type { Code } from './common';

/** In the order in which the app asks for them after a login; a + marks those that are led by the empty choice. */
export const dictionaries = [
  'outstock_type+',
  'product_type+',
  'printed_version+',
  'instock_type+',
  'stock_source+',
  'WmsStock.CommonEnum+',
  'WmsStock.StockTypeEnum+',
  'purchase_source+',
  'stock_deal_type+',
  'bill_type+',
  'settlement_mode+',
  'retreat_dot_law+',
  'purchaserList+',
  'stock_type+',
  'product_unit_type',
  'semi_unit_type',
  'product_attributes',
  'sources',
  'product_brand+',
  'weight',
  'packaging_type+',
  'age_stage+',
  'supplier_way+',
  'product_purchase_way+',
  'customer_type',
  'customer_level',
  'cooperate_state',
  'supplier_level',
  'outside_warehouse',
  'currency',
  'invoice_type',
  'purchase_mode',
  'action_type',
  'object_type',
  'fi_cost_status',
  'order_status',
  'suit_scope',
  'yes_no',
  'material_unit_type',
  'purchase_way',
  'round_rules',
  'round_type',
  'dispatchWork_source',
  'business_type',
  'business_entity_type',
  'tms_carry_type',
  'carry_charge_type',
  'tms_carry_container_size',
  'carry_container_charge_type',
  'carry_status',
  'carry_settlement_status',
  'lock_type',
  'lock_stock_type',
  'car_able',
  'settle_uint_type',
  'cost_direction',
  'statement_status',
  'fi_receipt_status',
] as const;

/** An entry: its code is the value. Entries of `product_purchase_way` also tell what is done with them. */
export interface DictionaryEntry {
  id: string;
  label: string;
  value: Code;
  customDevId?: string;
}

/** People by what they are there for: asked for with every login. */
export const peopleLists = ['driverInfoList+', 'carFollowInfoList+', 'workShopInfoList+'] as const;

/** Asked for when a page wants to read them. */
type Further = 'fi_cost_report_status';

type NameOf<Mark> = Mark extends `${infer Name}+` ? Name : Mark;
export type DictionaryName = NameOf<(typeof dictionaries | typeof peopleLists)[number]> | Further;
