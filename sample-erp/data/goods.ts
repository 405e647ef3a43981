/*
 * Stocks the sample company with warehouses, finished products, semi-finished parts, raw materials
 * and mouldings. seedGoods runs its steps in a fixed order: warehouses and their positions come
 * first, because goods and stock rows pick a position from the table. seedProducts and
 * seedMaterials each serve two kinds of goods, told apart by type, and write one stock row per
 * item through seedStock. Warehouse keepers and the type tables are only read here, so they must
 * be filled beforehand.
 */
import type { Row } from '../calls';
import type { Company } from '../company';
import type { Random } from '../random';

/**
 * The marks replace the blank or "0" defaults in seedWarehouses, so a warehouse lists only what
 * sets it apart. The names are keys too: seedProducts and seedMaterials pass them to seedStock as
 * text.
 */
const warehouses: [name: string, type: string, marks?: Row][] = [
  ['成品一仓', '成品仓'],
  ['成品二仓', '成品仓'],
  ['半成品仓', '半成品仓'],
  ['原料仓', '原料仓', { isNegativeStock: '1' }],
  ['胶件仓', '胶件仓'],
  ['委外加工仓', '委外仓', { isConsign: '1' }],
  ['样品仓', '成品仓', { isSample: '1', considerNoCalNum: '1' }],
];

function seedWarehouses(company: Company, { pick }: Random) {
  const keepers = company.table('crmConsignee').rows.filter(({ moduleType }) => moduleType === '5');
  const types = company.table('wmsWarehouseType').rows;
  const common = { isNegativeStock: '0', isScene: '', isConsign: '', isSample: '', considerNoCalNum: '', remarks: '' };
  const scopes = { omScope: '1', wmsScope: '1', pdmScope: '1' };
  for (const [name, type, marks] of warehouses) {
    // The row is added before its areas because their ids are built from its id, with "-1" and
    // "-2" behind it. marks is spread after common, so that it wins over the defaults.
    const warehouse = company.table('wmsWarehouse').add({
      ...common,
      ...scopes,
      ...marks,
      no: company.table('wmsWarehouse').number('CK'),
      name,
      wholeName: name,
      warehouseType: types.find(each => each.name === type),
      ownBy: pick(keepers),
      cubic: '1200',
      usableCubic: '640',
      delFlag: '0',
    });
    // Ties each position to its warehouse; seedStock finds the positions of a warehouse by this
    // name.
    const rootParent = { id: warehouse.id, name };
    warehouse.childWarehouseList = ['A区', 'B区'].map((area, row) => {
      const id = `${warehouse.id}-${row + 1}`;
      // Six positions per area, numbered with two digits: A区 holds A-01 to A-06 and B区 holds B-01
      // to B-06, which makes 12 for a warehouse.
      const children = Array.from({ length: 6 }, (_, index) => {
        const position = `${area[0]}-${String(index + 1).padStart(2, '0')}`;
        return company.table('wmsPosition').add({
          ...common,
          ...scopes,
          isNegativeStock: warehouse.isNegativeStock,
          no: company.table('wmsPosition').number('CW'),
          name: position,
          wholeName: `${name}-${area}-${position}`,
          parentId: id,
          rootParent,
          cubic: '12',
        });
      });
      return { id, name: area, remarks: '', children };
    });
  }
}

/** Category, picture and names. */
const products: [category: string, picture: string, names: string][] = [
  ['遥控车', 'car-suv', '遥控越野车,遥控漂移赛车,遥控攀爬车,遥控消防车,遥控特技翻斗车,遥控警车'],
  ['遥控飞行器', 'helicopter', '遥控直升机,感应飞行球,四轴航拍飞机,手控飞碟'],
  ['积木', 'lego', '大颗粒积木 120 粒,城市积木 560 粒,磁力片 64 件,齿轮积木 88 件,木质积木桶'],
  ['拼图', 'puzzle', '中国地图拼图,恐龙拼图 200 片,3D 立体拼图,数字拼板'],
  ['工程车', 'bulldozer', '惯性挖掘机,惯性推土机,惯性搅拌车,惯性吊车,工程车四只装'],
  ['火车', 'train', '轨道小火车,合金高铁模型,音乐蒸汽火车'],
  ['机器人', 'robot', '跳舞机器人,变形机器人,编程机器人,对话机器人'],
  ['电动宠物', 'dog', '电动小狗,电动小马,会走路的恐龙,毛绒电动兔'],
  ['音乐玩具', 'piano', '37 键电子琴,儿童架子鼓,动物音乐琴,早教故事机'],
];
const parts: [category: string, picture: string, names: string][] = [
  ['车身组件', 'car-suv', '越野车车身组件,赛车底盘组件,挖掘机驾驶室组件'],
  ['电子组件', 'cpu', '2.4G 遥控器半成品,电机齿轮箱,语音线路板组件,灯光线束组件'],
  ['包装组件', 'package', '彩盒内托组件,说明书贴纸套装'],
];
const materials: [category: string, picture: string, names: string][] = [
  ['塑胶原料', 'grain', 'ABS 原料 757,PP 原料 K8003,PVC 软胶粒,透明 PC 料'],
  ['色粉油漆', 'droplet', '大红色粉,柠檬黄色粉,宝蓝色粉,哑光黑油漆'],
  ['电子元件', 'cpu', '130 电机,3.7V 锂电池,七号电池盒,发光二极管'],
  ['包装材料', 'package', '五层瓦楞外箱,彩盒 350 克灰底白,OPP 胶袋,封箱胶带'],
  ['五金配件', 'bolt', '2.6*8 自攻螺丝,不锈钢轴 2*60,弹簧片'],
];
const mouldings: [category: string, picture: string, names: string][] = [
  ['车壳胶件', 'car-suv', '越野车上壳,越野车下壳,赛车尾翼,驾驶室门板'],
  ['传动胶件', 'settings', '大齿轮 42 齿,小齿轮 12 齿,轮毂,转向拉杆'],
  ['装饰胶件', 'steering-wheel', '方向盘,后视镜,车灯罩'],
];

/**
 * Names are split at commas, so a name can't contain one. The 9 groups of products become 39
 * records, each with the category and picture of its group.
 */
const expand = (groups: typeof products) =>
  groups.flatMap(([category, picture, names]) => names.split(',').map(name => ({ category, picture, name })));

const cents = (value: number) => Math.round(value * 100) / 100;

function seedStock(company: Company, { between, pick }: Random, goods: Row, warehouse: string) {
  // Goes by name, so the argument must be one of the names in warehouses; otherwise there is no
  // position to pick.
  const positions = company.table('wmsPosition').rows.filter(({ rootParent }) => rootParent.name === warehouse);
  const stockNum = between(0, 400);
  // What is locked is taken off num further down, but never below 0: 3 in stock with 5 locked
  // gives num 0, while stockNum stays 3.
  const lockNum = pick([0, 0, 0, 5]);
  // Types are compared as text: "0" and "1" are products, "2" and "3" materials. A stock row names
  // one of the two and holds null for the other.
  const holder = goods.type < '2' ? { product: goods, material: null } : { product: null, material: goods };
  company.table('wmsStock').add({
    ...holder,
    equipment: null,
    isCommon: '1',
    num: Math.max(0, stockNum - lockNum),
    stockNum,
    lockNum,
    preInstock: pick([0, 0, 20]),
    preInstockReal: 0,
    preOutstock: pick([0, 0, 12]),
    preOutstockReal: 0,
    numScrap: pick([0, 0, 1]),
    numBad: 0,
    warehouse: pick(positions),
  });
}

function seedProducts(company: Company, random: Random, type: '0' | '1', rows: number) {
  const { between, pick } = random;
  const names = expand(type === '0' ? products : parts);
  const categories = company.table('wmsProductType').rows;
  for (let index = 0; index < Math.max(names.length, rows); index++) {
    const { category, picture, name } = names[index % names.length];
    // Once all names are used they start over as a new generation: with 39 product names, index 39
    // is round 1 and becomes 遥控越野车 2代.
    const round = Math.floor(index / names.length);
    const boxed = type === '0';
    // The counts are multiples of 12, so packingCount / 12 further down is a whole number: 24
    // pieces read 24PCS/2CTNS.
    const packingCount = boxed ? pick([12, 24, 36, 48]) : 1;
    // The draw is a piece price in tenths: 125 means 12.5, so a box of 24 costs 300. minPrice is
    // then 255 and pricePurchaseStandard 180.
    const salePrice = cents((packingCount * between(80, 900)) / 10);
    const goods = company.table('wmsProduct').add({
      type,
      no: company.table('wmsProduct').number(boxed ? 'CP' : 'BCP'),
      mainNo: `HT-${2300 + index}`,
      name: round ? `${name} ${round + 1}代` : name,
      productType: categories.find(each => each.name === category),
      productTypeName: category,
      unitType: boxed ? { id: '4', name: '箱' } : { id: '7', name: '个' },
      printedVersion: pick(['0', '0', '1', '2']),
      productAttributes: '0',
      sources: '1',
      brand: pick(['1', '2', '3']),
      spec: `${between(12, 40)}*${between(8, 30)}*${between(6, 20)}cm`,
      productMaterial: 'ABS',
      packagingType: '1',
      ageStage: '2',
      packingCount,
      innerBoxCount: boxed ? packingCount / 12 : 1,
      packingAndinnerBoxCountShow: boxed ? `${packingCount}PCS/${packingCount / 12}CTNS` : '',
      outerBoxSpecs: boxed ? '62*48*55' : '',
      cubicNum: boxed ? '0.1637' : '',
      roughWeight: boxed ? String(between(8, 16)) : '',
      roughWeightUnit: '2',
      salePrice,
      priceTwo: salePrice,
      minPrice: cents(salePrice * 0.85),
      isPriceControl: '0',
      pricePurchaseStandard: cents(salePrice * 0.6),
      isNegativeStock: '0',
      warehouse: pick(company.table('wmsPosition').rows),
      productImg: `/static/images/goods/${picture}.png`,
      files: '',
      remarks: '',
      auditStatus: index % 9 ? '1' : '0',
    });
    seedStock(company, random, goods, boxed ? pick(['成品一仓', '成品二仓']) : '半成品仓');
  }
}

function seedMaterials(company: Company, random: Random, type: '2' | '3') {
  const { between, pick } = random;
  const raw = type === '2';
  const categories = company.table('wmsMaterialType').rows;
  for (const [index, { category, picture, name }] of expand(raw ? materials : mouldings).entries()) {
    const price = cents(between(5, 400) / 10);
    // Only plastic raw materials are counted by weight; the rest, mouldings included, go by the
    // piece.
    const unit = raw && category === '塑胶原料' ? { id: '1', name: '公斤' } : { id: '2', name: 'pcs' };
    const goods = company.table('wmsMaterial').add({
      type,
      code: company.table('wmsMaterial').number(raw ? 'YL' : 'JJ'),
      name,
      wmsMaterialType: categories.find(each => each.name === category),
      wmsMaterialTypeName: category,
      unitType: unit,
      source: raw ? '3' : '1',
      spec: '',
      salePrice: price,
      standardPriceUntax: price,
      pricePurchaseStandard: price,
      minimumStock: '50',
      maximumStock: '5000',
      isNegativeStock: '1',
      warehouse: pick(company.table('wmsPosition').rows),
      materialImg: `/static/images/goods/${picture}.png`,
      files: '',
      remarks: '',
      auditStatus: index % 8 ? '1' : '0',
    });
    seedStock(company, random, goods, raw ? '原料仓' : '胶件仓');
  }
}

/**
 * A larger rows raises only the number of finished products; the 0 passed for parts means that
 * each of their names is used once.
 */
export function seedGoods(company: Company, random: Random, rows: number) {
  seedWarehouses(company, random);
  seedProducts(company, random, '0', rows);
  seedProducts(company, random, '1', 0);
  seedMaterials(company, random, '2');
  seedMaterials(company, random, '3');
}
