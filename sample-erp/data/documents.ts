/*
 * Writes the papers of the sample company: sales, moves between warehouses and barcodes. In sales,
 * one set of goods lines runs through a contract, its order, now and then a return, and a quote,
 * so their contents agree. Goods, customers, users, stock, warehouses and shelves are read from
 * the company, so those must be seeded first. Numbers come from each table's own counter, in the
 * order in which records are added.
 */
import type { Row } from '../calls';
import { author, day, sum } from '../values';
import type { Company } from '../company';
import type { Random } from '../random';

const remarks = ['', '', '', '外箱贴"易碎"标签', '颜色：红、蓝各半\n每箱附说明书 2 份'];

/**
 * Draws each line on its own, so the same product may occur twice. `num` counts boxes and
 * `boxNumber` the pieces in them: 4 boxes of 24 make 96.
 */
function goodsLines(company: Company, { pick, between }: Random, count: number): Row[] {
  const goods = company.table('wmsProduct').rows.filter(({ type }) => type === '0');
  return Array.from({ length: count }, (_, index) => {
    const product = pick(goods);
    const num = between(1, 12);
    const { packingCount, salePrice: price, unitType } = product;
    // Rounds to whole cents, since the product of two decimals can carry a tiny binary remainder:
    // 3 at 12.35 gives 37.05.
    const amount = Math.round(num * price * 100) / 100;
    const line = { product, num, numDisplay: `${num}${unitType.name}`, price, discount: 100, amount, packingCount };
    return {
      id: `${index + 1}`,
      ...line,
      unitType: unitType.name,
      remarks: pick(remarks),
      boxNumber: num * packingCount,
    };
  });
}

/**
 * Sums up the lines a document really holds, so it must be called anew for each selection of
 * lines. Lines of 3 boxes of 24 and 2 boxes of 12 give 5箱(96只).
 */
function totals(lines: Row[]) {
  const num = sum(lines, line => line.num);
  const totalAmt = sum(lines, line => line.amount);
  return { num, numDisplay: `${num}箱(${sum(lines, line => line.boxNumber)}只)`, totalAmt, amount: totalAmt };
}

/** The first document of each kind is the longest: three printed pages. */
const lineCount = (index: number, { between }: Random) => (index ? between(2, 12) : 64);

function seedSales(company: Company, random: Random) {
  const { pick, between } = random;
  // Rows stand newest first, so the last forty are the customers added earliest; with fewer, the
  // slice takes them all.
  const customers = company.table('crmCustomer').rows.slice(-40);
  const me = author(company.table('sysUser').rows[0]);
  for (let index = 0; index < 12; index++) {
    const customer = pick(customers);
    const { crmContacter, crmConsignee, dealBy, settlementMode } = customer;
    // Documents 0 to 8 fall on offsets -9 to -1; the last three all get 0, as `Math.min` keeps
    // dates out of the future. Those three also have status "0", the others "1".
    const date = day(Math.min(0, index - 9));
    const status = index < 9 ? '1' : '0';
    const created = { createBy: me, createDate: `${date} 10:${between(10, 59)}:00`, printCount: 0 };
    const people = {
      contacterId: crmContacter.id,
      contacterName: crmContacter.name,
      consigneeId: crmConsignee.id,
      consigneeName: crmConsignee.name,
    };
    // Shared by all four kinds of document. It is spread first each time, so a document's own
    // fields can replace these.
    const head = {
      status,
      endStatus: '0',
      type: '0',
      dealDate: date,
      customer,
      dealBy,
      settlementMode,
      ...people,
      ...created,
    };
    const lines = goodsLines(company, random, lineCount(index, random));

    // A contract has one mark, and each of its lines points to it by id.
    const mark = { id: `mark${index + 1}`, index: '0', remarks: '', justMark: 'HT TOYS', sideMark: 'MADE IN CHINA' };
    // The returned row is needed below: `add` gives it the id that the order refers to.
    const contract = company.table('omContract').add({
      ...head,
      ...totals(lines),
      no: company.table('omContract').number('XS'),
      startDate: date,
      deliverDate: day(index + 3),
      contacterMobile: crmContacter.mobile,
      consigneeMobile: crmConsignee.mobile,
      deliveryAddr: customer.address,
      remarks: '按样品验收，"缺件"三日内补发\n送货前一天电话联系',
      markList: [mark],
      omContractDetailList: lines.map(line => ({ ...line, omMark: { id: mark.id } })),
    });

    // Just id and number, not the whole contract, so the order doesn't carry the contract's lines
    // along.
    const source = { id: contract.id, no: contract.no };
    const batch = {
      id: `batch${index + 1}`,
      batchNo: 1,
      omContract: source,
      customer,
      dealBy,
      settlementMode,
      ...people,
    };
    // The last line of each order is still to be delivered.
    const delivered = lines.slice(0, -1);
    // Totals are taken from the delivered lines and so fall short of the contract's. Each line
    // names both its contract and its batch.
    company.table('omOrder').add({
      ...head,
      ...totals(delivered),
      no: company.table('omOrder').number('XH'),
      contacterPhone: crmContacter.mobile,
      consigneePhone: crmConsignee.mobile,
      deliverAddr: customer.address,
      remarks: contract.remarks,
      omOrderBatchList: [batch],
      omOrderDetailList: delivered.map(line => ({
        ...line,
        omContractId: source.id,
        omContractNo: source.no,
        omOrderBatch: { id: batch.id },
      })),
    });

    // True for 3, 7 and 11, which makes three returns.
    if (index % 4 === 3) {
      // One box of the first line comes back, so its amount is simply the price. The first line is
      // among the delivered ones, since just the last is held back.
      const returned = [{ ...lines[0], num: 1, boxNumber: lines[0].packingCount, amount: lines[0].price }];
      company.table('omReturnorder').add({
        ...head,
        ...totals(returned),
        no: company.table('omReturnorder').number('XT'),
        orderBatch: { id: batch.id, batchNo: batch.batchNo },
        remarks: '外箱破损',
        omReturnorderDetailList: returned,
      });
    }

    // `endStatus` "0" from `head` keeps the quote open, so it counts as a chance in the customer's
    // history.
    company.table('crmQuote').add({
      ...head,
      no: company.table('crmQuote').number('BJ'),
      isFormalCustomer: '0',
      startdate: date,
      enddate: day(index + 18),
      remarks: '含税价，不含运费',
      crmQuoteDetailList: lines.map(line => ({ ...line, revisionMinmum: 5, newProduct: '' })),
    });
  }
}

function seedMoves(company: Company, random: Random) {
  // Some stock rows hold no product; the optional access leaves them out instead of failing.
  const stock = company.table('wmsStock').rows.filter(({ product }) => product?.type === '0');
  // `toReversed` works on a copy, so the table keeps its order. The two warehouses added earliest
  // come first.
  const [outWarehouse, inWarehouse] = company.table('wmsWarehouse').rows.toReversed();
  const positions = company.table('wmsPosition').rows.filter(({ rootParent }) => rootParent.id === inWarehouse.id);
  const me = author(company.table('sysUser').rows[0]);
  for (let index = 0; index < 6; index++) {
    // The six moves lie on offsets -6 to -1; the first four have state "1", the last two "0".
    const date = day(index - 6);
    company.table('wmsMoveStock').add({
      no: company.table('wmsMoveStock').number('TC'),
      state: index < 4 ? '1' : '0',
      type: '0',
      moveDate: date,
      outWarehouse,
      inWarehouse,
      remarks: '补货到拣货区',
      createBy: me,
      createDate: `${date} 15:20:00`,
      wmsMoveStockDetailList: Array.from({ length: random.between(2, 9) }, (_, line) => ({
        id: `${line + 1}`,
        wmsStock: random.pick(stock),
        inPosition: random.pick(positions),
        num: random.between(1, 20),
        remarks: '',
      })),
    });
  }
}

function seedBarcodes(company: Company) {
  const goods = company.table('wmsProduct').rows.filter(({ type }) => type === '0');
  for (let index = 0; index < 240; index++) {
    // Goes round the goods until 240 codes are made: with 100 products, the first 40 get three
    // codes and the others two. At least one product must exist, or there is none to read the
    // shelf from.
    const product = goods[index % goods.length];
    const code = company.table('wmsBarcode').number('TM');
    company.table('wmsBarcode').add({ code, product, endStatus: '0', print_count: 0, warehouse: product.warehouse });
  }
}

export function seedDocuments(company: Company, random: Random) {
  seedSales(company, random);
  seedMoves(company, random);
  seedBarcodes(company);
}
