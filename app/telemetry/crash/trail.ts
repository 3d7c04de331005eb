/** The last steps before a crash, as a short text: "12.3 screen=theatre,14.0 do=chat_send x3". */

/** The fields of the UI snapshot: each one's key in the host's crash context and its label in the trail. */
const FIELDS = {
  theatreChannel: ['vx_qv_theatre_channel', 'chan'],
  feedChannel: ['vx_qv_feed_channel', 'feedchan'],
  appState: ['vx_qv_app_state', 'app'],
  orientation: ['vx_qv_orientation', 'rot'],
  theatreLayout: ['vx_qv_theatre_layout', 'layout'],
  theatrePanel: ['vx_qv_theatre_panel', 'panel'],
  playback: ['vx_qv_playback', 'play'],
  playerError: ['vx_qv_player_error', 'err'],
  pip: ['vx_qv_pip', 'pip'],
  chat: ['vx_qv_chat', 'chat'],
  chatPaused: ['vx_qv_chat_paused', 'chatpause'],
  feedIndex: ['vx_qv_feed_index', 'feed'],
  jsErrors: ['vx_qv_js_errors', 'jserr'],
  animationEngine: ['vx_qv_anim_engine', 'aeng'],
  mountedWrappers: ['vx_qv_mounted_wrappers', 'wrap'],
} as const;

export type CrashStateField = keyof typeof FIELDS;

/**
 * Object.fromEntries loses the exact field names, so the cast restores them.
 */
const column = (index: 0 | 1) =>
  Object.fromEntries(Object.entries(FIELDS).map(([field, names]) => [field, names[index]])) as Record<
    CrashStateField,
    string
  >;

export const CRASH_STATE_KEYS = column(0);
export const CRASH_TRAIL_LABELS = column(1);

export const CRASH_TRAIL_KEY = 'vx_qv_trail';
/**
 * The same name as the tag that initSentry sets, so a report and the host's context can be matched
 * by it.
 */
export const CRASH_JOIN_ID_KEY = 'vx_crash_join_id';

/**
 * A field without a pattern is not checked. The patterns have no "g" flag, so test() keeps no
 * position between calls.
 */
export const CRASH_VALUE_PATTERNS: Partial<Record<CrashStateField, RegExp>> = {
  theatreChannel: /^\w{1,25}$/,
  feedChannel: /^\w{1,25}$/,
  mountedWrappers: /^(?:\d+=[\w.]+(?:,\d+=[\w.]+)*)?$/,
};

export const CRASH_TRAIL_CAPACITY = 40;
export const CRASH_TRAIL_MAX_BYTES = 900;

export const CRASH_INTERACTION_LABEL = 'do';
export const CRASH_SCREEN_LABEL = 'screen';
export const CRASH_ANIMATION_LABEL = 'anim';

/**
 * In a full trail of 40 this leaves at least 28 places for other steps.
 */
export const CRASH_ANIMATION_TRAIL_QUOTA = 12;
/**
 * A label that isn't listed is limited only by the capacity of the trail.
 */
export const CRASH_TRAIL_LABEL_QUOTAS: Readonly<Record<string, number>> = {
  [CRASH_ANIMATION_LABEL]: CRASH_ANIMATION_TRAIL_QUOTA,
};

/**
 * These fields still reach the host's crash context under their own keys; a change just adds no
 * step.
 */
export const CRASH_TRAIL_EXCLUDED_FIELDS: ReadonlySet<CrashStateField> = new Set([
  'jsErrors',
  'feedChannel',
  'animationEngine',
  'mountedWrappers',
]);

/** Fields that change all the time, so that only their last value matters. */
export const CRASH_TRAIL_COLLAPSE_ON_LABEL_FIELDS: ReadonlySet<CrashStateField> = new Set([
  'feedIndex',
  'playback',
]);

/**
 * The feature type is derived from this list, so a new animation is added here.
 */
export const CRASH_ANIMATION_FEATURES = [
  'stack_card',
  'event_pill',
  'emote_snap',
  'emote_chrome',
  'gif_chrome',
  'keyboard_lift',
  'sub_balloon',
  'sub_pulse',
  'sub_burst',
  'sub_unlock',
  'ebar_item',
  'ebar_title',
  'ebar_ring',
] as const;

export type CrashAnimationFeature = (typeof CRASH_ANIMATION_FEATURES)[number];
export type CrashAnimationPhase = 'in' | 'out';

export interface TrailValue {
  label: string;
  value: string;
}

export interface TrailStep extends TrailValue {
  t: number;
  /** Successive steps with the same key become one. */
  collapseKey: string;
}

export interface TrailEntry extends TrailStep {
  /** How many steps the entry stands for. */
  count: number;
}

export const fieldTrailLabel = (field: CrashStateField): string => CRASH_TRAIL_LABELS[field];

export const interactionTrailValue = (action: string): TrailValue => ({
  label: CRASH_INTERACTION_LABEL,
  value: action,
});

export const screenTrailValue = (destination: string): TrailValue => ({
  label: CRASH_SCREEN_LABEL,
  value: destination,
});

/**
 * The collapse key leaves out the phase, so "in" and "out" of one feature become a single entry if
 * nothing comes between them.
 */
export const animationTrailValue = (feature: CrashAnimationFeature, phase?: CrashAnimationPhase) => ({
  label: CRASH_ANIMATION_LABEL,
  value: phase ? `${feature}_${phase}` : feature,
  collapseKey: `${CRASH_ANIMATION_LABEL}=${feature}`,
});

/**
 * Returns a new array and leaves the given one as it was, so a trail handed out earlier doesn't
 * change.
 */
export function appendTrailEntry(trail: readonly TrailEntry[], step: TrailStep): TrailEntry[] {
  const last = trail.at(-1);
  // Only the last entry is compared: equal steps with another one between them stay separate.
  if (last?.collapseKey === step.collapseKey) {
    // The newer step's time and value replace the old ones, and only the count carries over.
    return [...trail.slice(0, -1), { ...step, count: last.count + 1 }];
  }
  const next = [...trail, { ...step, count: 1 }];
  const quota = CRASH_TRAIL_LABEL_QUOTAS[step.label];
  // The trail was within the quota before this step, so removing the oldest entry with the label
  // is enough.
  if (quota !== undefined && next.filter(({ label }) => label === step.label).length > quota) {
    next.splice(
      next.findIndex(({ label }) => label === step.label),
      1,
    );
  }
  return next.slice(-CRASH_TRAIL_CAPACITY);
}

const encodeEntry = ({ t, label, value, count }: TrailEntry): string =>
  `${t.toFixed(1)} ${label}=${value}${count > 1 ? ` x${count}` : ''}`;

/** Encodes the newest entries of the trail that fit. */
export function encodeCrashTrail(trail: readonly TrailEntry[], budget = CRASH_TRAIL_MAX_BYTES): string {
  const entries = trail.map(encodeEntry);
  // Each entry counts with a comma, and the -1 takes off the one too many. An empty trail gives
  // -1, which fits a budget of 0.
  let length = entries.reduce((sum, entry) => sum + entry.length + 1, -1);
  let first = 0;
  // Drops from the oldest end, an entry and its comma at a time: lengths of 27, 27 and 8 make 64,
  // then 36, then 8.
  while (length > budget) length -= (entries[first++]?.length ?? 0) + 1;
  return entries.slice(first).join(',');
}
