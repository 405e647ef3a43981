/*
 * Fills a company with delivery areas, car models and two cars for each model. The models come
 * from a fixed table of sizes, and every car copies load and weight from its model. Drivers and
 * car categories are looked up, not made, so both must be in the company before `seedCars` runs.
 * Records go straight into the tables, and for that reason the derived fields are worked out here.
 */
import type { Partly } from '@/records/fields';
import type { Car, CarModel } from '@/records/logistics';
import type { Company } from '../company';
import type { Random } from '../random';
import { author, day } from '../values';
import { atFirst } from './people';

/** Sizes in metres, the load in cubic metres and tonnes, and the car's own weight. */
type Sizes = [length: number, width: number, height: number, volume: number, load: number, weight: number];
/**
 * The order of the numbers is that of `Sizes`, and `seedCars` unpacks them by position.
 */
const models: [name: string, ...Sizes][] = [
  ['4.2 米厢式货车', 4.2, 1.9, 1.9, 15, 1.8, 2.7],
  ['6.8 米厢式货车', 6.8, 2.4, 2.5, 40, 10, 6.2],
  ['9.6 米厢式货车', 9.6, 2.4, 2.6, 60, 18, 8.5],
  ['金杯面包车', 2.7, 1.5, 1.3, 5, 1, 1.6],
];
const areas = '澄海区内,汕头市区,潮州揭阳,珠三角,厦门漳州,华东专线';

export function seedCars(company: Company, { pick }: Random) {
  const { user, now } = atFirst(company);
  const created = { createBy: author(user), createDate: now };
  // People of other kinds share this table; `moduleType` "2" marks the drivers.
  const drivers = company.table('crmConsignee').rows.filter(({ moduleType }) => moduleType === '2');
  const categories = company.table('tmsCarCategory').rows;
  // A table puts each new row in front, so adding from the back leaves the areas in the order
  // written above.
  for (const name of areas.split(',').reverse()) company.table('tmsAddressCategory').add({ name });
  for (const [index, [name, ...sizes]] of models.entries()) {
    const [modelLength, modelWidth, modelHeight, modelLoadVolume, modelLoadWeight, carWeight] = sizes;
    // Keeps the stored row, with its new id, because both cars below refer to it.
    const tmsCarModel = company.table('tmsCarModel').add({
      no: `CX${index + 1}`,
      name,
      modelLength,
      modelWidth,
      modelHeight,
      modelLoadVolume,
      modelLoadWeight,
      carWeight,
      remarks: '',
      ...created,
    } satisfies Partly<CarModel>);
    // The index keeps plates apart: the first model gets 粤D·281A0 and 粤D·536C0, whose last two
    // characters, A0 and C0, end the cars' names.
    for (const plate of [`粤D·${index + 2}81A${index}`, `粤D·${index + 5}36C${index}`]) {
      // Tonnes to kilograms, as when a car is saved: 1.8 gives 1800.
      const loadWeightMax = modelLoadWeight * 1000;
      // The offsets are 60, 100, 140 and 180 days from model to model; one date serves both
      // insurances, the licence and the inspection.
      const ends = day(60 + index * 40);
      // The category is found by the end of the model's name: 4.2 米厢式货车 falls under 厢式货车. A model
      // whose name ends otherwise would be left without one.
      company.table('tmsCar').add({
        no: plate,
        name: `${name} ${plate.slice(-2)}`,
        tmsCarModel,
        carCategory: categories.find(category => name.endsWith(category.name)),
        brand: '东风',
        driver: pick(drivers),
        isAble: pick(['0', '0', '0', '1', '3']),
        carWeight,
        loadCubicMax: modelLoadVolume,
        loadWeightMax,
        loadCubicMaxShow: String(modelLoadVolume),
        loadWeightMaxShow: String(loadWeightMax),
        commercialInsuranceEndDate: ends,
        compulsoryInsuranceEndDate: ends,
        drivingLicenseEndDate: ends,
        annualInspectionEndDate: ends,
        insuranceStatus: '已投保',
        annualInspectionStatus: '已年检',
        factoryBrandNo: '',
        factoryNo: '',
        engineNo: `E${index}88213`,
        vehicleIdentificationNo: `LGH${index}X01`,
        price: '126000',
        bugDate: day(-900),
        seat: '3',
        remarks: '',
        carImg: '',
        ...created,
      } satisfies Partly<Car>);
    }
  }
}
