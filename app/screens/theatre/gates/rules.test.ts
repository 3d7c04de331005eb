import { expect, it } from 'vitest';
import { chooseActiveGate } from './content-gates';
import { type GateChannel, overlayCleanGateFields, resolveTheatreGateSource } from './source';

const LABELS = [{ id: 'ViolentGraphic', localizedName: null }];
const MATURE = {
  contentGateProperties: { contentGate: null },
  signPostProperties: { signPost: 'SIGN_POST_TYPE_MATURE', contentClassificationLabels: ['ViolentGraphic'] },
};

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
