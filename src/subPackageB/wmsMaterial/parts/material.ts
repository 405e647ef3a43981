/** What the form holds of a raw material or a moulded part, and the record that is saved. */
import { getWmsColorNameForList } from '@/api/goods';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, formFields } from '@/components/TalmUI/form/tl_form/values';
import type { fileObj } from '@/components/TalmUI/pictures/fileUploader/fileObj';
import { goodsKinds, MOULDED } from '@/records/codes';
import type { Partly, Told } from '@/records/fields';
import type { FoundMould, MaterialToEdit } from '@/records/goods';
import { dictionaryItems, getTargetDictTypeName } from '@/utils/dictionary';
import {
  amount,
  attachmentField,
  categoryField,
  chosenIn,
  codeNamed,
  complete,
  fillSections,
  picturesText,
  placeFields,
  purchaseFields,
  readAttachments,
  sectionsRecord,
  stockFields,
  suppliersOf,
  untouched,
  uploadOf,
  type GoodsContent,
  type GoodsField,
  type SectionFields,
} from '../../goodsRecord/goods';
import { materialSections, type SectionId } from '../../goodsRecord/sections';
import { splitLine, splitsRecord, type SplitLine } from './splits';
import { openUnits, unitsRecord, type Units } from './units';

/**
 * The form calls the source sources, while the record has source; openMaterial and materialRecord
 * translate between the two.
 */
type MaterialField = recordField<MaterialToEdit & Told<'sources'>>;

/**
 * The working state of one open form. Fields are grouped by section, while units and splits are
 * lists of small forms of their own, so materialRecord has to merge the three.
 */
export interface MaterialContent extends GoodsContent {
  fields: ReturnType<typeof materialFields>;
  units: Units;
  splits: SplitLine[];
  /**
   * Points to the line and not to an id: materialRecord reads the id from the line when it saves.
   */
  defaultSplit?: SplitLine;
  /**
   * May point to a line that has been removed since, so mouldOf checks that it is still in splits
   * before using its mould.
   */
  splitChosenLast?: SplitLine;
}

/**
 * Builds the fields anew for each form, as later steps write into these objects. Raw materials
 * have minPurchaseNum and a single source, 3, chosen from the start; moulded parts have the colour
 * fields and pick their source from the dictionary, with no default.
 */
const baseFields = (type: string): MaterialField[] => {
  // The type serves as an index, so it has to be a numeric string that goodsKinds has an entry
  // for; the captions are built from that entry.
  const kind = goodsKinds[Number(type)]!;
  const [raw, moulded] = [type !== MOULDED, type === MOULDED];
  const only = (isThis: boolean, fields: MaterialField[]) => (isThis ? fields : []);
  return [
    { tag: 'imageGallery' },
    { name: 'code', label: `${kind}品号`, tag: 'input' },
    { name: 'name', label: `${kind}品名`, tag: 'input', required: true },
    categoryField('wmsMaterialTypeName', type),
    {
      name: 'sources',
      label: '主要来源',
      tag: 'picker',
      ...(raw ? { array: [{ text: '直接采购', value: '3' }], value: '3' } : { dict: 'sources' }),
    },
    { name: 'spec', label: `${kind}规格`, tag: 'input' },
    { name: 'weight', label: `${kind}重量`, ...amount },
    { name: 'weightUnit', label: '重量单位', ...untouched, dict: 'weight' },
    { name: 'productMaterial', label: `${kind}材质`, tag: 'input' },
    { name: 'attritionRate', label: '生产损耗率', ...amount, unit: '%' },
    { name: 'minExpendNum', label: '领料冗余量', ...amount },
    ...only(raw, [{ name: 'minPurchaseNum', label: '最低采购量', ...amount }]),
    ...only(moulded, [
      {
        name: 'colorName',
        label: '色粉名称',
        tag: 'searchAndSelect',
        extParams: { apiFunction: getWmsColorNameForList, noJumpTo: true, showProNo: true },
      },
      { name: 'color', label: '颜色', tag: 'input', disabled: true },
    ]),
    ...stockFields('minimumStock', 'maximumStock', 'securityStock'),
    ...placeFields(),
    { name: 'netWeight', label: '净重', ...amount },
    { name: 'netWeightUnit', label: '重量单位', ...untouched, dict: 'weight' },
    { name: 'roughWeight', label: '毛重', ...amount },
    { name: 'roughWeightUnit', label: '重量单位', ...untouched, dict: 'weight' },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
};

/** Decimals can be kept or dropped; only what is rounded up or down goes by multiples. */
function roundTypes(rule: unknown) {
  // The rule arrives as a code, so its name is looked up for the comparison. With the dictionary
  // of the tests, 3 is 四舍五入 and leaves 小数 alone, whereas 1 and 2 leave both types.
  const isNearest = getTargetDictTypeName('round_rules', rule) === '四舍五入';
  return dictionaryItems('round_type').filter(({ text }) => text === '小数' || (text === '倍数' && !isNearest));
}

/**
 * A function and not a constant, so that each form has objects of its own and the default codes
 * are looked up when it opens. The list of types is made without a rule here; openMaterial and
 * changed replace it once there is one.
 */
const roundingFields = (): MaterialField[] => [
  {
    name: 'isRound',
    label: '是否启用',
    tag: 'checkbox',
    value: '1',
    array: [
      { value: '1', label: '启用' },
      { value: '0', label: '禁用' },
    ],
  },
  {
    name: 'roundRules',
    label: '取舍规则',
    tag: 'picker',
    dict: 'round_rules',
    value: codeNamed('round_rules', '向上取整'),
  },
  { name: 'scale', label: '取舍大小', ...amount },
  {
    name: 'roundType',
    label: '取舍类型',
    tag: 'picker',
    array: roundTypes(''),
    value: codeNamed('round_type', '倍数'),
  },
];

/**
 * The keys are the section ids that materialRecord hands to sectionsRecord, so a section added
 * here is collected there as well. Units and splits are not among them, as they are saved by
 * methods of their own.
 */
function materialFields(type: string, files: fileObj[]) {
  const fields = {
    baseModule: baseFields(type),
    salesPriceModule: [{ name: 'salePrice', label: '基本报价', ...amount, unit: '元' }] as MaterialField[],
    purchasePriceModule: purchaseFields('standardPriceUntax') as MaterialField[],
    costInfoModule: [
      { name: 'standardManual', label: '标准人工', ...amount, unit: '元' },
      { name: 'standardMaterial', label: '标准材料', ...amount, unit: '元' },
    ] as MaterialField[],
    numSelectionModule: roundingFields(),
    accessoriesModule: [attachmentField('原材料附件', files)] as MaterialField[],
  } satisfies SectionFields;
  // Called for what it does to the fields in place; its result is not used.
  for (const each of Object.values(fields)) formFields(each);
  return fields;
}

/** The form of a stored material or of a new one. */
export function openMaterial(stored: Partly<MaterialToEdit>, type: string): MaterialContent {
  const splits = (stored.pdmMouldCombineBatchList ?? []).map(splitLine);
  // Where the splits don't say it, the part's mould is that of each: it goes with the last of them.
  for (const line of splits) line.mouldId ??= stored.mould?.id;
  // The lines need their moulds before this point, because splitChosenLast is looked up by them:
  // with splits of g, h and i and a stored mould g it is the first, and when none matches it is
  // the last. For defaultSplit an empty id is ruled out first, so that a line without an id can't
  // match a mouldDetail without one.
  const material: MaterialContent = {
    id: stored.id ?? '',
    type,
    hasNoCosts: false,
    ...suppliersOf(stored),
    fields: materialFields(type, readAttachments(stored.files)),
    upload: uploadOf(stored),
    units: openUnits(stored, type),
    splits,
    defaultSplit: splits.find(line => chosenIn(line).id && chosenIn(line).id === stored.mouldDetail?.id),
    splitChosenLast: splits.find(({ mouldId }) => mouldId === stored.mould?.id) ?? splits.at(-1),
  };
  // Without an id the material is new and its fields keep their defaults. Suppliers, files, units
  // and splits have been read from stored by now, in either case.
  if (!stored.id) return material;
  // A copy that has the source under the name of its field, so that stored itself stays unchanged.
  const record: Partly<MaterialToEdit> & Told<'sources'> = { ...stored, sources: stored.source };
  fillSections(material, record);
  // The field holds the category by name; its id is a separate property of the record, which
  // materialRecord reads back from valueId.
  fieldsByName(material.fields.baseModule).wmsMaterialTypeName.valueId = stored.wmsMaterialType;
  const { roundRules, roundType } = fieldsByName(material.fields.numSelectionModule);
  // Has to follow fillSections, since before that roundRules holds the default and not the stored
  // rule. Only the list is replaced: a stored type stays as it came, whereas changed may reset it.
  Object.assign(roundType, { array: roundTypes(roundRules.value) });
  return material;
}

/**
 * Reads the source from the field at each call, so the sections follow what the user has chosen
 * since.
 */
export const sectionsOf = ({ type, fields }: MaterialContent) =>
  materialSections(type === MOULDED, fieldsByName(fields.baseModule).sources.value);

/** A split brings its mould, and takes it along. */
export function chooseSplit(material: MaterialContent, line: SplitLine, split?: Partly<FoundMould> | null) {
  // Without a split this becomes undefined, which also clears the mould that the line had before.
  line.mouldId = split?.mould?.id;
  // Set even when nothing was chosen: mouldOf then skips this line, as it has no mould, and tries
  // the others from the end.
  material.splitChosenLast = line;
}

/** The mould of the split that was chosen last, among those that are still there. A split that was refused is none. */
const mouldOf = ({ splits, splitChosenLast }: MaterialContent) =>
  [splitChosenLast, ...splits.toReversed()].find(line => line?.mouldId && chosenIn(line).name && splits.includes(line))
    ?.mouldId ?? '';

/** What follows from a field that has changed. */
export function changed({ fields }: MaterialContent, { name, value }: GoodsField<MaterialContent>) {
  // Raw materials have no color field, but no colorName either, so the next line does not write to
  // a missing field for them.
  const { color, spec } = fieldsByName(fields.baseModule);
  // Overwrites a spec that was typed in before. The user can't edit color, which is disabled, so
  // it gets its new value here.
  if (name === 'colorName') color.value = spec.value = value;
  if (name !== 'roundRules') return;
  const { roundType } = fieldsByName(fields.numSelectionModule);
  const array = roundTypes(value);
  // When one type is left, the choice made before, perhaps multiples, is reset to 0. When there
  // are two the value is kept, so a 0 stays until somebody chooses.
  Object.assign(roundType, { array, ...(array.length === 1 && { value: 0 }) });
}

// prettier-ignore
const saved: (keyof MaterialToEdit)[] = [
  'id', 'type', 'code', 'name', 'wmsMaterialType', 'unitType', 'source', 'attritionRate', 'spec', 'weight',
  'weightUnit', 'productMaterial', 'minExpendNum', 'minPurchaseNum', 'minimumStock', 'maximumStock', 'securityStock',
  'warehouse', 'isNegativeStock', 'netWeight', 'roughWeightUnit', 'netWeightUnit', 'roughWeight', 'remarks',
  'unitNames', 'unitRelationes', 'unitList', 'orderUnit', 'purchaseUnit', 'produceUnit', 'bomUnit',
  'pdmMouldCombineBatchList', 'mouldDetail', 'mould', 'salePrice', 'wmsSupplier', 'wmsSupplierList', 'supplierWay',
  'purchaseWay', 'standardPriceUntax', 'standardManual', 'standardMaterial', 'isRound', 'roundRules', 'scale',
  'roundType', 'materialImg', 'files',
];

export function materialRecord(material: MaterialContent) {
  // Takes the sections from the fields and not from sectionsOf, so those that have no tab at
  // present are passed on too.
  const record = sectionsRecord<MaterialToEdit & Told<'sources'>>(
    material,
    Object.keys(material.fields) as SectionId[],
  );
  // The entries after the spreads replace what the sections hold under the same names. For the
  // stored part of the tests unitNames becomes 10,2 and mould gets the id g; when no split has a
  // mould, that id is an empty string. A name without a field is still sent, as minPurchaseNum is,
  // empty, for a moulded part.
  return complete<MaterialToEdit>(material.type === MOULDED ? [...saved, 'colorName', 'color'] : saved, {
    ...record,
    ...unitsRecord(material.units),
    source: record.sources,
    wmsMaterialType: fieldsByName(material.fields.baseModule).wmsMaterialTypeName.valueId,
    pdmMouldCombineBatchList: splitsRecord(material.splits),
    mouldDetail: { id: chosenIn(material.defaultSplit).id },
    mould: { id: mouldOf(material) },
    materialImg: picturesText(material),
  });
}
