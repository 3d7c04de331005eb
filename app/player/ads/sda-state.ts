import { createListeners, type Subscription } from '#app/platform';

export const SDA_FORMATS = [
  'lowerThird',
  'leftThird',
  'squeezeback',
  'skyscraper',
  'verticalVideo',
  'shoppableTiles',
] as const;

export type SdaFormat = (typeof SDA_FORMATS)[number];

/** The ad server's response for one stream display ad. */
export interface SdaBid {
  adId?: string;
  adSessionId?: string;
  creativeCfId?: string;
  programId?: string;
  advertiserName?: string;
  /** The creative's size in pixels. */
  width: number;
  height: number;
  creativeHtml?: string;
  clickThroughUrl?: string;
  /** The impression beacon's URL. */
  imp?: string;
  transparencyInfo?: {
    advertiserIdNS?: string;
    campaignIdNS?: string;
    version?: number;
    selectionSignals?: { pastActivity?: string; context?: boolean; location?: boolean };
  };
}

export interface SdaAdBreak {
  durationSeconds?: number;
  commercialId?: string;
  sequenceLength?: number;
  /** The ad's position in the break, from 1. */
  sequenceNumber?: number;
  /** This ad's share of the break. */
  adDurationSeconds?: number;
}

export interface ActiveSda {
  active: true;
  format: SdaFormat;
  bid: SdaBid;
  mode: 'inVideo' | 'pushdown';
  break?: SdaAdBreak;
}

export type SdaState = ActiveSda | { active: false };

export interface SdaStateController {
  getState(): SdaState;
  subscribe(listener: (state: SdaState) => void): Subscription;
}

export const NO_SDA: SdaState = Object.freeze({ active: false });

const listeners = createListeners<[SdaState]>();
let current: SdaState = NO_SDA;

/** The stream display ad that is live now, app-wide. */
export const sdaState: SdaStateController = { getState: () => current, subscribe: listeners.add };

export function pushSdaState(state: SdaState): void {
  if (state === current) return;
  current = state;
  listeners.notify(state);
}
