/** A small toy maker: its goods, partners, people and papers. */
import { Company } from '../company';
import { seedTemplates } from '../print';
import { random } from '../random';
import { seedCategories } from './categories';
import { seedDocuments } from './documents';
import { seedFinance } from './finance';
import { seedGoods } from './goods';
import { seedPartners } from './partners';
import { seedPeople } from './people';

/** The company at the start of its day; its long lists are filled up to `rows` records. */
export function sampleCompany(rows: number): Company {
  const company = new Company();
  seedCategories(company);
  seedPeople(company, random(1));
  seedPartners(company, random(2), rows);
  seedGoods(company, random(3), rows);
  seedFinance(company, random(4), rows);
  seedDocuments(company, random(5));
  seedTemplates(company);
  return company;
}
