/** Draws an icon of the set as SVG or as pixels. */
import { Resvg } from '@resvg/resvg-js';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

export interface Picture {
  /** Name in the icon set; "filled/" in front takes the solid form. */
  icon: string;
  color: string;
  width?: number;
  height?: number;
  /** The icon's size as a share of the picture's shorter side. */
  scale?: number;
  stroke?: number;
  /** Colour of the ground; without it the picture is transparent. */
  back?: string;
  /** Further icons in the same SVG; an address that ends in "#" and a name shows that one. */
  byName?: Record<string, string>;
  /** Roundness of the ground: 0 is square, 0.5 a circle. */
  round?: number;
}

const { resolve } = createRequire(import.meta.url);

/** The shapes of an icon, made for a frame of 24 by 24. */
function shapes(icon: string) {
  const file = resolve(`@tabler/icons/${icon.includes('/') ? icon : `outline/${icon}`}.svg`);
  return (readFileSync(file, 'utf8').match(/<path[^>]*>/g) ?? [])
    .filter(path => !path.includes('M0 0h24v24H0z'))
    .join('');
}

function choice(icon: string, byName: Record<string, string>) {
  const named = Object.entries(byName).map(([name, other]) => `<g id="${name}">${shapes(other)}</g>`);
  const style = '<style>[id]:not(:target),:target~.else{display:none}</style>';
  return `${style}${named.join('')}<g class="else">${shapes(icon)}</g>`;
}

export function svg({
  icon,
  color,
  width = 96,
  height = width,
  scale = 1,
  stroke = 1.75,
  back,
  round = 0,
  byName,
}: Picture) {
  const side = Math.min(width, height);
  const unit = (side * scale) / 24;
  const place = `translate(${(width - 24 * unit) / 2} ${(height - 24 * unit) / 2}) scale(${unit})`;
  const paint = icon.startsWith('filled/')
    ? `fill="${color}"`
    : `fill="none" stroke="${color}" stroke-width="${stroke}" stroke-linecap="round" stroke-linejoin="round"`;
  const ground = back ? `<rect width="${width}" height="${height}" rx="${round * side}" fill="${back}"/>` : '';
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${ground}<g transform="${place}" ${paint}>${byName ? choice(icon, byName) : shapes(icon)}</g></svg>`;
}

export const png = (picture: Picture) => new Resvg(svg(picture)).render().asPng();
