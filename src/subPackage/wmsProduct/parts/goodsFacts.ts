/** What the page of goods tells of them, by their kind. */
import { queryOfLink } from '@/platform/address';
import { printedVersion } from '@/utils/goods';

type Row = Record<string, any>;

const ofProducts = {
  产品规格: 'spec',
  产品材质: 'productMaterial',
  产品重量: 'weightShow',
  是否包电: 'isBatteryShow',
  包装类型: 'packagingType',
  彩盒规格: 'boxSpec',
  适龄阶段: 'ageStage',
  产品备注: 'productRemarks',
};
const ofMaterials = {
  原材料规格: 'spec',
  原材料重量: 'weightShow',
  生产损耗率: 'attritionRateShow',
  领料冗余量: 'minExpendNum',
  最低采购量: 'minPurchaseNum',
  备注: 'remarks',
};
const facts: Record<string, Row> = { 0: ofProducts, 1: ofProducts, 2: ofMaterials, 3: ofMaterials };

/** Captions and values; what nobody entered stays blank. */
export const factsOf = (goods: Row, type: string) =>
  Object.entries(facts[type] ?? {}).map(([caption, name]) => [caption, goods[name] || '']);

export const marksOf = (goods: Row): string[] =>
  [
    goods.mainNo,
    printedVersion(goods.printedVersion),
    goods.packingAndinnerBoxCountShow,
    goods.unitType?.name,
    goods.wmsMaterialTypeName,
    goods.source,
  ].filter(Boolean);

/** Which goods a page was opened for: those of its address, or of the link in the scanned code `q`. Cut short, a link names none. */
export function goodsAsked({ id = '', type = '', q }: Row): { id: string; type: string } | undefined {
  if (!q) return { id, type };
  const linked = queryOfLink(q);
  return linked.id && linked.type ? { id: linked.id, type: linked.type } : undefined;
}
