/*
 * Seeds customers, sales leads and suppliers with made-up names, addresses and terms of payment.
 * customer and supplier build plain records from an index and random draws, and seedPartners adds
 * them to the tables with one shared creation stamp. The index drives the names and the status
 * fields, while most other variety is drawn. Users, staff, customer types and supplier types must
 * be in their tables first.
 */
import { pinyin } from 'pinyin-pro';
import type { Partly } from '../../src/records/fields';
import type { BankCard, Customer, Supplier } from '../../src/records/partners';
import { author, inTurn } from '../values';
import type { Company } from '../company';
import type { Random } from '../random';
import { atFirst } from './people';

/**
 * Each city has two characters: customer and supplier cut it back out of the partner's name with
 * slice(0, 2) for the address, so a longer one would be cut short.
 */
const cities =
  '广州,深圳,东莞,佛山,汕头,厦门,福州,杭州,义乌,宁波,上海,苏州,南京,青岛,济南,郑州,武汉,长沙,成都,重庆,西安,昆明'.split(
    ',',
  );
const words =
  '童乐,星河,贝趣,小鹿,启明,欢谷,万象,佳禾,木马,云朵,蓝鲸,彩虹,向阳,好奇,阿童,小象,乐园,豆丁,晴天,海纳'.split(',');
const customerEndings = '玩具批发部,玩具有限公司,母婴用品店,贸易有限公司,文具玩具商行,百货有限公司'.split(',');
const supplierEndings = '塑胶原料有限公司,包装制品厂,电子科技有限公司,五金制品厂,模具加工厂,油墨涂料有限公司'.split(
  ',',
);
const surnames = '陈李王张刘黄林吴周郑许蔡'.split('');
const titles = ['先生', '女士', '经理', '老板'];
const streets = '人民路,中山大道,工业二路,玩具城 B 区,新华街,科技园南路'.split(',');

const initials = (name: string) =>
  pinyin(name, { pattern: 'first', toneType: 'none', type: 'array' }).join('').toUpperCase();

/** Names that don't repeat before every city has met every word. */
function nameOf(index: number, endings: string[]) {
  const name = inTurn(cities, index) + inTurn(words, index * 7 + Math.floor(index / cities.length));
  // 22 cities times 20 words make 440, so index 440 is the first with round 1 and gets the suffix
  // 2店.
  const round = Math.floor(index / (cities.length * words.length));
  return name + inTurn(endings, index) + (round ? `${round + 1}店` : '');
}

/**
 * The name passed in is an address and ends up in that field; the person's own name is a random
 * surname with a title.
 */
function person({ pick, between }: Random, name: string) {
  // Two fixed digits, one drawn, four zeros and four drawn make 11. Starting at 1000 keeps the
  // last part at four digits without padding.
  const mobile = `13${between(0, 9)}0000${between(1000, 9999)}`;
  return {
    name: pick(surnames) + pick(titles),
    tel: `0${between(20, 29)}-8000${between(1000, 9999)}`,
    mobile,
    address: name,
  };
}

function customer(index: number, company: Company, random: Random) {
  const { pick, between } = random;
  const name = nameOf(index, customerEndings);
  // Types whose name contains 国内批发 are left out. At least one other type must exist, as saleType
  // is read from the one picked.
  const leaf = company.table('crmCustomerType').rows.filter(type => !/国内批发/.test(type.name));
  const customerType = pick(leaf);
  const address = `${name.slice(0, 2)}市${pick(streets)}${between(1, 300)}号`;
  const code = company.table('crmCustomer').number('KH');
  // Decides several fields further down: "3" sets isGenStatement to "1" and statementDay to "5",
  // "4" fills singleMonday and singleSunday, and the other modes leave those days blank.
  const settlementMode = pick(['1', '2', '3', '3', '4']);
  return {
    code,
    name,
    pinyinAbbreviation: initials(name),
    customerType,
    customerClass: customerType.saleType,
    customerLevel: pick(['1', '2', '3']),
    cooperateState: pick(['0', '0', '0', '1', '2']),
    dealBy: pick(company.table('crmConsignee').rows.filter(({ moduleType }) => moduleType === '4')),
    crmContacter: { id: `contacter${code}`, ...person(random, address) },
    crmConsignee: { id: `consignee${code}`, ...person(random, address) },
    isCustomerCredit: '1',
    crmCustomerCredit: { amountTotal: String(between(2, 30) * 10_000), amountUsed: 0 },
    retreatDotLaw: pick(['1', '1', '2', '3']),
    salesArea: name.slice(0, 2),
    address,
    companyAddress: address,
    remarks: pick(['', '', '', '送货前请先电话联系', '只收整箱']),
    settlementMode,
    isGenRebate: '0',
    isGenStatement: settlementMode === '3' ? '1' : '0',
    genRebateDay: '',
    statementDay: settlementMode === '3' ? '5' : '',
    singleMonday: settlementMode === '4' ? '0' : '',
    singleSunday: settlementMode === '4' ? '1' : '',
    settleAccountsSingleExpire: '7',
    settleAccountsSinglePayment: '15',
    settleAccountsMonth: '1',
    settleAccountsMonthPayment: '10',
    cashDeliveryDay: '3',
    status: index % 7 ? '1' : '0',
    delFlag: '0',
  } satisfies Partly<Customer>;
}

function supplier(index: number, company: Company, { pick, between }: Random) {
  // Supplier 0 takes name index 5 and supplier 1 takes 8, so a supplier never has the name index
  // of the customer at the same position.
  const name = nameOf(index * 3 + 5, supplierEndings);
  const no = company.table('wmsSupplier').number('GYS');
  const contactName = pick(surnames) + pick(titles);
  const card: Partly<BankCard> = {
    bankName: pick(['工商银行', '建设银行', '农业银行']),
    bankAccount: `6222000000${between(100_000, 999_999)}`,
  };
  return {
    no,
    name,
    pinyinAbbreviation: initials(name),
    supplierType: pick(company.table('wmsSupplierType').rows),
    supplierLevel: pick(['1', '2', '3']),
    contactName,
    phone: `13${between(0, 9)}0000${between(1000, 9999)}`,
    purchaser: pick(company.table('crmConsignee').rows.filter(({ moduleType }) => moduleType === '8')).name,
    openAddress: `${name.slice(0, 2)}市${pick(streets)}${between(1, 300)}号`,
    purchaseMode: '1',
    outsideWarehouse: { id: '', name: '' },
    remarks: '',
    currency: '1',
    invoiceType: '2',
    taxRate: '13',
    settleAccountsMode: pick(['1', '3', '3', '4']),
    settleAccountsSinglePayment: '30',
    settleAccountsMonth: '1',
    settleAccountsMonthPayment: '25',
    settleAccountsAfterIntoDay: '7',
    fiBankCardList: [{ id: `${no}-1`, accountId: '1', ...card, payee: name, remarks: '', isDefault: '1' }],
    auditStatus: index % 6 ? '1' : '0',
    delFlag: '0',
  } satisfies Partly<Supplier>;
}

export function seedPartners(company: Company, random: Random, rows: number) {
  const { user, now } = atFirst(company);
  const created = { createBy: author(user), createDate: now };
  for (let index = 0; index < Math.max(64, rows); index++) {
    company.table('crmCustomer').add({ ...customer(index, company, random), ...created });
  }
  for (let index = 0; index < 27; index++) {
    // Builds a whole customer only to take four facts from it; no row goes into crmCustomer.
    // Indexes 200 to 226 lie beyond the minimum of 64 customers, so leads and customers share no
    // name index until rows passes 200.
    const { name, customerType, crmContacter } = customer(index + 200, company, random);
    const { name: contacterName, tel: contacterTel } = crmContacter;
    company.table('crmClue').add({ name, customerType, contacterName, contacterTel, ...created });
  }
  for (let index = 0; index < Math.max(36, rows); index++) {
    company.table('wmsSupplier').add({ ...supplier(index, company, random), ...created });
  }
}
