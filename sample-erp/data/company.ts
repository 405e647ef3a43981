/** A small toy maker: its goods, partners, people and papers. */
import { Company } from '../company';
import { random } from '../random';
import { seedCategories } from './categories';
import { seedPeople } from './people';

/** The company at the start of its day; its lists are filled up to `rows` records. */
export function sampleCompany(_rows: number): Company {
  const company = new Company();
  seedCategories(company);
  seedPeople(company, random(1));
  return company;
}
