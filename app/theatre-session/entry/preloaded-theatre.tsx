/*
 * Hands the host's untyped preload down the tree and turns it into typed channel data. The
 * provider keeps the raw payload together with the time of its arrival, and parsing happens where
 * the data is read. parsePreloadedTheatre needs an id and a login; its helpers then read gate,
 * tracking and format from the same channel and stream. Missing tracking or format details are
 * tolerated, while a missing gate field discards the gate.
 */
import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { asRecord, asText } from '#app/host';
import { clock, useKeyedState } from '#app/platform';
import type { StreamFormat } from '#app/player';
import type { PreloadedGate } from './preloaded-gate';

/**
 * The host's preload for the theatre: `{channel, chatHistory}`, shaped like the results of the theatre's and
 * the chat's own queries.
 */
const PreloadedTheatreContext = createContext<{ payload: unknown; receivedAt: number }>({
  payload: null,
  receivedAt: 0,
});

export function PreloadedTheatreProvider({
  preloadedTheatre: payload,
  children,
}: {
  preloadedTheatre: unknown;
  children?: ReactNode;
}) {
  // The payload is the key of the stored time, so the time belongs to a payload and not to a
  // render.
  const [receivedAt] = useKeyedState(payload, clock().now());
  // Without the memo, each render of the provider would create a new object and re-render the
  // consumers of the context.
  const value = useMemo(() => ({ payload, receivedAt }), [payload, receivedAt]);
  return <PreloadedTheatreContext value={value}>{children}</PreloadedTheatreContext>;
}

/**
 * Outside a provider this is null, which parsePreloadedTheatre turns into null as well.
 */
export const usePreloadedTheatre = (): unknown => useContext(PreloadedTheatreContext).payload;

/** When the theatre was given its preload, which gets old while the theatre stays open. */
export const usePreloadReceivedAt = (): number => useContext(PreloadedTheatreContext).receivedAt;

/**
 * Each field stands alone: one that is absent or of an unexpected type is left undefined without
 * affecting the others.
 */
export interface PreloadedTracking {
  streamId?: string;
  gameName?: string;
  gameId?: string;
  isPartner?: boolean;
  freeformTags?: readonly { name: string }[];
  costreamOrganizerChannelId?: string;
  costreamOrganizerBroadcastId?: string;
}

export interface PreloadedTheatre {
  id: string;
  login: string;
  displayName?: string;
  profileImageURL?: string;
  /** The preloaded gate; null unless every field that could gate playback is present. */
  gate: PreloadedGate | null;
  tracking: PreloadedTracking;
  /**
   * Null when the preload names no stream id, because a format is only meaningful for one
   * particular broadcast.
   */
  format: BroadcastFormat | null;
}

/** The video format of one broadcast. */
export type BroadcastFormat = StreamFormat & { id: string };

type Fields = Readonly<Record<string, unknown>>;

/**
 * Keeps "unknown" apart from "no": false stays false, while null, 1 or 'true' becomes undefined.
 */
const flag = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

const GATE_FIELDS = [
  'contentClassificationLabels',
  'contentClassificationLabelPolicyProperties',
  'contentPolicyProperties',
];

/** A field that is missing must not pass for "no gate". */
function gateOf(channel: Fields, stream: Fields): PreloadedGate | null {
  // Tests for the key, not the value. A field that is present as null is an answer, but an absent
  // one leaves the question open, so no gate is returned at all.
  if (!('adProperties' in channel) || GATE_FIELDS.some((field) => !(field in stream))) return null;
  // With `adProperties: { requiredAge: 18 }` the gate gets 18; with a value that isn't a number it
  // gets 0.
  const { requiredAge } = asRecord(channel.adProperties);
  return {
    contentClassificationLabels:
      stream.contentClassificationLabels as PreloadedGate['contentClassificationLabels'],
    contentClassificationLabelPolicyProperties:
      stream.contentClassificationLabelPolicyProperties as PreloadedGate['contentClassificationLabelPolicyProperties'],
    requiredAge: typeof requiredAge === 'number' ? requiredAge : 0,
    hasBrandedContent: asRecord(stream.contentPolicyProperties).hasBrandedContent === true,
    isEncrypted: flag(stream.isEncrypted),
  };
}

function trackingOf(channel: Fields, stream: Fields): PreloadedTracking {
  // asRecord is applied at each level, so that a missing level ends in an undefined field and not
  // in an exception.
  const game = asRecord(stream.game);
  const organizer = asRecord(asRecord(stream.costreamDetails).organizer);
  const { freeformTags } = stream;
  return {
    streamId: asText(stream.id),
    gameName: asText(game.name),
    gameId: asText(game.id),
    isPartner: flag(asRecord(channel.roles).isPartner),
    freeformTags: Array.isArray(freeformTags) ? freeformTags : undefined,
    costreamOrganizerChannelId: asText(organizer.id),
    costreamOrganizerBroadcastId: asText(asRecord(organizer.stream).id),
  };
}

/**
 * Only real numbers pass: 1080 is kept, '1080' becomes undefined.
 */
const size = (value: unknown) => (typeof value === 'number' ? value : undefined);

function formatOf(stream: Fields): BroadcastFormat | null {
  const id = asText(stream.id);
  if (!id) return null;
  return {
    id,
    width: size(stream.width),
    height: size(stream.height),
    isDualFormat: flag(stream.isDualFormat),
  };
}

export function parsePreloadedTheatre(payload: unknown): PreloadedTheatre | null {
  const channel = asRecord(asRecord(payload).channel);
  const [id, login] = [asText(channel.id), asText(channel.login)];
  // Without an id or a login the payload can't be matched to a channel, so nothing else in it is
  // used.
  if (!id || !login) return null;
  const stream = asRecord(channel.stream);
  return {
    id,
    login,
    displayName: asText(channel.displayName),
    profileImageURL: asText(channel.profileImageURL),
    gate: gateOf(channel, stream),
    tracking: trackingOf(channel, stream),
    format: formatOf(stream),
  };
}

/** The host's preloaded channel, if it matches this login. */
export function usePreloadedChannel(channelLogin: string): PreloadedTheatre | null {
  const payload = usePreloadedTheatre();
  // The memo keeps the parsed object the same between renders until the payload or the login
  // changes. A payload that doesn't parse gives undefined on the left side of the comparison,
  // which equals no login.
  return useMemo(() => {
    const theatre = parsePreloadedTheatre(payload);
    return theatre?.login.toLowerCase() === channelLogin.toLowerCase() ? theatre : null;
  }, [payload, channelLogin]);
}

/**
 * An empty history object still counts as a history, whereas a missing, null or text value gives
 * null.
 */
export function parsePreloadedChatHistory(payload: unknown): Fields | null {
  const history = asRecord(payload).chatHistory;
  return typeof history === 'object' && history !== null ? asRecord(history) : null;
}
