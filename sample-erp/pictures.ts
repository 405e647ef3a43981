/** `tsx sample-erp/pictures.ts` draws the pictures that the sample company's records show. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { png, type Picture } from '../scripts/pictures/draw';

type Colors = [icon: string, back: string];

/**
 * Size, scale and stroke are the same for all pictures, so that they look alike side by side; an
 * entry chooses only its icon and colours.
 */
const drawn = (icon: string, [color, back]: Colors): Picture => ({
  icon,
  color,
  back,
  width: 360,
  scale: 0.62,
  stroke: 1.25,
});
const blue: Colors = ['#1d5fbf', '#e3eefc'];
const red: Colors = ['#c2410c', '#fdeee4'];
const green: Colors = ['#1a7f4b', '#e2f5ea'];
const violet: Colors = ['#6d3fc0', '#efe9fb'];
const grey: Colors = ['#4b5b6c', '#edf1f5'];

/**
 * Each key is a path below static/images without its ending. The goods are keyed by icon name, so
 * "robot" is written to goods/robot.png.
 */
const pictures: Record<string, Picture> = {
  'app/pic_null': drawn('photo', ['#a9b4c2', '#f2f5f8']),
  'app/user': drawn('user', blue),
  ...Object.fromEntries(
    Object.entries({
      'car-suv': red,
      helicopter: blue,
      robot: violet,
      train: green,
      'horse-toy': red,
      rocket: violet,
      bulldozer: green,
      firetruck: red,
      drone: blue,
      puzzle: green,
      lego: red,
      dog: violet,
      piano: blue,
      sailboat: blue,
      ufo: violet,
      'steering-wheel': grey,
      settings: grey,
      cpu: green,
      grain: grey,
      droplet: red,
      package: grey,
      bolt: grey,
      engine: grey,
    }).map(([icon, colors]) => [`goods/${icon}`, drawn(icon, colors)]),
  ),
};

for (const [name, picture] of Object.entries(pictures)) {
  // Resolved against this module, so the folder from which the script is started doesn't matter.
  const file = new URL(`static/images/${name}.png`, import.meta.url);
  // With `recursive`, missing parent folders are made and an existing one is no error, so the
  // script can be run again; it then overwrites the pictures.
  mkdirSync(new URL('.', file), { recursive: true });
  writeFileSync(file, png(picture));
}
