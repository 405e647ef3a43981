/*
 * Takes cars through openCar and back through carRecord, and checks the weights that takeModel
 * writes between the two. Everything runs on plain objects, without a mounted form. The fields are
 * looked up once and read again after each change, which works because takeModel writes into the
 * same field objects.
 */
import { expect, test } from 'vitest';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { getDays } from '@/utils/dates';
import { carRecord, openCar, takeModel } from './car';

test('a stored car is saved with the days, the links and the pictures that it has', () => {
  const stored = {
    id: '7',
    no: '粤D·281A0',
    driver: undefined,
    bugDate: '2025-03-01 00:00:00',
    carImg: 'a/1.png;a/2.png',
  };
  const record = carRecord(openCar(stored));
  expect(record).toMatchObject({ id: '7', driver: { id: '' }, bugDate: '2025-03-01', drivingLicenseEndDate: '' });
  expect(record).toMatchObject({ carImg: 'a/1.png;a/2.png' });
  // Weights are shown as text fields, and carRecord leaves those out.
  expect(record).not.toHaveProperty('loadWeightMax');
  expect(carRecord(openCar({}))).toMatchObject({ id: '', drivingLicenseEndDate: getDays(0).endTime, carImg: '' });
});

test('a model in tonnes makes cars in kilograms; without a model nothing is said', () => {
  const car = openCar({});
  const { carWeight, loadWeightMax } = fieldsByName(car.head);
  takeModel(car, { id: 'm', carWeight: 3, modelLoadVolume: 15, modelLoadWeight: 5 });
  expect([carWeight.value, loadWeightMax.value]).toEqual([3000, 5000]);
  takeModel(car, null);
  expect(loadWeightMax.value).toBe('');
});
