import { createListeners, parseJson, type Subscription } from '#app/platform';
import { rootLogger } from '#app/telemetry';
import {
  type AdCueEvent,
  type AdState,
  type MafOpportunity,
  NO_AD,
  readAdCueEvent,
  readMafOpportunity,
  readStitchedAd,
} from './cues';
import { asRecord, asText, type JsonRecord } from './records';

/**
 * The app-wide ad state from the stream's own cues. Once a stream has sent an ad cue, this replaces the
 * host's state.
 */
let rawState: AdState | null = null;

const stateListeners = createListeners<[AdState]>();
const cueListeners = createListeners<[AdCueEvent]>();
const mafListeners = createListeners<[MafOpportunity]>();

/** The ad state from the stream's own cues; null until the first cue of an ad. */
export const getRawAdState = (): AdState | null => rawState;
export const subscribeRawAdState = stateListeners.add;
export const subscribeRawCueEvents = cueListeners.add;
export const addMafListener = mafListeners.add;

function setRawState(state: AdState): void {
  rawState = state;
  stateListeners.notify(state);
}

export function deliverMafCue(cue: JsonRecord): void {
  const opportunity = readMafOpportunity(cue);
  if (opportunity) mafListeners.notify(opportunity);
}

/** Handles one timed-text cue of the stream. Most are captions. */
export function ingestRawAdCue(text: string): void {
  if (!text.includes('vexora-')) return;
  const parsed = parseJson(text);
  if (parsed === undefined) {
    rootLogger.withCategory('ads').log('warn', 'malformed cue');
    return;
  }
  const cue = asRecord(parsed);
  switch (asText(cue.CLASS)) {
    case 'vexora-maf-ad':
      deliverMafCue(cue);
      break;
    case 'vexora-stitched-ad':
      setRawState(readStitchedAd(cue));
      break;
    case 'vexora-ad-quartile':
    case 'vexora-stream-source': {
      const event = readAdCueEvent(cue);
      if (event.kind === 'pod-end' && rawState?.playing) setRawState(NO_AD);
      cueListeners.notify(event);
    }
  }
}

/** Falls back to the host's ad state, and tells subscribers that the current ad was abandoned. */
export function resetRawAdCueState(): void {
  const wasPlaying = rawState?.playing;
  rawState = null;
  if (!wasPlaying) return;
  cueListeners.notify({ kind: 'abandoned' });
  stateListeners.notify(NO_AD);
}

let feeder: object | null = null;

export interface AdCueFeed extends Subscription {
  ingest(text: string): void;
}

/**
 * Lets the player that owns playback feed the ad state, until `remove`. Only the latest feed counts, so a
 * preview or an earlier player can't start or end an ad.
 */
export function startAdCueFeed(): AdCueFeed {
  const own = {};
  feeder = own;
  resetRawAdCueState();
  return {
    ingest(text) {
      if (feeder === own) ingestRawAdCue(text);
    },
    remove() {
      if (feeder !== own) return;
      feeder = null;
      resetRawAdCueState();
    },
  };
}
