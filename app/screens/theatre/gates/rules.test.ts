// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest';
import { getValidDay, getYearOptions, isRequiredAge } from './age-gate';
import { chooseActiveGate } from './content-gates';
import {
  deriveContentGate,
  type GateChannel,
  getRestrictedContentLabelIDs,
  overlayCleanGateFields,
  resolveTheatreGateSource,
} from './source';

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

const FREE = {
  isAccountRestricted: false,
  accountRestrictedReasonCode: null,
  contentGate: null,
  adIsPlaying: false,
  gateAcknowledged: false,
  isAcknowledged: false,
  isPending: false,
};

it.each<[Partial<Parameters<typeof chooseActiveGate>[0]>, string | null]>([
  [{}, null],
  [{ contentGate: 'mature' }, 'mature'],
  [{ contentGate: 'mature', adIsPlaying: true }, null],
  [{ contentGate: 'mature', isPending: true }, null],
  [{ contentGate: 'mature', isAcknowledged: true }, null],
  [{ contentGate: 'guardianLimited', gateAcknowledged: true, isAcknowledged: true }, 'guardianLimited'],
  [{ contentGate: 'userLimited', isAcknowledged: true }, 'userLimited'],
  [{ contentGate: 'userLimited', gateAcknowledged: true }, null],
  [{ contentGate: 'ageVerification', adIsPlaying: true }, 'ageVerification'],
  [{ contentGate: 'guardianLimited', isAccountRestricted: true }, 'restricted'],
  [{ isAccountRestricted: true, accountRestrictedReasonCode: 'CHANNEL_RESTRICTED_BANNED_USER' }, 'banned'],
])('chooseActiveGate chooses the gate for %j', (facts, gate) => {
  expect(chooseActiveGate({ ...FREE, ...facts })).toBe(gate);
});

const CHANNEL: GateChannel = {
  id: '7',
  adProperties: { requiredAge: 18 },
  stream: {
    isEncrypted: false,
    contentClassificationLabels: LABELS,
    contentClassificationLabelPolicyProperties: MATURE,
    contentPolicyProperties: { hasBrandedContent: true },
  },
};

it('overlayCleanGateFields repairs failed gate fields, and says when it cannot', () => {
  const broken: GateChannel = {
    ...CHANNEL,
    stream: { ...(CHANNEL.stream as object), contentClassificationLabelPolicyProperties: null } as never,
  };
  const policyFailed = (path: readonly string[]) =>
    path.at(-1) === 'contentClassificationLabelPolicyProperties';
  const repair = (clean: GateChannel | null, channel = broken) =>
    overlayCleanGateFields(channel, clean, true, policyFailed);
  expect(repair(CHANNEL)).toEqual({ channel: CHANNEL, unfilled: false });
  expect(repair(null)).toEqual({ channel: broken, unfilled: true });
  expect(repair({ ...CHANNEL, id: '8' }).unfilled).toBe(true);
  expect(repair({ ...CHANNEL, stream: null }).unfilled).toBe(true);
  expect(repair({ ...CHANNEL, stream: null }, { ...CHANNEL, stream: null }).unfilled).toBe(false);
});

it('resolveTheatreGateSource reports no gate before its data has loaded', () => {
  const answered = { queryResolved: true, gateFieldsErrored: false, channel: CHANNEL };
  const preloadedGate = { requiredAge: 21, hasBrandedContent: false };
  const resolve = (facts: object) => resolveTheatreGateSource({ ...answered, ...facts });
  expect(resolve({})).toMatchObject({ resolved: true, isLive: true, requiredAge: 18, policy: MATURE });
  expect(resolve({ streamEnded: true })).toMatchObject({ resolved: true, isLive: false, requiredAge: 0 });
  expect(resolve({ queryResolved: false })).toMatchObject({ resolved: false, isLive: false });
  expect(resolve({ gateFieldsErrored: true })).toMatchObject({ resolved: false, isLive: false });
  expect(resolve({ queryResolved: false, preloadedGate })).toMatchObject({ resolved: true, requiredAge: 21 });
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
