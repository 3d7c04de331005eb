import { type ContentLabels, type ContentPolicy, deriveContentGate } from '#app/screens/shared/content-gates';
import type { TheatreChannel, TheatreStream } from '#app/theatre-session';
import type { PreloadedGate } from '#app/theatre-session/entry';
import type { GateKind } from '../contracts';

/** The channel fields needed to decide whether the video may play. */
export const THEATRE_GATE_PATHS = [
  ['channel', 'adProperties'],
  ['channel', 'stream', 'isEncrypted'],
  ['channel', 'stream', 'contentClassificationLabels'],
  ['channel', 'stream', 'contentClassificationLabelPolicyProperties'],
  ['channel', 'stream', 'contentPolicyProperties'],
] as const;

const STREAM_FIELDS = [
  'isEncrypted',
  'contentClassificationLabels',
  'contentClassificationLabelPolicyProperties',
  'contentPolicyProperties',
] as const;

type GateStream = Pick<TheatreStream, (typeof STREAM_FIELDS)[number]>;
/** As much of a channel as its gates need. */
export type GateChannel = Pick<TheatreChannel, 'id' | 'adProperties'> & { stream?: GateStream | null };

/**
 * Fills a response's failed gate fields from a record that has them. `unfilled` means that some are still
 * missing, which must not be read as "no gate".
 */
export function overlayCleanGateFields<Channel extends GateChannel>(
  channel: Channel | null | undefined,
  clean: GateChannel | null | undefined,
  gateFieldsErrored: boolean,
  hasErrored: (path: readonly string[]) => boolean,
): { channel: Channel | null | undefined; unfilled: boolean } {
  if (!gateFieldsErrored) return { channel, unfilled: false };
  if (!channel || !clean || channel.id !== clean.id) return { channel, unfilled: true };
  const repaired = { ...channel };
  if (hasErrored(['channel', 'adProperties'])) repaired.adProperties = clean.adProperties;
  const errored = channel.stream
    ? STREAM_FIELDS.filter((field) => hasErrored(['channel', 'stream', field]))
    : [];
  const source = clean.stream;
  if (errored.length === 0) return { channel: repaired, unfilled: false };
  if (!source) return { channel: repaired, unfilled: true };
  const fields = Object.fromEntries(errored.map((field) => [field, source[field]]));
  return { channel: { ...repaired, stream: { ...channel.stream, ...fields } }, unfilled: false };
}

export interface GateSource {
  /** True once it is known whether a gate applies. Nothing plays before. */
  resolved: boolean;
  usingPreload: boolean;
  isLive: boolean;
  labels: ContentLabels;
  policy: ContentPolicy;
  /** The required age in years; 0 asks for none. */
  requiredAge: number;
  hasBrandedContent: boolean;
  isEncrypted: boolean | null;
}

export interface GateSourceFacts {
  queryResolved: boolean;
  gateFieldsErrored: boolean;
  preloadedGate?: PreloadedGate | null;
  streamEnded?: boolean | null;
  channel: GateChannel | null | undefined;
}

const UNRESOLVED: GateSource = {
  resolved: false,
  usingPreload: false,
  isLive: false,
  labels: null,
  policy: null,
  requiredAge: 0,
  hasBrandedContent: false,
  isEncrypted: null,
};

export function resolveTheatreGateSource(facts: GateSourceFacts): GateSource {
  const { queryResolved, gateFieldsErrored, preloadedGate, streamEnded, channel } = facts;
  if (!queryResolved || gateFieldsErrored) {
    if (!preloadedGate) return UNRESOLVED;
    const isLive = streamEnded !== true;
    return {
      resolved: true,
      usingPreload: true,
      isLive,
      labels: preloadedGate.contentClassificationLabels ?? null,
      policy: preloadedGate.contentClassificationLabelPolicyProperties ?? null,
      requiredAge: isLive ? preloadedGate.requiredAge : 0,
      hasBrandedContent: preloadedGate.hasBrandedContent,
      isEncrypted: preloadedGate.isEncrypted ?? null,
    };
  }
  const stream = channel?.stream;
  const isLive = Boolean(stream) && streamEnded !== true;
  return {
    resolved: true,
    usingPreload: false,
    isLive,
    labels: stream?.contentClassificationLabels ?? null,
    policy: stream?.contentClassificationLabelPolicyProperties ?? null,
    requiredAge: (isLive && channel?.adProperties?.requiredAge) || 0,
    hasBrandedContent: stream?.contentPolicyProperties?.hasBrandedContent ?? false,
    isEncrypted: stream?.isEncrypted ?? false,
  };
}

/**
 * Whether a stream plays for any viewer. Labels come with gates that depend on who watches: age, guardians, settings.
 */
export const isOpenToEverybody = ({ labels, policy }: Pick<GateSource, 'labels' | 'policy'>): boolean =>
  !labels?.length && deriveContentGate(policy) === null;

export type GateDisplayType = 'login_gate' | 'block' | 'age_verification_gate' | 'signpost';

const DISPLAY_TYPES: ReadonlyMap<unknown, GateDisplayType> = new Map([
  ['login', 'login_gate'],
  ['age', 'block'],
  ['guardianLimited', 'block'],
  ['userLimited', 'block'],
  ['ageVerification', 'age_verification_gate'],
  ['mature', 'signpost'],
  ['banned', 'signpost'],
  ['restricted', 'signpost'],
  ['premium', 'signpost'],
]);

/** What analytics call a gate. Two kinds belong to other screens than the live theatre. */
export const gateDisplayType = (
  gate: GateKind | 'login' | 'premium' | null | undefined,
): GateDisplayType | null => DISPLAY_TYPES.get(gate) ?? null;
