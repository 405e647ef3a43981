/*
 * Creates the people and workplaces that other seeds refer to: users, staff by role, workers,
 * machines and production steps. seedPeople fills crmConsignee before it calls seedWorkshops,
 * which looks up the workshops there. atFirst gives a context with the first user and a fixed
 * early time for stamping archive records, so it is of use only once a user has been added.
 */
import type { Context } from '../calls';
import type { Company } from '../company';
import type { Random } from '../random';
import { day } from '../values';

const users = [
  {
    loginName: 'demo',
    name: '陈志强',
    no: 'A0012',
    officeName: '销售部',
    sex: '男',
    roleNames: '销售经理',
    years: '6年',
  },
  {
    loginName: 'wangfang',
    name: '王芳',
    no: 'A0035',
    officeName: '仓储部',
    sex: '女',
    roleNames: '仓管员',
    years: '3年',
  },
];

/**
 * The keys are stored as moduleType, and other seeds select by them: "4" for a customer's dealBy,
 * "5" for warehouse keepers, "8" for purchasers. The names under "6" must include each workshop
 * that steps mentions.
 */
const byRole: Record<string, string> = {
  2: '刘建国,黄伟,郑海涛,谢东',
  3: '吴小军,何勇,罗斌',
  4:
    '陈志强,李晓梅,林佳怡,周明,蔡丽娜,许文杰,杨帆,赵雪,孙浩,马超,朱婷,胡敏,郭磊,高翔,梁静,宋佳,' +
    '唐宇,韩梅,冯刚,董洁,萧然,程亮,曹颖,袁媛',
  5: '王芳,张国华,邓丽,彭飞',
  6: '注塑车间,喷油车间,装配一车间,装配二车间,包装车间',
  8: '苏敏,叶青,卢伟',
};

const workers = '陈小兰,黄阿明,林秀芳,郑国强,吴丽珍,刘永福,许春花,谢志勇,周桂英,何建平';
const machines = '海天注塑机 1 号,海天注塑机 2 号,移印机 1 号,喷油线 A,装配线 1,装配线 2,热收缩机';

/** Steps of production: the workshop, what it is paid by, and the price of a piece of work. */
const steps: [name: string, workshop: string, workType: string, price: number][] = [
  ['注塑成型', '注塑车间', '机台工时', 1.2],
  ['喷油移印', '喷油车间', '人工工时', 0.8],
  ['整机装配', '装配一车间', '人工工时', 2.5],
  ['检验包装', '包装车间', '人工工时', 0.6],
];

function seedWorkshops(company: Company) {
  for (const name of workers.split(',').reverse()) company.table('hrEmployee').add({ name });
  for (const name of machines.split(',').reverse()) company.table('wmsEquipment').add({ name });
  // Steps get their index before they are reversed, so the last one is added first yet keeps GX04,
  // and 注塑成型 stays GX01.
  for (const [index, [name, workshop, workType, processingPrice]] of [...steps.entries()].reverse()) {
    const { id } = company.table('crmConsignee').rows.find(each => each.name === workshop)!;
    const facts = { no: `GX${String(index + 1).padStart(2, '0')}`, name, nature: '厂内', workType, processingPrice };
    company.table('pdmTechnology').add({ ...facts, workCenter: { id, name: workshop } });
  }
}

/** The day on which the archives are written, before the first document. */
export const atFirst = (company: Company): Context => ({
  company,
  user: company.table('sysUser').rows[0]!,
  origin: '',
  now: `${day(-800)} 09:00:00`,
});

export function seedPeople(company: Company, { between }: Random) {
  // years is no field of the user row itself; it goes into hrEmployee as serviceLength.
  for (const { years, ...user } of users) {
    company.table('sysUser').add({ ...user, photo: 'user.png', hrEmployee: { serviceLength: years } });
  }
  const people = company.table('crmConsignee');
  for (const [moduleType, names] of Object.entries(byRole)) {
    for (const name of names.split(',').reverse()) {
      const tel = `13${between(0, 9)}0000${between(1000, 9999)}`;
      people.add({ name, moduleType, tel, mobile: tel, remarks: '' });
    }
  }
  seedWorkshops(company);
}
