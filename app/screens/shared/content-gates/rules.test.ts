// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest';
import { getValidDay, getYearOptions, isRequiredAge } from './age-gate';
import { deriveContentGate, getRestrictedContentLabelIDs } from './policy';

const policyOf = (contentGate: string | null, signPost: string | null, posted: string[] | null = null) => ({
  contentGateProperties: { contentGate },
  signPostProperties: { signPost, contentClassificationLabels: posted },
});
const MATURE = policyOf(null, 'SIGN_POST_TYPE_MATURE', ['ViolentGraphic']);
const LABELS = [
  { id: 'MatureGame', localizedName: 'Mature-rated game' },
  { id: 'ViolentGraphic', localizedName: null },
];

it.each([
  [null, null],
  [policyOf(null, null), null],
  [policyOf('CONTENT_GATE_TYPE_NONE', 'SIGN_POST_TYPE_NONE'), null],
  [MATURE, 'mature'],
  [policyOf('CONTENT_GATE_TYPE_OF_TOMORROW', 'SIGN_POST_TYPE_MATURE'), 'mature'],
  [policyOf('CONTENT_GATE_TYPE_USER_LIMITED', 'SIGN_POST_TYPE_MATURE'), 'userLimited'],
  [policyOf('CONTENT_GATE_TYPE_REGION', null), 'age'],
  [policyOf('CONTENT_GATE_TYPE_AGE_VERIFICATION_AND_REGION', null), 'ageVerification'],
])('deriveContentGate reads the gate of policy %#', (policy, gate) => {
  expect(deriveContentGate(policy)).toBe(gate);
});

it('getRestrictedContentLabelIDs returns the posted labels, else all of them', () => {
  const idsFor = (...policy: Parameters<typeof policyOf>) =>
    getRestrictedContentLabelIDs(LABELS, policyOf(...policy));
  expect(idsFor(null, 'SIGN_POST_TYPE_MATURE', ['ViolentGraphic'])).toEqual(['ViolentGraphic']);
  expect(idsFor(null, 'SIGN_POST_TYPE_MATURE')).toEqual(['MatureGame', 'ViolentGraphic']);
  expect(idsFor(null, 'SIGN_POST_NOT_REQUIRED', ['ViolentGraphic'])).toHaveLength(2);
  expect(getRestrictedContentLabelIDs(null, MATURE)).toBeNull();
});

beforeEach(() => void vi.useFakeTimers({ now: new Date(2030, 5, 15, 23, 30) }));

it('isRequiredAge counts years by the calendar', () => {
  expect(isRequiredAge(new Date(2012, 5, 15), 18)).toBe(true);
  expect(isRequiredAge(new Date(2012, 5, 16), 18)).toBe(false);
  vi.setSystemTime(new Date(2032, 1, 29));
  expect(isRequiredAge(new Date(2014, 2, 1), 18)).toBe(true);
  expect(isRequiredAge(new Date(2014, 2, 2), 18)).toBe(false);
});

it('getYearOptions offers a hundred years, and getValidDay only days that exist', () => {
  const years = getYearOptions();
  expect([years.length, years[0], years.at(-1)]).toEqual([100, 2016, 1917]);
  expect(getValidDay({ previousDay: 31, newMonth: 3, newYear: 2000 })).toBe(1);
  expect(getValidDay({ previousDay: 29, newMonth: 1, newYear: 2000 })).toBe(29);
  expect(getValidDay({ previousDay: 29, newMonth: 1, newYear: 2001 })).toBe(1);
});
