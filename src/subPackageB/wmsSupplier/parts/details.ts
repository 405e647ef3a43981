/** What the view tells of a supplier and of its bank cards. */
import { dictText, marked } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { BankCard, Supplier } from '@/records/partners';
import { linked } from '@/utils/records';

/**
 * A list with a single block. Plain texts name the value to show, dots not needed; functions are
 * used where a value has to be looked up or joined.
 */
export const details: CardLines<Supplier>[] = [
  {
    供应商编码: 'no',
    供应商全称: 'name',
    拼音简称: 'pinyinAbbreviation',
    // The category may be missing, and linked keeps the access to its name from failing.
    类型: ({ supplierType }) => linked(supplierType).name,
    供应商等级: dictText('supplier_level', 'supplierLevel'),
    法人: 'juridicalPerson',
    联系人: 'contactName',
    联系电话: 'phone',
    会计: 'accounting',
    会计电话: 'accountingPhone',
    采购人: 'purchaser',
    传真号码: 'fax',
    邮箱: 'email',
    微信: 'wx',
    qq: 'qq',
    Skype: 'skype',
    网址: 'website',
    // Empty levels are left out, so no double spaces appear: 广东, nothing and 东山区 give "广东 东山区".
    地区: ({ province, city, region }) => [province, city, region].filter(Boolean).join(' '),
    营业地址: 'openAddress',
    营业邮编: 'openZipCode',
    账单邮编: 'billZipCode',
    账单地址: 'billAddress',
    采购方式: dictText('purchase_mode', 'purchaseMode'),
    委外仓: ({ outsideWarehouse }) => linked(outsideWarehouse).name,
    备注: { text: 'remarks', isLongText: true },
    常用币种: dictText('currency', 'currency'),
    发票种类: dictText('invoice_type', 'invoiceType'),
    税率: marked('', 'taxRate', '%'),
    结款方式: dictText('settlement_mode', 'settleAccountsMode'),
  },
];

export const cardDetails: CardLines<BankCard>[] = [
  {
    序号: 'accountId',
    银行卡名称: 'bankName',
    银行卡账号: 'bankAccount',
    收款人: 'payee',
    备注: 'remarks',
    // The stored card has '1' for the main one; anything else, also a missing value, reads as no.
    // The form holds true or false instead.
    是否主要: ({ isDefault }) => (isDefault === '1' ? '是' : '否'),
  },
];
