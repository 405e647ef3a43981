/*
 * Pins the hours at which the greeting changes, with the last second before seven as the night
 * case.
 */
import { expect, test } from 'vitest';
import { greetingAt } from './greeting';

test.each([
  ['06:59:59', '夜深了，早点休息'],
  ['07:00:00', 'Good morning'],
  ['12:00:00', 'Good afternoon'],
  ['18:00:00', 'Good evening'],
])('at %s the user is greeted with %s', (clock, greeting) => expect(greetingAt(clock)).toBe(greeting));
