import { useState } from 'react';
import { useIntl } from 'react-intl';
import { isWithinDvrGap } from '../gap';
import { announceSeekStep, dvrScrubberValueText } from './texts';

/** What a screen reader reads for a scrubber, and the position and length that the text stands for. */
export interface SpokenValue {
  text: string;
  seconds: number;
  duration: number;
}

interface HeldValue extends SpokenValue {
  /** The mode in which the value was taken. */
  key: string;
  /** The last position seen. */
  position: number;
  /** Where an accessibility seek went, and the mode it should land in. */
  target: number | null;
  landsOn: string | null;
}

/** A smaller change of position is ordinary playback. */
const HOLD_SECONDS = 5;

export function seekBarAccessibilityValue({ text, seconds, duration }: SpokenValue) {
  const max = Math.round(duration);
  return { min: 0, max, now: Math.max(0, Math.min(Math.round(seconds), max)), text };
}

interface HeldValueInput {
  /** Returns the text for the present position. */
  current(): string;
  position: number;
  duration: number;
  /** The scrubber's mode. A change refreshes the value. */
  resetKey: string;
}

function advance(before: HeldValue, { current, position, duration, resetKey }: HeldValueInput): HeldValue {
  const fresh = () => ({ text: current(), seconds: position, duration });
  let held = before;
  if (held.key !== resetKey) {
    const isExpected = held.landsOn === resetKey;
    held = { ...held, ...(!isExpected && { ...fresh(), target: null }), key: resetKey, landsOn: null };
  }
  if (!Object.is(held.position, position)) {
    const isJump = Math.abs(position - held.position) >= HOLD_SECONDS;
    const isLanding = held.target !== null && Math.abs(position - held.target) < HOLD_SECONDS;
    held = { ...held, ...(isJump && !isLanding && fresh()), position, target: null };
  }
  return held;
}

/** Holds a scrubber's spoken value still during playback, which a screen reader would otherwise read every second. */
export function useHeldSpokenValue(input: HeldValueInput) {
  const { current, position, duration, resetKey } = input;
  const [stored, setStored] = useState<HeldValue>(() => ({
    text: current(),
    seconds: position,
    duration,
    key: resetKey,
    position,
    target: null,
    landsOn: null,
  }));
  const held = advance(stored, input);
  if (held !== stored) setStored(held);
  const setSought = (text: string, seconds: number, landsOn = resetKey) =>
    setStored((before) => ({ ...before, text, seconds, duration, target: seconds, landsOn }));
  return [held as SpokenValue, setSought] as const;
}

interface DvrSpokenSeekInput {
  position: number;
  liveEdge: number;
  atLive: boolean;
  /** The position under the finger while the viewer drags the bar, else null. */
  drag: { position: number; snapped: boolean } | null;
  gapSeconds: number;
  onSeek(position: number): void;
}

const modeOf = (atLive: boolean) => (atLive ? 'live' : 'dvr');

/** A rewind scrubber's spoken value, a seek that updates it, and a seek that also announces it. */
export function useDvrSpokenSeek({
  position,
  liveEdge,
  atLive,
  drag,
  gapSeconds,
  onSeek,
}: DvrSpokenSeekInput) {
  const intl = useIntl();
  const textAt = (seconds: number, isLive: boolean) =>
    dvrScrubberValueText(intl, { position: seconds, liveEdge, atLive: isLive });
  const [held, setSought] = useHeldSpokenValue({
    current: () => textAt(position, atLive),
    position,
    duration: liveEdge,
    resetKey: modeOf(atLive),
  });

  function seek(target: number): string {
    onSeek(target);
    const landsLive = isWithinDvrGap(liveEdge, target, gapSeconds);
    const text = textAt(target, landsLive);
    setSought(text, target, modeOf(landsLive));
    return text;
  }

  const value: SpokenValue = drag
    ? { text: textAt(drag.position, drag.snapped), seconds: drag.position, duration: liveEdge }
    : held;
  return [value, seek, (target: number) => announceSeekStep(seek(target))] as const;
}
