/** What the form holds of a product, how its values depend on each other, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import { tellOf, type FormLine } from '@/components/TalmUI/form/formList/formLines';
import type { fieldObj, fieldOf } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { FINISHED } from '@/records/codes';
import type { Partly, Told } from '@/records/fields';
import type { AssistProduct, ProductToEdit } from '@/records/goods';
import type { Customer } from '@/records/partners';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { sumOf } from '@/utils/goods';
import { numArrMul, numDiv, toFixed } from '@/utils/numbers';
import { isNotBlank, isZero, linked, named } from '@/utils/records';
import {
  chosenIn,
  filledLines,
  complete,
  fillSections,
  picturesText,
  readAttachments,
  sectionsRecord,
  stockProblem,
  suppliersOf,
  uploadOf,
  type GoodsContent,
  type GoodsField,
} from '../../goodsRecord/goods';
import { productSections, type SectionId } from '../../goodsRecord/sections';
import { assistForm, productFields, type ProductField } from './productFields';

export interface ProductContent extends GoodsContent {
  fields: ReturnType<typeof productFields>;
  assists: FormLine[];
  /** The user has chosen a unit that isn't packed. What is stored of the box of a product that came so is kept. */
  hasNoBox: boolean;
}

/**
 * Only for manyInput fields: the cast and the non-null mark hold for no other tag.
 */
const partsIn = (field: fieldObj) => (field as fieldOf<'manyInput'>).inputArray!;
const textsIn = (field: fieldObj) => partsIn(field).map(({ value }) => String(value ?? ''));

/**
 * The goods' other values go to the fields through tellOf. The number and id are held back because
 * the search field needs both at once: no is what it shows, id is what it stands for. A missing
 * composeNum becomes empty text.
 */
function storedAssist({ id, no, composeNum, ...goods }: Partly<AssistProduct>): FormLine {
  const line = assistForm();
  tellOf(goods, line.fields);
  const fields = fieldsByName(line.fields);
  Object.assign(fields.proNo, { value: no, valueId: id });
  fields.composeNum.value = composeNum ?? '';
  return line;
}

/** The form of a stored product, of a copy that starts from one, or of a new product. */
export function openProduct(stored: Partly<ProductToEdit>, type: string, isCopy = false): ProductContent {
  // A copy starts without the attachments and uploads of its source, but keeps its suppliers and
  // assist goods.
  const product: ProductContent = {
    id: '',
    type,
    hasNoCosts: false,
    hasNoBox: type !== FINISHED,
    ...suppliersOf(stored),
    fields: productFields(type, isCopy ? [] : readAttachments(stored.files)),
    assists: (stored.assistProductList ?? []).map(storedAssist),
    upload: uploadOf(isCopy ? {} : stored),
  };
  // Without a stored id nothing is filled in, so the defaults set by productFields stay, such as
  // the preset unit.
  if (!stored.id) return product;
  const { packingCount, innerBoxCount, outerBoxSpecs } = stored;
  const customer = linked(stored.customer);
  // The form uses other names and shapes than the stored record: priceTwo is edited as salePrice,
  // and the two packing numbers give one value, the first that isn't empty or 0. A copy loses its
  // number, and an empty volume reads as 0.
  const record: Partly<ProductToEdit> & Told<'packingCountAndinnerBoxCount'> = {
    ...stored,
    no: isCopy ? '' : stored.no,
    salePrice: stored.priceTwo,
    productType: linked(stored.productType),
    customer: { ...customer, dealBy: linked(customer.dealBy) },
    packingCountAndinnerBoxCount: packingCount || innerBoxCount,
    cubicNum: stored.cubicNum || '0',
  };
  fillSections(product, record);
  if (!isCopy) product.id = stored.id;
  // The record has one value for each manyInput field, so their parts are filled one by one here.
  // An outer size of 40*30*50 gives 40, 30 and 50; parts without a value become empty text.
  const box = fieldsByName(product.fields.boxParamsModule);
  const put = (field: fieldObj, values: unknown[]) =>
    partsIn(field).forEach((part, i) => (part.value = values[i] ?? ''));
  put(box.packingCountAndinnerBoxCount, [packingCount, innerBoxCount]);
  put(box.outerBoxSpecs, String(outerBoxSpecs ?? '').split('*'));
  box.inerBoxSpecs.isHidden = isZero(innerBoxCount);
  const { printedVersion } = fieldsByName(product.fields.baseModule);
  // Half-finished products have none.
  if (printedVersion) printedVersion.value ||= 0;
  return product;
}

/**
 * The form holds the dictionary's value; sectionsToRead, for the view, compares the text 客版
 * instead.
 */
const FOR_CUSTOMER = '1';

const hasBox = (product: ProductContent) => sectionsOf(product).some(({ id }) => id === 'boxParamsModule');

/**
 * Works from the current field values, so the answer changes as the user chooses. A unit that the
 * dictionary can't name counts as 箱. Half-finished products have no productAttributes field, hence
 * the optional access.
 */
export function sectionsOf({ type, fields }: ProductContent) {
  const { unitType, productAttributes, sources } = fieldsByName(fields.baseModule);
  return productSections({
    isFinished: type === FINISHED,
    unit: getTargetDictTypeName('product_unit_type', unitType.value) || '箱',
    isForCustomer: productAttributes?.value === FOR_CUSTOMER,
    source: sources.value,
  });
}

/** What follows from a field that has changed. */
export function changed(
  product: ProductContent,
  { name }: GoodsField<ProductContent>,
  chosen: Partly<Customer> | null,
) {
  const { fields } = product;
  // Set only when the unit changes, not on opening. The unit field must already hold its new value
  // when this runs, since hasBox reads it.
  if (name === 'unitType') product.hasNoBox = !hasBox(product);
  const box = fieldsByName(fields.boxParamsModule);
  const { packingCountAndinnerBoxCount: packing, outerBoxSpecs: size, inerBoxSpecs: inner } = box;
  if (name === 'customer.name')
    fieldsByName(fields.customerInfoModule)['customer.dealBy.name'].value = linked(chosen).dealBy?.name ?? '';
  // The field's own value is the first of its two numbers that isn't empty: 12 and 2 give 12, an
  // empty first part and 2 give 2. Emptying the second number also hides and clears the inner box
  // size, so that no old size is left behind.
  if (name === packing.name) {
    const [pieces, boxes] = textsIn(packing);
    packing.value = pieces || boxes;
    inner.isHidden = !boxes;
    if (!boxes) inner.value = '';
  }
  // The sides are in centimetres and the volume in cubic metres, hence the division by 1e6: 40, 30
  // and 50 make 60000, then 0.06, shown as 0.0600. While a side is blank both size and volume are
  // empty, and text that isn't a number empties the volume.
  if (name === size.name) {
    const sides = textsIn(size);
    const isWhole = sides.every(isNotBlank);
    size.value = isWhole ? sides.join('*') : '';
    const volume = toFixed(numDiv(numArrMul(sides), 1e6), 4);
    box.cubicNum.value = isWhole && !Number.isNaN(volume) ? volume.toFixed(4) : '';
  }
}

/**
 * The size may be left out altogether, but not in part: one or two missing sides are a problem,
 * three are not. The parts are read because the field's own value is already empty when one side
 * is blank.
 */
function boxProblem(fields: ProductField[]) {
  const { outerBoxSpecs } = fieldsByName(fields);
  const missing = textsIn(outerBoxSpecs).filter(isZero);
  if (missing.length === 1 || missing.length === 2) return { text: '请填写完整外箱规格', at: outerBoxSpecs };
}

/**
 * composeNum is typed into the line, so it is read from its field and laid over what chosenIn
 * gives.
 */
const assistsIn = ({ assists }: ProductContent) =>
  filledLines(assists).map(line => ({ ...chosenIn(line), composeNum: fieldsByName(line.fields).composeNum.value }));

/** What stands in a box with others fills it. */
function assistProblem(product: ProductContent) {
  const assists = assistsIn(product);
  const [pieces] = textsIn(fieldsByName(product.fields.boxParamsModule).packingCountAndinnerBoxCount);
  // With 12 pieces in a box, assist goods of 8 and 4 pass, while 8 and 3 are refused. The check is
  // skipped without a box section or without assist goods, so a first filled line exists when the
  // problem points at it.
  if (hasBox(product) && assists.length && sumOf(assists, ({ composeNum }) => composeNum) !== Number(pieces))
    return {
      text: '辅助商品的组成总量要与装箱数量一致!',
      at: fieldsByName(filledLines(product.assists)[0]!.fields).composeNum,
    };
}

/**
 * An empty base price is no problem. With a base price of 10, a lower limit of 12 is refused and
 * one of 10 passes.
 */
function priceProblem(fields: ProductField[]) {
  const { salePrice, minPrice } = fieldsByName(fields);
  const isBelow = isNotBlank(salePrice.value) && Number(salePrice.value) < Number(minPrice.value);
  if (isBelow) return { text: '单价下限不能大于基本报价', at: minPrice };
}

/**
 * Checks one section at a time; sections not named here have no rule of their own and give
 * undefined.
 */
export function productProblem(product: ProductContent, section: SectionId): Problem | undefined {
  const { baseModule, boxParamsModule, salesPriceModule } = product.fields;
  if (section === 'baseModule') return stockProblem(baseModule);
  if (section === 'boxParamsModule') return boxProblem(boxParamsModule);
  if (section === 'assistProductModule') return assistProblem(product);
  if (section === 'salesPriceModule') return priceProblem(salesPriceModule);
}

// prettier-ignore
const saved: (keyof ProductToEdit)[] = [
  'id', 'type', 'no', 'mainNo', 'name', 'productType', 'unitType', 'particlesNum', 'productAttributes', 'sources',
  'attritionRate', 'printedVersion', 'brand', 'minStock', 'maxStock', 'securityStock', 'warehouse', 'isNegativeStock',
  'remarks', 'spec', 'weight', 'weightUnit', 'productMaterial', 'color', 'isBattery', 'packagingType', 'boxSpec',
  'ageStage', 'productRemarks', 'packingCount', 'innerBoxCount', 'netWeight', 'netWeightUnit', 'roughWeight',
  'roughWeightUnit', 'outerBoxMaterial', 'outerBoxSpecs', 'cubicNum', 'inerBoxSpecs', 'assistProductList', 'salePrice',
  'minPrice', 'isPriceControl', 'wmsSupplier', 'wmsSupplierList', 'supplierWay', 'purchaseWay', 'pricePurchaseStandard',
  'standardFee', 'standardManual', 'standardMaterial', 'productContent', 'productImg', 'files', 'customer',
  'customerNo', 'customerRemarks',
];

export function productRecord(product: ProductContent) {
  const sections = sectionsOf(product).map(each => each.id);
  // Unless hasNoBox is set, the box section is added even where sectionsOf leaves it out, so the
  // stored box values of an untouched product go back with the record.
  const record = sectionsRecord<ProductToEdit>(product, product.hasNoBox ? sections : [...sections, 'boxParamsModule']);
  const [packingCount, innerBoxCount] = product.hasNoBox
    ? []
    : textsIn(fieldsByName(product.fields.boxParamsModule).packingCountAndinnerBoxCount);
  // The two packing numbers come from the parts, because the form's field holds only one of them.
  // They and the assist goods are laid over what the sections gave.
  return complete<ProductToEdit>(saved, {
    ...record,
    packingCount,
    innerBoxCount,
    productType: named(record.productType),
    customer: named(record.customer),
    assistProductList: assistsIn(product),
    productImg: picturesText(product),
  });
}
