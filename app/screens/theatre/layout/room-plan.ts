import { type Attention, outranks } from '#app/components';
import { clamp } from '#app/platform';

/** What takes height on an upright stage before anything else does, in points. */
export interface TakenRoom {
  /** The video, or the part of a full-screen one that nothing may cover. */
  player: number;
  /** Ads and notices under the video. */
  ads: number;
  /** The channel's card, while it is collapsed. */
  metadata: number;
  /** The channel's card when the viewer has expanded it, also while there is no room for that. */
  details: number;
  /** The transcript's least height. */
  chat: number;
  /** What a room's mode or a lost connection puts above the composer. */
  banner: number;
  composer: number;
  callout: number;
  /** The same callout, also while it waits for room. */
  dueCallout: number;
  /** The card that tells a viewer who gave them a subscription. */
  giftThanks: number;
  /** The highlight that the viewer has expanded, at its full height. */
  opened: number;
  /** The current highlight's card, once it has been measured. */
  card: number;
  /** What the current highlight gets before anything else if it runs out: a raid its card, the others a line. */
  runsOut: number;
  /** The lines of the other highlights that run out. */
  lines: number;
  /** The offer below a display ad. */
  offer: number;
}

/** An empty stage. */
export const NOTHING_TAKEN: TakenRoom = {
  player: 0,
  ads: 0,
  metadata: 0,
  details: 0,
  chat: 0,
  banner: 0,
  composer: 0,
  callout: 0,
  dueCallout: 0,
  giftThanks: 0,
  opened: 0,
  card: 0,
  runsOut: 0,
  lines: 0,
  offer: 0,
};

export interface RoomPlan {
  hasMetadata: boolean;
  /** Whether the channel's card may stay expanded. Otherwise it folds, so that what runs out keeps its lines. */
  hasDetails: boolean;
  /** Whether a callout fits beside what else the viewer has on screen. Otherwise it waits. */
  hasCallout: boolean;
  /** The current highlight: its card, one line, or nothing until there is room again. */
  highlight: 'card' | 'line' | 'none';
  /** Whether there is room for the offer below a display ad, or for a hint's picture. */
  hasExtras: boolean;
}

/** The usual heights at normal text size. */
const CALLOUT = 96;
const CARD = 72;
const LINE = 36;
const OFFER = 48;

/** The share of a callout's height that it needs at least. The rest of it scrolls. */
const READABLE_CALLOUT = 0.75;

const TEXT_LINE = 20;
const LINE_PADDING = 7;
const HEIGHT_PER_LINE = 170;

/**
 * The height that chat keeps whatever else shows: five lines on a usual phone, three on the smallest, and fewer of large
 * text.
 */
export const leastChatHeight = (stageHeight: number, textScale: number): number =>
  clamp(Math.round(stageHeight / HEIGHT_PER_LINE / textScale), 2, 5) * (TEXT_LINE * textScale + LINE_PADDING);

/**
 * Decides what shows between an upright video and the composer. Chat keeps its lines. The rest gets room in the order
 * of `outranks`: what the viewer has opened, what runs out, a callout, other highlights, offers. The channel's metadata
 * comes after the callout.
 */
export function planRoom(height: number, taken: TakenRoom, textScale: number): RoomPlan {
  const { metadata, giftThanks, lines } = taken;
  const runsOut = taken.runsOut + lines;
  const details = Math.max(0, taken.details - metadata);
  const all = height - taken.player - taken.ads - taken.chat - taken.banner - taken.composer;
  const needs: [Attention, number][] = [
    ['opened', taken.opened],
    ['runsOut', runsOut],
    ['personal', (taken.callout + giftThanks) * READABLE_CALLOUT],
  ];
  /** What is left for a kind once all that outranks it has what it needs. */
  const leftFor = (kind: Attention) =>
    needs.reduce((left, [other, need]) => (outranks(other, kind) ? left - need : left), all);

  // Beside something that runs out, a callout shows only if it pushes nothing away.
  const leftByEvents = leftFor('personal') - (runsOut > 0 ? details : 0);
  const leftForCallout = leftByEvents - giftThanks - (runsOut > 0 && leftByEvents >= metadata ? metadata : 0);
  const usualCallout = CALLOUT * textScale;
  const leastCallout =
    runsOut > 0 ? Math.max(usualCallout, taken.dueCallout) : usualCallout * READABLE_CALLOUT;
  const leftForMetadata = leftFor('notice');
  const hasMetadata = leftForMetadata === all || leftForMetadata >= metadata;
  const leftForHighlight =
    all - taken.callout - giftThanks - taken.offer - (hasMetadata ? metadata : 0) - taken.opened - lines;
  const line = LINE * textScale;
  const highlight = Math.max(
    // Expanded details leave it a line.
    leftForHighlight - details,
    Math.min(leftForHighlight, line),
    taken.opened,
    details > 0 ? Math.min(taken.runsOut, line) : taken.runsOut,
  );
  return {
    hasMetadata,
    hasDetails: runsOut === 0 || all - metadata - details >= Math.min(taken.runsOut, line) + lines,
    // Never goes by the room that the callout takes: a hidden one takes none, and would return at once.
    hasCallout: leftForCallout === all || leftForCallout >= leastCallout,
    highlight: highlight >= (taken.card || CARD * textScale) ? 'card' : highlight >= line ? 'line' : 'none',
    // They leave room for a callout and a card that may come. Otherwise what is below would move with each of them.
    hasExtras: all - metadata - taken.opened >= (CALLOUT + CARD + OFFER) * textScale,
  };
}
