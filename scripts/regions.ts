/** npm run regions: the names of the region picker, from the national list of administrative divisions. */
import divisions from 'gb2260/lib/200409.json';
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { abroad } from './regions/abroad';
import { root } from './steps.mjs';

/** In the order in which the picker shows them. */
const provinces =
  '北京 上海 天津 重庆 四川 贵州 云南 西藏 河南 湖北 湖南 广东 广西 陕西 甘肃 青海 宁夏 新疆 河北 山西 内蒙古 江苏 浙江 安徽 福建 江西 山东 辽宁 吉林 黑龙江 海南 台湾 香港 澳门';

const entries = Object.entries<string>(divisions);

/** The divisions right below the one of a code: those with a further pair of digits. */
const below = (prefix: string) => {
  const rest = '00'.repeat(2 - prefix.length / 2);
  return entries.filter(([code]) => code.startsWith(prefix) && code.endsWith(rest) && !code.endsWith(`00${rest}`));
};

/** Two characters are spread to the width of three. */
const spread = (name: string) => (name.length === 2 ? [...name].join('\u3000') : name);

function citiesOf(province: string) {
  const [code] = below('').find(([, name]) => name.startsWith(province))!;
  const cities = below(code.slice(0, 2)).map(([city, name]) => {
    const counties = below(city.slice(0, 4)).map(([, county]) => spread(county));
    // A city without counties stands for itself.
    return [name, counties.join(' ') || name];
  });
  return Object.fromEntries(cities);
}

const names = {
  '': { '': '' },
  ...Object.fromEntries(provinces.split(' ').map(name => [name, citiesOf(name)])),
  其他: abroad,
};

const file = join(root, 'src/components/TalmUI/form/regionPicker/regions.json');
writeFileSync(file, `${JSON.stringify(names, null, 2)}\n`);
