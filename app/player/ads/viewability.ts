import { bindHostModule } from '#app/host';
import type { OmsdkVerificationResource } from './verification';

export interface AdViewabilitySessionOptions {
  adKey: string;
  vastAdId?: string;
  isAutoPlay: boolean;
  position?: 'preroll' | 'midroll' | 'postroll';
  skipOffsetSec?: number;
  verificationResources?: OmsdkVerificationResource[];
  verificationNotExecutedUrls?: string[];
  /** Whether to measure the player that feeds the ad state, in place of the view with `adViewTag`. */
  adStateOwnerView?: boolean;
  adViewTag?: number;
}

export type AdMediaEvent =
  | 'start'
  | 'firstQuartile'
  | 'midpoint'
  | 'thirdQuartile'
  | 'complete'
  | 'volumeChange'
  | 'pause'
  | 'resume'
  | 'playerStateChange';

/** The host's measurement of whether an ad was seen. A session is named by the token that starts it. */
export interface AdViewabilityController {
  isMeasurementAvailable(): Promise<boolean>;
  startSession(options: AdViewabilitySessionOptions): string;
  signalImpression(token: string): void;
  signalMediaEvent(token: string, event: AdMediaEvent, value: number | undefined): void;
  signalAdUserInteraction(token: string, interaction: 'click'): void;
  finishSession(token: string): void;
}

/** Measures whether ads were seen. `startSession` returns the token that names the session in the other calls. */
export const adViewability = bindHostModule<AdViewabilityController>({
  name: 'VexoraAdViewability',
  methods: {
    isMeasurementAvailable: 'promise',
    startSession: 'string',
    signalImpression: 'nothing',
    signalMediaEvent: 'nothing',
    signalAdUserInteraction: 'nothing',
    finishSession: 'nothing',
  },
  substitute: {
    isMeasurementAvailable: async () => false,
    startSession: ({ adKey }) => adKey,
    signalImpression() {},
    signalMediaEvent() {},
    signalAdUserInteraction() {},
    finishSession() {},
  },
});
