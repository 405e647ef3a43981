/** What the view tells of a material, by the sections of its form. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { goodsKinds, MOULDED } from '@/records/codes';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { longText, place, purchase, unlessZero, type Block } from '../../goodsRecord/details';
import type { Row } from '../../goodsRecord/goods';
import { materialSections } from '../../goodsRecord/sections';
import { splitFacts } from './splits';

export const sectionsToRead = ({ type, source }: Row) => materialSections(type === MOULDED, source);

function base(type: string): CardLines {
  const kind = goodsKinds[Number(type)]!;
  const isMoulded = type === MOULDED;
  return {
    [`${kind}品号`]: 'code',
    [`${kind}品名`]: 'name',
    [`${kind}分类`]: 'wmsMaterialTypeName',
    主要来源: 'source',
    [`${kind}规格`]: 'spec',
    [`${kind}重量`]: 'weightShow',
    [`${kind}材质`]: 'productMaterial',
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

const unit: CardLines = {
  单位名称: ({ name }) => getTargetDictTypeName('material_unit_type', name) || name,
  单位关系: 'relation',
};
const usualUnits: CardLines = {
  销售单位: 'orderUnit',
  采购单位: 'purchaseUnit',
  生产单位: 'produceUnit',
  库存单位: 'unitType',
  bom单位: 'bomUnit',
};

const costs: CardLines = { 标准人工: unlessZero('standardManual'), 标准材料: unlessZero('standardMaterial') };

const rounding: CardLines = {
  是否启用: ({ isRound }) => (isRound === '1' ? '启用' : '禁用'),
  取舍规则: dictText('round_rules', 'roundRules'),
  取舍大小: unlessZero('scale'),
  取舍类型: dictText('round_type', 'roundType'),
};

export function materialDetails(material: Row): Record<string, Block[]> {
  const told = (lines: CardLines): Block[] => [{ record: material, lines }];
  const units: Row[] = (material.unitList ?? []).toSorted((one: Row, other: Row) => one.sort - other.sort);
  return {
    baseModule: told(base(material.type)),
    unitInfoModule: [
      ...units.map((record, i) => ({ title: i ? `辅助单位${i}` : '基准单位', record, lines: unit })),
      { title: '默认单位', record: material, lines: usualUnits },
    ],
    splittingInfoModule: (material.pdmMouldCombineBatchList ?? []).map((record: Row, i: number) => ({
      title: `分模信息${i + 1}`,
      record,
      lines: { ...splitFacts, 是否默认: ({ id }: Row) => (id && id === material.mouldDetail?.id ? '是' : '否') },
    })),
    salesPriceModule: told({ 基本报价: 'salePrice' }),
    purchasePriceModule: purchase(material, material.source, 'standardPriceUntax'),
    costInfoModule: told(costs),
    numSelectionModule: told(rounding),
  };
}
