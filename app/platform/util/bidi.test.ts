import { expect, it } from 'vitest';
import { isolateValues, withoutBidiMarks } from './bidi';

it.each([
  ['ltr', '{name} is offline', { name: 'Orla' }, 'Orla'],
  ['ltr', '{name} is offline', { name: 'مابل' }, '\u2068مابل\u2069'],
  ['ltr', '{name} is offline', { name: '' }, ''],
  ['rtl', '{name} غير متصل', { name: 'Orla' }, '\u2068Orla\u2069'],
  ['rtl', '{name, select, day {اليوم} other {الأسبوع}}', { name: 'day' }, 'day'],
  ['rtl', '{name, plural, other {# عضو}}', { name: 3 }, 3],
] as const)('isolateValues in a text that runs %s: %s with %j', (direction, message, values, name) => {
  const isolated = isolateValues<string | number>(message, values, direction);
  expect(isolated).toEqual({ name });
  expect(withoutBidiMarks(String(isolated?.name))).toBe(String(values.name));
});
