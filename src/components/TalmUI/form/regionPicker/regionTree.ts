/** The regions to choose from: province, city, district. */
export interface RegionNode {
  text: string;
  value: string;
  children?: RegionNode[];
}

/** By province and city, the districts joined by blanks. */
type RegionNames = Record<string, Record<string, string>>;

export async function loadRegionTree(): Promise<RegionNode[]> {
  const { default: names } = await import('./regions.json');
  let cities = 10000;
  let districts = 1000100;
  return Object.entries<RegionNames[string]>(names).map(([province, below], i) => {
    const children = Object.entries(below).map(([city, texts]) => ({
      text: city,
      value: String(++cities),
      children: texts.split(' ').map(text => ({ text, value: String(++districts) })),
    }));
    return { text: province, value: String(100 * (i + 1)), ...(children.length && { children }) };
  });
}
