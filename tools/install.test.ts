import { expect, it } from 'vitest';
import { isSupported } from './install.mjs';

const RANGE = '^20.19.4 || ^22.13.0 || >=25.0.0';

it.each([
  ['v20.19.3', false],
  ['v20.19.4', true],
  ['v20.20.0', true],
  ['v21.7.0', false],
  ['v22.12.9', false],
  ['v22.13.0', true],
  ['v24.9.0', false],
  ['v25.0.0', true],
  ['v27.1.0', true],
])('Node %s is supported: %s', (version, supported) => expect(isSupported(version, RANGE)).toBe(supported));
