/*
 * Keeps a short picture of the UI in the host's crash context: the current value of each field
 * that was set, and a trail of the last steps. A change is first compared with the known value,
 * then waits in memory, and one timer writes all waiting changes to the sink with a single flush.
 * The exported functions are the methods of one mirror that is created when the module loads, so
 * the whole app shares its values, its trail and its clock.
 */
import { useEffect, useState } from 'react';
import { hostCrashContext } from '#app/host';
import { clock, type ErrorLevel, type TimerHandle } from '#app/platform';
import {
  animationTrailValue,
  appendTrailEntry,
  CRASH_JOIN_ID_KEY,
  CRASH_STATE_KEYS,
  CRASH_TRAIL_COLLAPSE_ON_LABEL_FIELDS,
  CRASH_TRAIL_EXCLUDED_FIELDS,
  CRASH_TRAIL_KEY,
  CRASH_VALUE_PATTERNS,
  type CrashAnimationFeature,
  type CrashAnimationPhase,
  type CrashStateField,
  encodeCrashTrail,
  fieldTrailLabel,
  interactionTrailValue,
  screenTrailValue,
  type TrailEntry,
  type TrailValue,
} from './trail';

/** The host's crash context, which native crash reports include. */
export interface CrashContextSink {
  setValue(key: string, value: string): void;
  flush(): void;
}

/**
 * The error counts are left out because recordJsError derives them itself.
 */
export type CrashUiState = Record<
  Exclude<CrashStateField, 'jsErrors'>,
  string | number | boolean | null | undefined
>;

// The trail's own separators would make it unreadable.
const toTrailText = (text: string): string => text.replace(/[\s,=]+/g, '_').slice(0, 60);

/** Mirrors a short summary of the UI state into the host's crash context. */
export function createCrashUiStateMirror(sink: CrashContextSink) {
  // The times in the trail count from here, the creation of the mirror.
  const start = clock().monotonic();
  const values: Partial<Record<CrashStateField, string>> = {};
  const errorCounts = new Map<ErrorLevel, number>();
  // One value per key: a later change in the same batch replaces the earlier one.
  const pending = new Map<string, string>();
  let trail: TrailEntry[] = [];
  let isTrailWritten = true;
  let timer: TimerHandle | null = null;

  function flush(): void {
    // Without this, a direct flush would be followed by the scheduled one.
    if (timer !== null) clock().clearTimeout(timer);
    timer = null;
    for (const [key, value] of pending) sink.setValue(key, value);
    pending.clear();
    // The trail is encoded here, once per batch and not once per step.
    if (!isTrailWritten) sink.setValue(CRASH_TRAIL_KEY, encodeCrashTrail(trail));
    isTrailWritten = true;
    sink.flush();
  }

  // Deferred, so that several changes in a row make one write.
  function flushSoon(): void {
    timer ??= clock().setTimeout(flush, 0);
  }

  function write(key: string, value: string): void {
    pending.set(key, value);
    flushSoon();
  }

  // An empty trail is written too, so a reset also clears the host's copy.
  function setTrail(next: TrailEntry[]): void {
    trail = next;
    isTrailWritten = false;
    flushSoon();
  }

  // An undefined key also selects the default, which setField relies on.
  function append(step: TrailValue, collapseKey = `${step.label}=${step.value}`): void {
    const t = (clock().monotonic() - start) / 1000;
    setTrail(appendTrailEntry(trail, { ...step, t, collapseKey }));
  }

  function setField(field: CrashStateField, value: string): void {
    // An unchanged value makes no write and no step, so a count in the trail tells real changes.
    if (values[field] === value) return;
    values[field] = value;
    write(CRASH_STATE_KEYS[field], value);
    if (CRASH_TRAIL_EXCLUDED_FIELDS.has(field)) return;
    const label = fieldTrailLabel(field);
    // The trail gets the text without separators, while the field's own key gets it as it is.
    append(
      { label, value: toTrailText(value) },
      CRASH_TRAIL_COLLAPSE_ON_LABEL_FIELDS.has(field) ? label : undefined,
    );
  }

  // No method uses `this`, so each can be exported below as a plain function.
  return {
    flush,
    setState(state: Partial<CrashUiState>): void {
      for (const [name, value] of Object.entries(state)) {
        const field = name as CrashStateField;
        // Null and undefined clear the field, but false and 0 stay as "false" and "0".
        const text = String(value ?? '');
        // A malformed value may be private, so it isn't sent; but it still replaces the previous one.
        setField(field, CRASH_VALUE_PATTERNS[field]?.test(text) === false ? '' : text);
      }
    },
    recordInteraction: (action: string) => append(interactionTrailValue(toTrailText(action))),
    recordScreen: (destination: string) => append(screenTrailValue(toTrailText(destination))),
    recordAnimation(feature: CrashAnimationFeature, phase?: CrashAnimationPhase): void {
      // The key is passed separately; the default one would contain the phase and keep "in" and
      // "out" apart.
      const { collapseKey, ...step } = animationTrailValue(feature, phase);
      append(step, collapseKey);
    },
    recordJsError(level: ErrorLevel): void {
      errorCounts.set(level, (errorCounts.get(level) ?? 0) + 1);
      // Two errors and a fatal one give "error:2,fatal:1". The text differs after each call, so
      // setField doesn't skip it.
      setField('jsErrors', [...errorCounts].map(([name, count]) => `${name}:${count}`).join(','));
    },
    setJoinId: (id: string) => write(CRASH_JOIN_ID_KEY, id),
    // The values are copied; the trail needn't be, since each step replaces the array.
    inspect: () => ({ values: { ...values }, trail }),
    resetTrail: () => setTrail([]),
  };
}

const mirror = createCrashUiStateMirror(hostCrashContext);

/** Updates the UI state in the host's crash context. Fields that aren't named keep their values. */
export const setCrashUiState = mirror.setState;
export const recordCrashInteraction = mirror.recordInteraction;
export const recordCrashScreen = mirror.recordScreen;
export const recordCrashAnimation = mirror.recordAnimation;
export const recordCrashJsError = mirror.recordJsError;
export const setCrashJoinId = mirror.setJoinId;
export const flushCrashUiState = mirror.flush;
export const inspectCrashUiState = mirror.inspect;
export const resetCrashTrail = mirror.resetTrail;

/** Records the component's mount and unmount in the trail. Only the initial `enabled` counts. */
export function useCrashAnimationTrail(feature: CrashAnimationFeature, enabled = true): void {
  // The state holds the first value, so a later change can't leave an "in" without its "out".
  const [isEnabled] = useState(enabled);
  useEffect(() => {
    if (!isEnabled) return;
    recordCrashAnimation(feature, 'in');
    return () => recordCrashAnimation(feature, 'out');
  }, [feature, isEnabled]);
}
