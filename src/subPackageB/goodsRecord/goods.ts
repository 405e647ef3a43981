/** What the forms of products and materials have in common: fields, suppliers, pictures and attachments. */
import { delFile } from '@/api/file';
import { supplierSearch } from '@/components/TalmUI/form/documentForm/partners';
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { fieldObj, fieldOf, recordField, uploadCarrier } from '@/components/TalmUI/form/tl_form/types';
import { choiceOf, fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { tellOf, type FormLine } from '@/components/TalmUI/form/formList/formLines';
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { pickers } from '@/components/TalmUI/picker/pickers';
import { shelfField } from '@/components/TalmUI/picker/shelfField';
import type { fileObj } from '@/components/TalmUI/pictures/fileUploader/fileObj';
import { goodsKinds, RAW } from '@/records/codes';
import type { DictionaryName } from '@/records/dictionaries';
import type { Partly } from '@/records/fields';
import type { Goods, Material, Product } from '@/records/goods';
import type { Supplier } from '@/records/partners';
import { dictionaryItems, getTargetDictTypeName, type dictItem } from '@/utils/dictionary';
import { fileAddress } from '@/utils/files';
import { picturesOf } from '@/utils/goods';
import { getFieldValue, isBlank, isZero, linked, named } from '@/utils/records';
import { isBought, type SectionId } from './sections';

/** Only goods that are not audited can be changed. */
export const state = auditTag<Pick<Goods, 'auditStatus'>>('auditStatus');

/** What a form holds of its goods. */
export interface GoodsContent {
  id: string;
  type: string;
  fields: SectionFields;
  suppliers: FormLine[];
  mainSupplier?: FormLine;
  /** The user has decided to buy these goods, which drops what it costs to make them. */
  hasNoCosts: boolean;
  upload: uploadCarrier;
}

export type SectionFields = { [Id in SectionId]?: fieldObj[] };
/** A field of any section. */
export type GoodsField<Content extends GoodsContent> = Content['fields'][keyof Content['fields']] extends
  (infer Field)[] | undefined
  ? Field
  : never;
/** Fields whose names are known. */
type FieldsNamed<Name extends string> = (fieldObj & { name: Name })[];

/** The kind that a page's address names; the first of these if it names none of them. */
export const askedKind = <Kind extends string>(given: string | undefined, kinds: readonly [Kind, ...Kind[]]) =>
  kinds.find(kind => kind === given) ?? kinds[0];

/** A wheel that nobody touches shows its first entry and is saved as 0. */
export const untouched = { tag: 'picker', value: 0 } as const;
export const amount = { tag: 'input', inputType: 'digit' } as const;

export const categoryField = <Name extends string>(name: Name, type: string): fieldObj & { name: Name } => ({
  name,
  label: `${goodsKinds[Number(type)]!}分类`,
  tag: 'jumpSelectPage',
  type: 'select',
  required: true,
  extParams: pickers.goodsCategory(type),
});

/** Limits of the stock. Products and materials name them differently. */
const stockLimits = {
  minStock: '最低库存',
  minimumStock: '最低库存',
  maxStock: '最高库存',
  maximumStock: '最高库存',
  securityStock: '安全库存',
};
type StockLimit = keyof typeof stockLimits;
export const stockFields = <Name extends StockLimit>(...names: Name[]): FieldsNamed<Name> =>
  names.map((name): FieldsNamed<Name>[number] => ({
    name,
    label: stockLimits[name],
    tag: 'input',
    inputType: 'number',
  }));

/** Where the goods lie when nobody says otherwise. The record calls the whole name of the shelf its name. */
export const placeFields = (): FieldsNamed<'warehouse.name' | 'isNegativeStock'> => [
  { ...shelfField('warehouse', '指定仓位'), name: 'warehouse.name' },
  {
    name: 'isNegativeStock',
    label: '负库存',
    tag: 'checkbox',
    value: '1',
    array: [
      { value: '1', label: '允许' },
      { value: '0', label: '不允许' },
    ],
  },
];

export const isStockField = ({ name = '' }: fieldObj) => Object.hasOwn(stockLimits, name);

export function stockProblem(fields: fieldObj[]): Problem | undefined {
  const named = (...names: StockLimit[]) => fields.find(({ name }) => names.includes(name as StockLimit));
  // What is empty limits nothing: it is neither more nor less than the others.
  const limit = (field?: fieldObj) => (isBlank(field?.value) ? NaN : Number(field!.value));
  const [least, most] = [named('minStock', 'minimumStock'), named('maxStock', 'maximumStock')];
  const safe = limit(named('securityStock'));
  if (limit(least) > limit(most)) return { text: '最低库存要小于最高库存', at: least };
  if (limit(least) > safe) return { text: '最低库存要小于等于安全库存', at: least };
  if (limit(most) < safe) return { text: '最高库存要大于等于安全库存', at: most };
}

export const codeNamed = (dictionary: DictionaryName, label: string) =>
  dictionaryItems(dictionary).find(({ text }) => text === label)?.value ?? '';

const EVERY_WAY = '1';
/** How prices are asked for, behind an empty choice: each strategy of choosing a supplier has its own ways. */
export function purchaseWays(strategy: unknown): dictItem[] {
  const ways = dictionaryItems('product_purchase_way').filter(({ text }) => text);
  const isFree = ({ customDevId }: dictItem) => customDevId === 'way_not_quote';
  const offered = ways.filter(way => strategy === EVERY_WAY || isFree(way) === isZero(strategy));
  return [{ text: '', value: '', customDevId: '' }, ...offered];
}

/** The dictionaries that these fields start from. */
export const purchaseDictionaries: DictionaryName[] = ['supplier_way', 'product_purchase_way', 'supplier_level'];
export const purchaseFields = <Price extends string>(
  priceName: Price,
): FieldsNamed<'supplierWay' | 'purchaseWay' | Price> => [
  {
    name: 'supplierWay',
    label: '供应商选择策略',
    tag: 'picker',
    dict: 'supplier_way',
    value: codeNamed('supplier_way', '报价目录自由选择'),
  },
  {
    name: 'purchaseWay',
    label: '采购报价方式',
    tag: 'picker',
    array: purchaseWays(EVERY_WAY),
    value: codeNamed('product_purchase_way', '供应商报价目录'),
  },
  { name: priceName, label: '标准进价', ...amount, unit: '(元/只)' },
];

const levelOf = (level: unknown) => getTargetDictTypeName('supplier_level', level) || String(level ?? '');

/** A supplier of the goods: only who he is gets saved. */
export function supplierLine(supplier?: Partly<Supplier>): FormLine {
  const fields = formFields([
    {
      name: 'supplier',
      label: '供应商',
      tag: 'searchAndSelect',
      required: true,
      ...choiceOf(supplier),
      extParams: {
        ...supplierSearch.extParams!,
        noJumpTo: true,
        specialFormatFun: (row: Supplier, key: string) => key === 'supplierLevel' && levelOf(row[key]),
      },
    },
    { name: 'no', label: '供应商编码', tag: 'text' },
    { name: 'pinyinAbbreviation', label: '拼音简码', tag: 'text' },
    { name: 'supplierTypeName', label: '供应商分类', tag: 'text' },
    { name: 'supplierLevel', label: '供应商等级', tag: 'text' },
    { name: 'contactName', label: '联系人', tag: 'text' },
    { name: 'phone', label: '联系电话', tag: 'text' },
    { name: 'remarks', label: '备注', tag: 'text', type: 'textArea' },
  ] satisfies recordField<Supplier & { supplier: unknown }>[]);
  if (supplier) tellOf(supplierFacts(supplier), fields);
  return { fields };
}

/** A stored supplier as the search finds him. */
export const supplierFacts = (supplier: Partly<Supplier>): Partly<Supplier> => ({
  ...supplier,
  supplierTypeName: linked(supplier.supplierType).name,
  supplierLevel: levelOf(supplier.supplierLevel),
});

/** The record that is chosen in a small form, if there is one. */
export function chosenIn(line?: FormLine) {
  const choice = line?.fields.find(({ tag }) => tag === 'searchAndSelect');
  return { id: choice?.valueId ?? '', name: choice?.value ?? '' };
}
export const filledLines = <Line extends FormLine>(lines: Line[]) =>
  lines.filter(line => chosenIn(line).id && chosenIn(line).name);

/** Attachments in the text form in which goods keep them: "|name;path", and an older entry has size and type between. */
export const readAttachments = (text?: string | null): fileObj[] =>
  (text ?? '')
    .split('|')
    .filter(piece => piece.trim())
    .map(piece => {
      const parts = piece.trim().split(';');
      const [size, fileType] = parts.length === 4 ? parts.slice(1) : [0, ''];
      const url = parts.at(-1)!;
      return { name: parts[0]!, url, path: fileAddress(url), type: 'success', size, fileType };
    });

const writeAttachments = (files: fileObj[]) => files.map(({ name, url }) => (url ? `|${name};${url}` : '')).join('');

export const attachmentField = (label: string, files: fileObj[]): fieldOf<'fileUploader'> & { name?: undefined } => ({
  label,
  tag: 'fileUploader',
  extParams: { apiFunction: delFile, defaultValue: files },
});

/** The pictures of stored goods; the attachments follow from their field. */
export const uploadOf = (
  goods: Partial<Pick<Product, 'productImg'> & Pick<Material, 'materialImg'>>,
): uploadCarrier => ({
  imgValue: picturesOf(goods).map(url => ({ url, path: url, name: '', size: 0, type: '' })),
  images_del: [],
  filesArray: [],
});

/** The code of what a wheel shows: replies name some entries by their text, and the first one may be stored as 0. */
function codeIn({ dict, array = [] }: fieldOf<'picker'>, stored: unknown) {
  const entries = dict ? dictionaryItems(dict) : array;
  return entries.find(({ text }) => text === stored)?.value ?? stored ?? '';
}

/** Puts stored goods into the fields of all sections. */
export function fillSections({ fields }: Pick<GoodsContent, 'fields'>, stored: Partly<Goods>) {
  const isNegativeStock = isBlank(stored.isNegativeStock) ? '1' : stored.isNegativeStock;
  const record = { ...stored, isNegativeStock, warehouse: linked(stored.warehouse) };
  for (const field of Object.values(fields).flat()) {
    fillFields([field], record);
    if (isStockField(field)) field.value = isZero(field.value) ? '' : field.value;
    if (field.tag === 'picker') field.value = codeIn(field, getFieldValue(stored, field.name!));
  }
}

export const suppliersOf = ({ wmsSupplierList, wmsSupplier }: Partly<Goods>) => {
  const suppliers = (wmsSupplierList ?? []).map(supplierLine);
  const mainSupplier = suppliers.find(line => wmsSupplier?.id && chosenIn(line).id === wmsSupplier.id);
  return { suppliers, mainSupplier };
};

/** A field that several sections listen to has changed. */
export function follow(goods: GoodsContent, { name, value }: fieldObj) {
  if (name === 'sources') goods.hasNoCosts = isBought(value) && goods.type !== RAW;
  if (name !== 'supplierWay') return;
  const { purchaseWay } = fieldsByName(goods.fields.purchasePriceModule!);
  Object.assign(purchaseWay, { array: purchaseWays(value), value: 0 });
}

/** What is saved of the sections that the goods have; the others are sent empty. */
export function sectionsRecord<Of>(goods: GoodsContent, sections: SectionId[]) {
  const ids = sections.filter(id => !goods.hasNoCosts || id !== 'costInfoModule');
  const record = recordOf(ids.flatMap(id => goods.fields[id] ?? [])) as Partly<Of & Goods>;
  return {
    ...record,
    id: goods.id,
    type: goods.type,
    warehouse: named(record.warehouse),
    wmsSupplier: { id: chosenIn(goods.mainSupplier).id },
    wmsSupplierList: filledLines(goods.suppliers).map(chosenIn),
    files: writeAttachments(goods.upload.filesArray),
  } satisfies Partly<Goods>;
}

export const picturesText = ({ upload }: GoodsContent) => upload.imgValue.map(({ url }) => url).join(';');

/** Every field that the server expects, in its order; what there is nothing of is empty. */
export const complete = <Of>(names: (keyof Of & string)[], record: { [Name in keyof Of]?: unknown }) =>
  Object.fromEntries(names.map(name => [name, record[name] ?? '']));
