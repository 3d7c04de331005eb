import { clamp } from '#app/platform';

interface Strip {
  /** The share of its height that it needs at least. The rest of it scrolls. */
  least?: number;
  /** Whether it shows only if it fits, or if nothing from `opened` on has taken room before it. */
  makesWay?: true;
  /** Whether the text field gets only what it leaves. What else could is planned by name, or hidden while the viewer types. */
  staysWhileTyping?: true;
}

/** What shares the height of an upright stage, in the order in which it gets room. A new strip is a row. */
const STRIPS = {
  /** The row at the upper edge of a full-screen video. */
  topRow: { staysWhileTyping: true },
  /** The video, or the part of a full-screen one that its buttons need. */
  player: {},
  /** Ads and notices under the video. */
  ads: { staysWhileTyping: true },
  /** What names the channel or the column, right above the chat panel. */
  header: { staysWhileTyping: true },
  /** A tray below the composer, as far as it is higher than the keyboard, whose place it takes. */
  tray: { staysWhileTyping: true },
  /** A tray above the keyboard of its own text field. */
  raisedTray: { staysWhileTyping: true },
  /** What a room's mode or a lost connection puts above the composer. */
  banner: {},
  composer: {},
  /** The transcript's least height. */
  chat: {},
  /** The highlight that the viewer has expanded, at its full height. */
  opened: {},
  /** The lines of the highlights that run out, without the current one. While the viewer types, only those of raids. */
  lines: {},
  /** What the current highlight gets if it runs out: a raid its card, the others a line. */
  runsOut: {},
  /** The card that tells a viewer who gave them a subscription. */
  giftThanks: { least: 0.75 },
  /** Its buttons are at its lower edge. */
  callout: { least: 0.9 },
  /** The channel's card, while it is collapsed. */
  metadata: { makesWay: true },
  /** The channel's card when the viewer has expanded it, also while there is no room for that. */
  details: {},
  /** A callout beside something that runs out: there it may push nothing away. */
  patientCallout: {},
  /** The offer below a display ad. */
  offer: {},
} satisfies Record<string, Strip>;

type StripName = keyof typeof STRIPS;

const ROWS = Object.entries(STRIPS) as [StripName, Strip][];

/** The height of each strip in points, and what else the plan has to know. */
export type TakenRoom = Record<StripName, number> & {
  /** The height of the composer without its text and the tray above that. */
  frame: number;
  /** What the text is for, such as a reward: the tray above the text field. */
  messageTray: number;
  /** The lines that polls and predictions would have while the viewer types, unless the video fills the screen. */
  questions: number;
  /** The current highlight's card, once it has been measured. */
  card: number;
  /** The current callout, also while it waits for room. */
  dueCallout: number;
};

/** An empty stage. */
export const NOTHING_TAKEN = {
  ...Object.fromEntries(ROWS.map(([name]) => [name, 0])),
  frame: 0,
  messageTray: 0,
  questions: 0,
  card: 0,
  dueCallout: 0,
} as TakenRoom;

export interface RoomPlan {
  /** The height that an upright video may have. */
  video: number;
  /** The height for the text that the viewer types. A longer one scrolls. */
  text: number;
  /** The height that the tray above the text field may have. The rest of it scrolls. */
  messageTray: number;
  /** Whether the message that the viewer replies to fits above the text field. */
  hasQuote: boolean;
  /** Whether a raid keeps its line while the viewer types. */
  hasRaid: boolean;
  /** Whether other events that run out keep theirs. Nothing else makes way for it. */
  hasEvents: boolean;
  /** Whether there is room for the banner above the composer while the viewer types. */
  hasBanner: boolean;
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

/** The usual heights at normal text size. A raid's line has a button, and a quoted reply its text field. */
export const USUAL = { callout: 96, card: 72, line: 36, raidLine: 44, offer: 48, quotedReply: 150 };

/** The share of a usual callout that must fit where nothing can make way for it. */
const CALLOUT_SHARE = 0.75;
/** The share of a tray that must stay for the results of a search in it. The rest makes way for the video. */
const RESULTS_SHARE = 0.5;
/** The video's maximum share of the height, so that chat stays visible in a short window. */
const MAX_VIDEO_SHARE = 0.6;
/** The title of the tray above the text field. With less room, the tray goes. */
const MESSAGE_TRAY_TITLE = 32;
/** One line in the text field. */
const TYPED_LINE = 28;

const TEXT_LINE = 20;
const LINE_PADDING = 7;
const HEIGHT_PER_LINE = 170;

/**
 * The height that chat keeps whatever else shows: five lines on a usual phone, three on the smallest, and fewer of large
 * text.
 */
export const leastChatHeight = (stageHeight: number, textScale: number): number =>
  clamp(Math.round(stageHeight / HEIGHT_PER_LINE / textScale), 2, 5) * (TEXT_LINE * textScale + LINE_PADDING);

interface Found {
  /** The room that is left when all above it in the list have their least height, and when they have their full height. */
  least: number;
  full: number;
  /** Whether nothing from `opened` on has taken room before it. */
  isFirst: boolean;
  fits: boolean;
}

/** Walks the strips once. Returns what each of them finds. */
function walk(height: number, taken: TakenRoom) {
  const found = {} as Record<StripName | 'end', Found>;
  let least = height;
  let full = height;
  let isFirst = false;
  for (const [name, strip] of ROWS) {
    if (name === 'opened') isFirst = true;
    const fits = isFirst || taken[name] <= least;
    found[name] = { least, full, isFirst, fits };
    if (strip.makesWay && !fits) continue;
    if (taken[name] > 0) isFirst = false;
    least -= taken[name] * (strip.least ?? 1);
    full -= taken[name];
  }
  found.end = { least, full, isFirst, fits: true };
  return found;
}

/**
 * While the viewer types, a line of their text comes first, then the tray that says what it is for, a raid, the banner, the
 * video, and the rest of the text.
 */
function planTyping(height: number, taken: TakenRoom, textScale: number) {
  const line = TYPED_LINE * textScale;
  const all = ROWS.reduce((left, [name, strip]) => left - (strip.staysWhileTyping ? taken[name] : 0), height);
  const forTray = all - taken.frame - line;
  const forRaid = forTray - taken.messageTray;
  const hasRaid = taken.lines <= forRaid;
  const forBanner = forRaid - (hasRaid ? taken.lines : 0);
  const hasBanner = taken.banner <= forBanner;
  const forVideo = forBanner - (hasBanner ? taken.banner : 0);
  const forQuote = all - taken.player - taken.lines - taken.banner;
  return {
    hasRaid,
    hasEvents:
      forQuote - taken.messageTray >= (USUAL.quotedReply + USUAL.line) * textScale &&
      // A long answer is higher than usual, and there can be two lines.
      forQuote - taken.composer >= taken.questions,
    hasBanner,
    video: clamp(
      forVideo + taken.raisedTray * (1 - RESULTS_SHARE),
      0,
      (height - taken.tray) * MAX_VIDEO_SHARE,
    ),
    text: line + Math.max(0, forVideo - taken.player),
    messageTray: forTray < MESSAGE_TRAY_TITLE ? 0 : forTray,
    hasQuote: forQuote >= USUAL.quotedReply * textScale,
  };
}

/**
 * Decides what shows between the stage's upper edge and the keyboard. `isColumn` says that chat lies beside the video: there
 * only the text field has to share.
 */
export function planRoom(height: number, taken: TakenRoom, textScale: number, isColumn = false): RoomPlan {
  const line = USUAL.line * textScale;
  const usualCallout = USUAL.callout * textScale;
  const details = Math.max(0, taken.details - taken.metadata);
  // Beside expanded details, a raid gets only a line.
  const runsOut = details > 0 ? Math.min(taken.runsOut, line) : taken.runsOut;
  const isPressing = runsOut + taken.lines > 0;
  const found = walk(isColumn ? Number.POSITIVE_INFINITY : height, {
    ...taken,
    details,
    runsOut,
    ...(isPressing && { callout: 0, patientCallout: taken.callout }),
  });
  const { opened, callout, patientCallout, end } = found;
  // In the shortest windows, a raid gets only a line, and the video leaves room for it.
  const own = taken.opened + Math.min(runsOut, Math.max(line, found.runsOut.least));
  const typing = planTyping(height, isColumn ? { ...taken, player: 0, ads: 0 } : taken, textScale);
  const besideVideo = Math.min(runsOut, USUAL.raidLine * textScale);
  // Expanded details leave the highlight a line.
  const highlight = Math.max(own, own + end.full, Math.min(own + end.full + details, line));
  return {
    ...typing,
    video:
      runsOut > 0 ? Math.min(typing.video, found.runsOut.least + taken.player - besideVideo) : typing.video,
    hasMetadata: found.metadata.fits,
    hasDetails: !isPressing || found.details.fits,
    // Never goes by the room that the callout takes: a hidden one takes none, and would return at once.
    hasCallout: isPressing
      ? patientCallout.full >= Math.max(usualCallout, taken.dueCallout)
      : callout.isFirst || callout.full >= usualCallout * CALLOUT_SHARE,
    highlight:
      highlight >= (taken.card || USUAL.card * textScale) ? 'card' : highlight >= line ? 'line' : 'none',
    // It leaves room for a callout and a card that may come. Otherwise what is below would move with each of them.
    hasExtras:
      opened.least - taken.opened - taken.metadata >= (USUAL.callout + USUAL.card + USUAL.offer) * textScale,
  };
}
