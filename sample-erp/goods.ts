/** Goods of all four kinds: products and semi-finished ones, raw materials and moulded parts. */
import { FINISHED, MOULDED, RAW } from '../src/records/codes';
import type { Code, Money, Named } from '../src/records/common';
import type { Goods, Material, Product, TotalStock } from '../src/records/goods';
import type { OfferedGroup, OfferedProduct } from '../src/records/quotes';
import { readJson, type Call, type Calls, type Context, type Fields, type Row } from './calls';
import { firstOf, labelOf } from './dictionaries';
import type { Entity } from './entity';
import { among, has, ignored, is, type Filter } from './filters';
import { goodsIn, type AnyKind } from './lines';
import { list, listRows } from './lists';
import { goodsOutside } from './outside';
import { find, recordCalls, save } from './records';
import { exact, sum } from './values';

/**
 * Pairs each weight field with the field that holds the code of its unit; both the texts and the
 * defaults of the units are derived from it.
 */
const weights = { weight: 'weightUnit', netWeight: 'netWeightUnit', roughWeight: 'roughWeightUnit' } as const;
/**
 * Gives weightUnit, netWeightUnit and roughWeightUnit the same dictionary, 'weight', so that
 * keepShown can treat them like other coded fields.
 */
const weightCodes = Object.fromEntries(Object.values(weights).map(unit => [unit, 'weight']));

/** Fields that hold codes and that views show in words, with their dictionaries. */
const productCodes = {
  productAttributes: 'product_attributes',
  sources: 'sources',
  printedVersion: 'printed_version',
  brand: 'product_brand',
  packagingType: 'packaging_type',
  ageStage: 'age_stage',
} satisfies { [Name in keyof Product]?: string };

/** A picker that nobody touched sends the number 0: stored is the entry that it showed. */
function keepShown(record: Row, dictionaries: Record<string, string>) {
  for (const [name, dictionary] of Object.entries({ ...weightCodes, ...dictionaries })) {
    // Only the number 0 marks an untouched picker. The text '0' is a real code in some fields, so
    // the comparison must stay strict.
    if (record[name] === 0) record[name] = firstOf(dictionary);
  }
  if (record.purchaseWay === 0) record.purchaseWay = '';
}

/**
 * The result holds only the fields named in the dictionaries. Callers spread it after the record,
 * so that the words replace the codes in the copy while the stored record keeps its codes.
 */
const inWords = (record: Row, dictionaries: Record<string, string>): Row =>
  Object.fromEntries(Object.entries(dictionaries).map(([name, from]) => [name, labelOf(from, record[name])]));

/**
 * A value of 3 with '%' gives '3%'. The number 0, an empty text and undefined give an empty text,
 * so no unit ever stands alone.
 */
const withUnit = (value: unknown, unit: string) => (value ? `${value}${unit}` : '');

/** Goods call the whole name of their shelf its name. */
const placed = <Of extends Partial<Goods>>(record: Of): Of => ({
  ...record,
  ...(record.warehouse && { warehouse: { ...record.warehouse, name: record.warehouse.wholeName } }),
});

/** Under `netWeightShow` and the like. */
export function weightsShown(record: Partial<Goods>) {
  const shown = (name: keyof typeof weights) => withUnit(record[name], labelOf('weight', record[weights[name]]));
  return {
    weightShow: shown('weight'),
    netWeightShow: shown('netWeight'),
    roughWeightShow: shown('roughWeight'),
  } satisfies Partial<Goods>;
}

/**
 * Factors by the code of the unit: 500 under code 1 are 500 × 0.001 = 0.5 kilograms. An unknown
 * code counts as kilograms, since kilograms falls back to a factor of 1.
 */
const inKilograms: Record<string, number> = { 1: 0.001, 2: 1, 3: 1000 };

/** What a unit of the goods weighs on the road: a box with all that is in it, else the goods alone. */
export const kilograms = ({ weight, weightUnit, roughWeight, roughWeightUnit }: Goods) =>
  Number(roughWeight)
    ? Number(roughWeight) * (inKilograms[roughWeightUnit] ?? 1)
    : (Number(weight) || 0) * (inKilograms[weightUnit] ?? 1);

/** The facts that goods of all kinds have in words beside their codes. */
export function shown<Of extends Partial<AnyKind>>(record: Of) {
  // These are the finished texts, not the constant of the same name outside, which pairs fields
  // with units. They are needed twice: as they are, and joined for netWeightAndRoughWeightShow.
  const weights = weightsShown(record);
  const texts = {
    ...weights,
    cubicNumShow: withUnit(record.cubicNum, 'm³'),
    netWeightAndRoughWeightShow: [weights.netWeightShow, weights.roughWeightShow].filter(Boolean).join('/'),
    attritionRateShow: withUnit(record.attritionRate, '%'),
    isNegativeStockShow: record.isNegativeStock === '0' ? '不允许' : '允许',
    isBatteryShow: record.isBattery === '0' ? '是' : '否',
    isPriceControlShow: ['不控制', '弹窗警告', '控制'][Number(record.isPriceControl)] ?? '',
  } satisfies Partial<Product>;
  // The texts come last, so they replace any of the same name that the record brought along. The
  // result is a copy, which matters to functions that compare goods by identity, such as stockOf.
  return { ...placed(record), ...texts };
}

/**
 * Only the ids of the sent suppliers count: each is replaced by the stored supplier, an id that
 * the table lacks drops out, and a missing list becomes an empty one.
 */
const linkedSuppliers = ({ wmsSupplierList = [] }: Goods, { company }: Context) =>
  wmsSupplierList.flatMap(({ id }) => company.table('wmsSupplier').get(id) ?? []);

/** It is sent as its code. */
const unitOf = (dictionary: string, unit: Named | Code): Named =>
  typeof unit === 'object' ? unit : { id: String(unit), name: labelOf(dictionary, unit) };

/** The price of so many; one that nobody has entered stays empty. */
const priceOf = (price: Money | undefined, pieces = 1): Money =>
  price === undefined || price === '' ? '' : exact(Number(price) * pieces);

/**
 * Prices are kept twice: priceTwo and pricePurchaseStandard for a piece, salePrice, price and
 * costPrice for the unit. Reckoning goes only from the first pair to the others, so completing a
 * record again gives the same prices. Starting from salePrice would multiply by the packing count
 * each time.
 */
export const product: Entity<Product> = {
  name: '商品',
  table: 'wmsProduct',
  status: 'auditStatus',
  required: { name: '品名', 'productType.id': '商品分类' },
  links: { productType: 'wmsProductType', warehouse: 'wmsPosition', customer: 'crmCustomer' },
  complete: (record, context) => {
    const { company } = context;
    const isFinished = record.type === FINISHED;
    keepShown(record, isFinished ? productCodes : { sources: 'sources' });
    // A number is drawn only if the record has none, so goods keep theirs when they are saved
    // again.
    record.no ||= company.table('wmsProduct').number(isFinished ? 'CP' : 'BCP');
    // The code becomes an object with a name here, before the packing is reckoned, because that
    // step decides by the name of the unit.
    record.unitType = unitOf(isFinished ? 'product_unit_type' : 'semi_unit_type', record.unitType);
    record.orderUnit = record.unitType;
    const { packingCount, innerBoxCount } = record;
    // Only a box or a bag holds several pieces: with a packingCount of '48' a box counts 48, while
    // any other unit counts 1 whatever was sent. An empty, zero or unreadable count is taken as 1,
    // so a price is never multiplied by 0 or NaN.
    const pieces = ['箱', '袋'].includes(record.unitType.name) ? Number(packingCount) || 1 : 1;
    record.packingCount = pieces;
    // 48 pieces and an innerBoxCount of 2 give '48PCS/2CTNS'; a unit of one piece has no such
    // text.
    record.packingAndinnerBoxCountShow = pieces > 1 ? `${pieces}PCS/${innerBoxCount || 0}CTNS` : '';
    // Turns a sent text into a number but leaves an empty price empty, so that the unit price
    // below is empty as well instead of 0.
    record.priceTwo = priceOf(record.priceTwo);
    record.pricePurchaseStandard = priceOf(record.pricePurchaseStandard);
    record.salePrice = priceOf(record.priceTwo, pieces);
    record.costPrice = record.price = priceOf(record.pricePurchaseStandard, pieces);
    record.wmsSupplierList = linkedSuppliers(record, context);
    // Parts keep a copy of these facts, so a later change to a part shows here only once this
    // record is completed again. The list is an array afterwards even if none was sent, and the
    // filter isNotAssist relies on that to read its length.
    record.assistProductList = (record.assistProductList ?? []).map(({ id, composeNum }) => {
      const { no, name, mainNo, unitType, spec, productImg, salePrice, costPrice } = find(product, id, context);
      const facts = { no, name, mainNo, unitType, spec, productImg, salePrice, costPrice };
      return { id, ...facts, composeNum: Number(composeNum) || '' };
    });
    // Every part ends in a comma, the last one too: two of a and one of b give 'a:2,b:1,'.
    record.assistProductIds = record.assistProductList.map(part => `${part.id}:${part.composeNum},`).join('');
  },
};

const materialCodes = { source: 'sources', roundType: 'round_type' } satisfies { [Name in keyof Material]?: string };
/** Of a stored material, wherever it is shown: what its category is called today. */
const categoryName = {
  get(this: Material) {
    return this.wmsMaterialType?.name;
  },
  // A save puts all fields into the stored record.
  set: () => undefined,
  enumerable: true,
  configurable: true,
};
const materialUnits = ['orderUnit', 'purchaseUnit', 'produceUnit', 'bomUnit'] satisfies (keyof Material)[];

/**
 * Materials have no packing, so their prices are those of the unit already and are never
 * multiplied. The category is required by its id, which is why the save call wraps the bare id of
 * the form in an object first.
 */
export const material: Entity<Material> = {
  name: '物料',
  table: 'wmsMaterial',
  numberField: 'code',
  status: 'auditStatus',
  required: { name: '品名', 'wmsMaterialType.id': '物料分类' },
  links: { wmsMaterialType: 'wmsMaterialType', warehouse: 'wmsPosition' },
  complete: (record, context) => {
    const { company } = context;
    keepShown(record, materialCodes);
    // The property sits on the record itself and is enumerable, so spreading the record copies the
    // name as it is at that moment. It must be configurable, since each further completion defines
    // it again.
    Object.defineProperty(record, 'wmsMaterialTypeName', categoryName);
    record.code ||= company.table('wmsMaterial').number(record.type === RAW ? 'YL' : 'JJ');
    record.unitType = unitOf('material_unit_type', record.unitType);
    // Unlike a product, a material takes its price from salePrice, and priceTwo merely follows it;
    // a priceTwo that was sent is overwritten.
    record.salePrice = record.priceTwo = priceOf(record.salePrice);
    // The purchase price derives from standardPriceUntax alone, so a pricePurchaseStandard that
    // was sent has no effect.
    record.pricePurchaseStandard = priceOf(record.standardPriceUntax);
    record.costPrice = record.price = record.pricePurchaseStandard;
    record.wmsSupplierList = linkedSuppliers(record, context);
    record.pdmMouldCombineBatchList = (record.pdmMouldCombineBatchList ?? []).map(split => {
      // Moulded parts are matched by their number. Without a match the split stays in the list,
      // with an empty id and detailNo and no mould.
      const found = company.table('pdmMouldDetail').rows.find(({ no }) => no === split.no);
      return { ...split, id: found?.id ?? '', detailNo: found?.detailNo ?? '', mould: found?.mould };
    });
  },
};

/**
 * Products and semi-finished goods share one table. Every type other than the two of materials
 * leads there, an empty one included.
 */
const kindOf = (type: string) => (type === RAW || type === MOULDED ? 'wmsMaterial' : 'wmsProduct');

/** A record as its view and the goods page read it: in words. */
const productInWords = (record: Product) => ({
  ...shown(record),
  ...inWords(record, productCodes),
  productTypeName: record.productType!.name,
});
const materialInWords = (record: Material) => ({
  ...shown(record),
  ...inWords(record, { source: 'sources' }),
});

/** Goods by their id, their number, or the code on a label. */
export function goodsByCode(code = '', { company }: Context): AnyKind | undefined {
  const [products, materials] = [company.table('wmsProduct'), company.table('wmsMaterial')];
  const found =
    company.labels.get(code)?.product ??
    products.rows.find(({ no }) => no === code) ??
    materials.rows.find(({ code: no }) => no === code);
  // An id wins over a label, a label over the number of a product, and that over the code of a
  // material. If nothing matches, the result is undefined and the caller has to cope with it.
  return company.goods(code) ?? (found as AnyKind | undefined);
}

/**
 * The code must match in full, and a label is compared by identity: the row has to be the stored
 * record, as a copy would never equal the product of the label.
 */
export const isScanned: Filter<Partial<AnyKind>> = (row, code, { company }) =>
  [row.id, row.no, row.code].includes(code) || company.labels.get(code)?.product === row;

/** Text that a user types, or a code that he scans. */
const isSought: Filter<Partial<AnyKind>> = (row, text, context) =>
  has<Partial<AnyKind>>('no', 'code', 'name', 'mainNo')(row, text, context) || isScanned(row, text, context);

/**
 * Lots are matched by identity, so the goods must be the stored record; for a copy the total would
 * be 0. An empty shelfId counts the lots of all shelves.
 */
export function stockOf(goods: AnyKind, { company }: Context, shelfId = ''): TotalStock {
  const lots = company
    .table('wmsStock')
    .rows.filter(row => goodsIn(row) === goods && (!shelfId || row.warehouse.id === shelfId));
  const totalStockNum = sum(lots, ({ num }) => num);
  return { totalStockNum, totalStockNumShow: `${totalStockNum}${goods.unitType.name}` };
}

/** What can be offered to a customer: not the versions that were made for others. */
const soldTo =
  (customerId = ''): ((row: Product) => boolean) =>
  ({ auditStatus, customer }) =>
    auditStatus === '1' && (!customerId || !customer?.id || customer.id === customerId);

/** The offered products, those of one type behind the other. */
function offered(customerId: string, { company }: Context): Product[] {
  const place = ({ productType }: Product) => Number(company.table('wmsProductType').get(productType?.id)?.sort);
  const products = company.table('wmsProduct').rows.filter(soldTo(customerId));
  // Sorting is stable, so products of one type keep the order of the table among themselves.
  return products.toSorted((one, other) => place(one) - place(other));
}

/**
 * The customer decides which products are offered at all, before any filter runs. That is why
 * customerId is read from queryStr here and ignored among the filters.
 */
const offeredRows = listRows((fields, context) => offered(readJson(fields.queryStr).customerId, context), {
  under: 'list',
  // The row itself shows printedVersion in words, while the product inside it still has the code.
  row: record => ({
    id: record.id,
    no: record.no,
    name: record.name,
    mainNo: record.mainNo,
    printedVersion: labelOf('printed_version', record.printedVersion),
    packingAndinnerBoxCountShow: record.packingAndinnerBoxCountShow,
    unitType: record.unitType.name,
    product: shown(record),
  }),
  filters: {
    productTypeId: is('productType.id'),
    searchNoAndNameAndMainNo: isSought,
    // Both limits apply to the price of the unit, so a box is compared by 3264 and not by the 68
    // of a piece. A product without a price counts as 0 here: it fails a positive minimum and
    // passes a maximum.
    minSalePrice: (row, price) => Number(row.salePrice) >= Number(price),
    maxSalePrice: (row, price) => Number(row.salePrice) <= Number(price),
    brand: among('brand'),
    circulationType: among('circulationType'),
    printedVersion: among('printedVersion'),
    ...ignored('customerId'),
  },
});

/** Without a type, the products of a page come in groups. */
function productList(fields: Fields, context: Context) {
  // The page is cut before the grouping, so a type whose products run over the end of a page has a
  // group on both pages.
  const reply = offeredRows(fields, context) as { list: OfferedProduct[] };
  if (readJson(fields.queryStr).productTypeId) return reply;
  const groups = new Map<string, OfferedGroup>();
  for (const row of reply.list) {
    const { productType } = row.product;
    const id = productType?.id ?? '';
    // A map keeps the order of insertion, so the groups stand in the order in which offered sorted
    // the types. Products without a type gather under the empty id.
    if (!groups.has(id)) groups.set(id, { productType, productList: [] });
    groups.get(id)!.productList.push(row);
  }
  return { ...reply, list: [...groups.values()] };
}

function productTypes({ customerId = '' }: Fields, context: Context) {
  const numbers = new Map<Named, number>();
  const goods = offered(customerId, context);
  // The key is the type object itself, so products count together only if they hold the same
  // object. Those without a type are missing here but are part of the total, which can therefore
  // exceed the sum of the types.
  for (const { productType } of goods) if (productType) numbers.set(productType, (numbers.get(productType) ?? 0) + 1);
  const types = [...numbers].map(([{ id, name }, productNum]) => ({ id, name, productNum }));
  const totalProductNum = goods.length;
  return { numByProductTypes: [{ id: '', name: '全部', productNum: totalProductNum }, ...types], totalProductNum };
}

const audits = { list: '', view: '', form: '', save: '', remove: '', audit: 'audit', revoke: 'revoke' };

/** The stored record under a name of its own; without an id an empty one. */
const formOf =
  <Of extends Goods>(entity: Entity<Of>, coded: (record: Of) => object): Call =>
  ({ id }, context) => ({ [entity.table]: id ? coded(placed(find(entity, id, context))) : {} });

/**
 * Later keys replace earlier ones: each recordCalls must stay ahead of the save, form and view
 * written out for its table, or the general calls would take their place.
 */
export const goodsCalls: Calls = {
  ...recordCalls('/app/wms/wmsProduct', product, audits),
  // The form sends the price of a piece under another name than it reads.
  '/app/wms/wmsProduct/save': save(product, ({ salePrice, ...sent }) =>
    salePrice === undefined ? sent : { ...sent, priceTwo: salePrice },
  ),
  '/app/wms/wmsProduct/form': formOf(product, record => ({
    ...record,
    unitType: record.unitType.id,
    brand: labelOf('product_brand', record.brand),
  })),
  '/app/wms/wmsProduct/getProduct': ({ id, warehouseId }, context) => {
    // A scanned label or a typed number is accepted in place of an id, and materials are found as
    // well; find is asked only when goodsByCode knows nothing.
    const goods = goodsByCode(id, context) ?? (find(product, id, context) as AnyKind);
    const sold = context.company.table('omOrder').rows.flatMap(({ omOrderDetailList }) => omOrderDetailList);
    const reply = {
      wmsProduct:
        kindOf(goods.type) === 'wmsProduct' ? productInWords(goods as Product) : materialInWords(goods as Material),
      wmsStock: stockOf(goods, context, warehouseId),
      saleNum: sum(
        sold.filter(line => line.product === goods),
        ({ num }) => num,
      ),
    };
    // Without a user id in the context, the reply goes through goodsOutside first.
    return context.user.id ? reply : goodsOutside(reply);
  },
  '/app/wms/wmsProduct/getProductTypeList': productTypes,
  '/app/wms/wmsProduct/getList': productList,
  '/app/wms/wmsProduct/getListForSingleTable': list(product, {
    filters: {
      typeList: among('type'),
      // Units are sent by name, not by code, and separated by commas: '箱,袋' leaves out what is
      // sold by the box or the bag.
      excludeUnits: ({ unitType }, units) => !units.split(',').includes(unitType.name),
      isNotAssist: ({ assistProductList }) => !assistProductList.length,
      searchName: isSought,
      keywords: isSought,
    },
  }),

  ...recordCalls('/app/wms/wmsMaterial', material, audits),
  '/app/wms/wmsMaterial/save': save(material, sent => ({ ...sent, wmsMaterialType: { id: sent.wmsMaterialType } })),
  '/app/wms/wmsMaterial/form': formOf(material, record => ({
    ...record,
    unitType: record.unitType.id,
    wmsMaterialType: record.wmsMaterialType?.id,
  })),
  '/app/wms/wmsMaterial/view': ({ id }, context) => {
    const record = find(material, id, context);
    // The four further units are plain codes of one dictionary. unitType is not among them,
    // because completion has already made it an object whose name can be read directly.
    const units = Object.fromEntries(materialUnits.map(name => [name, 'material_unit_type']));
    return {
      wmsMaterial: { ...materialInWords(record), ...inWords(record, units), unitType: record.unitType.name },
    };
  },
  '/app/wms/wmsMaterial/getListForTable': list(material, {
    filters: {
      customDevIdList: ({ wmsMaterialType }) => wmsMaterialType?.name === '色粉油漆',
    },
  }),
  '/app/pdm/pdmMouldCombine/getMouldDetailListForTable': list({ name: '分模', table: 'pdmMouldDetail' }),

  '/app/wms/wmsStock/wmsStockByProduct': listRows(
    ({ type = FINISHED }, { company }) =>
      (company.table(kindOf(type)).rows as AnyKind[]).filter(row => row.type === (type || FINISHED)),
    {
      filters: {
        ...ignored('type'),
        productName: has('name'),
        productNo: has('no', 'code'),
        'product.searchMainNo': has('mainNo'),
        searchNoAndNameAndMainNo: isSought,
      },
      // stockOf gets the record and not the spread copy, because it finds lots by identity. The
      // price of the unit has to follow the spread to replace that of a piece.
      row: (record, context) => ({
        ...record,
        printedVersion: labelOf('printed_version', record.printedVersion),
        // Both prices on a card are those of the unit.
        pricePurchaseStandard: record.price,
        wmsStock: stockOf(record, context),
      }),
    },
  ),
};
