/** The form of a supplier: its fields, and the record that is saved. */
import type { fieldObj, recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { pickers } from '@/components/TalmUI/picker/pickers';
import type { Partly } from '@/records/fields';
import type { BankCard, Supplier } from '@/records/partners';

/** The purchase mode in which no company works on what is bought. */
export const DIRECT = '1';

/**
 * Eleven digits, the first 1 and the second from 3 to 9, such as 13800000000.
 */
const mobile = /^1[3-9]\d{9}$/;
/**
 * An area code of three or four digits starting with 0, a hyphen, then seven or eight digits:
 * 020-12345678 passes, the same without the hyphen doesn't.
 */
const fax = /^0\d{2,3}-\d{7,8}$/;

/**
 * Makes new field objects on each call, so forms share no values. Names with a dot reach into a
 * linked record: supplierType.name is saved as supplierType with an id and a name. The satisfies
 * check ties each name to the supplier's type.
 */
export const supplierFields = () =>
  formFields([
    { name: 'no', label: '供应商编码', tag: 'input', disabled: true },
    { name: 'name', label: '供应商全称', tag: 'input', required: true },
    { name: 'pinyinAbbreviation', label: '拼音简码', tag: 'input', required: true },
    {
      name: 'supplierType.name',
      label: '供应商分类',
      tag: 'jumpSelectPage',
      required: true,
      extParams: pickers.supplierCategory,
    },
    { name: 'supplierLevel', label: '供应商等级', tag: 'picker', dict: 'supplier_level', required: true },
    { name: 'juridicalPerson', label: '法人', tag: 'input' },
    { name: 'contactName', label: '联系人', tag: 'input' },
    { name: 'phone', label: '联系电话', tag: 'input', inputType: 'phone', rule: mobile },
    { name: 'accounting', label: '会计', tag: 'input' },
    { name: 'accountingPhone', label: '会计电话', tag: 'input', inputType: 'phone', rule: mobile },
    { name: 'purchaser', label: '采购人', tag: 'input' },
    { name: 'fax', label: '传真号码', tag: 'input', rule: fax },
    { name: 'email', label: 'email', tag: 'input' },
    { name: 'wx', label: '微信', tag: 'input' },
    { name: 'qq', label: 'qq', tag: 'input' },
    { name: 'skype', label: 'Skype', tag: 'input' },
    { name: 'website', label: '网址', tag: 'input' },
    { name: 'region', label: '地区', tag: 'region' },
    { name: 'openAddress', label: '营业地址', tag: 'input' },
    { name: 'openZipCode', label: '营业邮编', tag: 'input' },
    { name: 'billZipCode', label: '账单邮编', tag: 'input' },
    { name: 'billAddress', label: '账单地址', tag: 'input' },
    { name: 'purchaseMode', label: '采购方式', tag: 'picker', dict: 'purchase_mode' },
    { name: 'outsideWarehouse.name', label: '委外仓', tag: 'jumpSelectPage', extParams: pickers.consignWarehouse },
    { name: 'remarks', label: '备注', tag: 'textarea' },
    { name: 'currency', label: '常用币种', tag: 'picker', dict: 'currency' },
    { name: 'invoiceType', label: '发票种类', tag: 'picker', dict: 'invoice_type' },
    { name: 'taxRate', label: '税率', tag: 'input', inputType: 'digit', unit: '%' },
    { name: 'settleAccountsMode', label: '结款方式', tag: 'picker', dict: 'settlement_mode', required: true },
  ] satisfies recordField<Supplier>[]);

/** The region is one field, and three values of the record. */
export const fillSupplier = (fields: fieldObj[], supplier: Partly<Supplier>) =>
  fillFields(fields, {
    ...supplier,
    region: [supplier.province, supplier.city, supplier.region].map(name => name ?? ''),
  });

/**
 * Joins what is kept in four places: the fields, the cards, the payment terms and the id. The id
 * is passed in because no field holds it; it is empty for a new supplier.
 */
export function supplierRecord(
  fields: fieldObj[],
  cards: { fields: fieldObj[] }[],
  terms: Partly<Supplier>,
  id: string,
): Partly<Supplier> {
  // The region field holds a list under the name that the record uses for the third level, so it
  // is taken out before the rest is spread.
  const { region: names, ...supplier } = recordOf(fields);
  // 广东, 广州市 and 东山区 go to province, city and region in that order, the one in which fillSupplier
  // puts them. Without a chosen region all three are saved as empty text, not left out.
  const [province = '', city = '', region = ''] = names || [];
  const fiBankCardList = cards.map(card => recordOf(card.fields));
  // The terms come after the fields, so they win if both ever hold the same name.
  return { id, ...supplier, province, city, region, ...terms, fiBankCardList };
}

/** The marks of its fields only show: none is asked for. */
export function cardOf(card: Partly<BankCard> = {}): { fields: fieldObj[] } {
  // Called without a card it gives the fields of a new, empty one. supplierRecord reads them back,
  // so a value without a field here, such as the card's own id, isn't saved.
  const fields = formFields([
    { name: 'accountId', label: '序号', tag: 'input', disabled: true },
    { name: 'bankName', label: '银行名称', tag: 'input', required: true },
    { name: 'bankAccount', label: '银行账号', tag: 'input', required: true },
    { name: 'payee', label: '收款人', tag: 'input', required: true },
    { name: 'remarks', label: '备注', tag: 'input' },
    { name: 'isDefault', label: '是否主要', tag: 'switch' },
  ] satisfies recordField<BankCard>[]);
  // Must come before the main mark is set: it fills in the stored '1' or '0', which the line below
  // turns into true or false.
  fillFields(fields, card);
  // It is saved as true or false, and empty as long as nobody has said it.
  fieldsByName(fields).isDefault.value = card.isDefault && card.isDefault === '1';
  return { fields };
}
