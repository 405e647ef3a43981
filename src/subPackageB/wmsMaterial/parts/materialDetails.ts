/** What the view tells of a material, by the sections of its form. */
import { captioned, dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { goodsKinds, MOULDED } from '@/records/codes';
import type { MaterialToRead, MaterialUnit, Mould } from '@/records/goods';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { block, longText, place, purchase, unlessZero, type Blocks } from '../../goodsRecord/details';
import { materialSections } from '../../goodsRecord/sections';
import { splitFacts } from './splits';

/**
 * Uses the same rule as the form, but with the source as the record has it, which the tests give
 * in words such as 直接采购.
 */
export const sectionsToRead = ({ type, source }: Pick<MaterialToRead, 'type' | 'source'>) =>
  materialSections(type === MOULDED, source);

function base(type: string): CardLines<MaterialToRead> {
  // As in the form, the type is an index, so goodsKinds has to have an entry for it.
  const kind = goodsKinds[Number(type)]!;
  const isMoulded = type === MOULDED;
  return {
    ...captioned(kind, { 品号: 'code', 品名: 'name', 分类: 'wmsMaterialTypeName' }),
    主要来源: 'source',
    ...captioned(kind, { 规格: 'spec', 重量: 'weightShow', 材质: 'productMaterial' }),
    生产损耗率: 'attritionRateShow',
    领料冗余量: unlessZero('minExpendNum'),
    ...(isMoulded ? { 色粉名称: 'colorName', 颜色: 'color' } : { 最低采购量: unlessZero('minPurchaseNum') }),
    最低库存: unlessZero('minimumStock'),
    最高库存: unlessZero('maximumStock'),
    安全库存: unlessZero('securityStock'),
    ...place,
    净重: 'netWeightShow',
    毛重: 'roughWeightShow',
    备注: isMoulded ? longText('remarks') : 'remarks',
  };
}

const unit: CardLines<MaterialUnit> = {
  // The name may be a code, which is turned into its text; one that the dictionary lacks is shown
  // as it is.
  单位名称: ({ name }) => getTargetDictTypeName('material_unit_type', name) || name,
  单位关系: 'relation',
};
/**
 * Unlike the names in unitList, these are shown as the record has them, without a look-up.
 */
const usualUnits: CardLines<MaterialToRead> = {
  销售单位: 'orderUnit',
  采购单位: 'purchaseUnit',
  生产单位: 'produceUnit',
  库存单位: 'unitType',
  bom单位: 'bomUnit',
};

const costs: CardLines<MaterialToRead> = {
  标准人工: unlessZero('standardManual'),
  标准材料: unlessZero('standardMaterial'),
};

const rounding: CardLines<MaterialToRead> = {
  // Anything but the string 1 reads as disabled, also when nothing is stored.
  是否启用: ({ isRound }) => (isRound === '1' ? '启用' : '禁用'),
  取舍规则: dictText('round_rules', 'roundRules'),
  取舍大小: unlessZero('scale'),
  取舍类型: dictText('round_type', 'roundType'),
};

export function materialDetails(material: MaterialToRead): Blocks {
  const told = (lines: CardLines<MaterialToRead>) => [block(material, lines)];
  // Sorts a copy, so the record keeps its own order. The lowest sort becomes the benchmark unit:
  // with the sorts 1 and 0 of the tests, 公斤 comes before pcs.
  const units = (material.unitList ?? []).toSorted((one, other) => one.sort - other.sort);
  // Without the check for an id, a split that has none would equal a missing mouldDetail,
  // undefined on both sides, and be told as the default.
  const isUsual = ({ id }: Mould) => !!id && id === material.mouldDetail?.id;
  // Blocks for costs and purchase are made whatever the source is; which tabs there are is decided
  // by sectionsToRead.
  return {
    baseModule: told(base(material.type)),
    unitInfoModule: [
      ...units.map((each, i) => block(each, unit, i ? `辅助单位${i}` : '基准单位')),
      block(material, usualUnits, '默认单位'),
    ],
    splittingInfoModule: (material.pdmMouldCombineBatchList ?? []).map((mould, i) =>
      block(mould, { ...splitFacts, 是否默认: each => (isUsual(each) ? '是' : '否') }, `分模信息${i + 1}`),
    ),
    salesPriceModule: told({ 基本报价: 'salePrice' }),
    purchasePriceModule: purchase(material, material.source, material.standardPriceUntax),
    costInfoModule: told(costs),
    numSelectionModule: told(rounding),
  };
}
