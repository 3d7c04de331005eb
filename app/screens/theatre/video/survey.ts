import { useEffect, useRef } from 'react';
import { sprig } from '#app/host';
import { useKeyedState } from '#app/platform';

interface SurveyTriggerOptions {
  ready: boolean;
  channelLogin: string;
  isLive: boolean;
  /** Whether the stream has a portrait rendition; absent until it is known. */
  servesPortraitGroup: boolean | undefined;
  /** Whether the viewer has chosen the Corvale stage, which doesn't show while the phone is sideways. */
  corvaleSelected: boolean;
  referralSource: string | undefined;
}

/** Reports viewers who opened the channel on the classic stage to the survey service, once per channel. */
export function useTheatreSprigTrigger(options: SurveyTriggerOptions): void {
  const { ready, channelLogin, isLive, servesPortraitGroup, corvaleSelected, referralSource = '' } = options;
  // Only the stage on which the viewer entered counts, not one that they switch to.
  const [enteredOnCorvale] = useKeyedState(channelLogin, corvaleSelected);
  const toldOf = useRef<string>(undefined);
  useEffect(() => {
    if (!ready || !isLive || servesPortraitGroup === undefined || enteredOnCorvale) return;
    if (toldOf.current === channelLogin) return;
    toldOf.current = channelLogin;
    sprig.trackEventForSurvey(servesPortraitGroup ? 'qv_corvale_classic_theatre' : 'qv_livestream_theatre', {
      referral_source: referralSource,
    });
  }, [channelLogin, ready, isLive, servesPortraitGroup, enteredOnCorvale, referralSource]);
}

interface CorvaleSurveyTriggerOptions {
  ready: boolean;
  stageDraws: boolean;
  isLive: boolean;
  referralSource: string | undefined;
}

/** Tells the survey service, once per mount, that the viewer watches a live stream on this stage. */
export function useCorvaleSprigTrigger({
  ready,
  stageDraws,
  isLive,
  referralSource = '',
}: CorvaleSurveyTriggerOptions): void {
  const hasSent = useRef(false);
  useEffect(() => {
    if (hasSent.current || !ready || !stageDraws || !isLive) return;
    hasSent.current = true;
    sprig.trackEventForSurvey('qv_corvale_portrait', { referral_source: referralSource });
  }, [ready, stageDraws, isLive, referralSource]);
}
