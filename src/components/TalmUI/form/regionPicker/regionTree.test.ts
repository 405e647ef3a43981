/*
 * Loads the region tree once and checks sizes, totals and the codes along four paths. Codes are
 * counted up in the order of the names, so a region inserted before others shifts the codes behind
 * it.
 */
import { expect, test } from 'vitest';
import { loadRegionTree, type RegionNode } from './regionTree';

/**
 * Per province in tree order: name, number of cities, number of districts. An empty name is
 * written as "", and a province without cities has no children, hence 0 0.
 */
const counts = `"" 1 1,北京 2 18,上海 2 19,天津 2 18,重庆 3 40,四川 21 199,贵州 9 91,云南 16 137,西藏 7 74,河南 17 176,
  湖北 14 114,湖南 14 135,广东 21 142,广西 14 123,陕西 10 117,甘肃 14 98,青海 8 44,宁夏 5 26,新疆 15 101,河北 11 183,
  山西 11 130,内蒙古 12 109,江苏 13 119,浙江 11 101,安徽 17 122,福建 9 94,江西 11 110,山东 17 157,辽宁 14 114,吉林 9 68,
  黑龙江 13 142,海南 3 25,台湾 0 0,香港 0 0,澳门 0 0,其他 6 211`;

test('the region tree holds every division under its code', async () => {
  const tree = await loadRegionTree();
  const below = (nodes: RegionNode[]) => nodes.flatMap(node => node.children ?? []);
  const sizes = tree.map(node => `${node.text || '""'} ${below([node]).length} ${below(below([node])).length}`);
  expect(sizes).toEqual(counts.split(/,\s*/));

  const [cities, districts] = [below(tree), below(below(tree))];
  const all = [...tree, ...cities, ...districts];
  expect(new Set(all.map(node => node.value)).size).toBe(3746);
  expect(cities.filter(node => !node.children)).toEqual([]);
  expect(districts.filter(node => node.text === '市辖区')).toHaveLength(279);
  expect(districts.filter(node => /^.\u3000.$/.test(node.text))).toHaveLength(127);
  expect(all.filter(node => node.text === '')).toHaveLength(3);
  expect(tree.at(-1)!.children!.map(node => node.children!.length)).toEqual([1, 47, 62, 45, 40, 16]);
  // No name stands twice under the same parent: a stored region names one place.
  for (const { children = [] } of all) expect(new Set(children.map(node => node.text)).size).toBe(children.length);

  // 北京 is second, so 200; the nameless province before it takes one city and one district, so its
  // own start at 10002 and 1000102.
  const rows = ['北京 市辖区 东城区', '广东 广州市 东山区', '天津 县 蓟\u3000县', '其他 亚洲 蒙古'].map(names => {
    const found: RegionNode[] = [];
    for (const name of names.split(' ')) found.push((found.at(-1)?.children ?? tree).find(n => n.text === name)!);
    return found.map(node => node.value).join(' ');
  });
  expect(rows).toEqual(['200 10002 1000102', '1300 10109 1001124', '400 10007 1000156', '3600 10348 1003249']);
});
