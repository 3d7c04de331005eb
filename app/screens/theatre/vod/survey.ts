import { useEffect } from 'react';
import { sprig } from '#app/host';

export const VOD_SURVEY_TRIGGERS = { vod: 'vodTheater', portrait: 'corvalePortrait' } as const;

export const buildVodSurveyTriggers = (
  referralSource: string,
): { trigger: string; referralSource?: string }[] => [
  { trigger: VOD_SURVEY_TRIGGERS.vod, referralSource },
  { trigger: VOD_SURVEY_TRIGGERS.portrait },
];

/** Tells the survey service that the viewer watches a past broadcast. */
export function useVodSurveyTriggers(referral = ''): void {
  useEffect(() => {
    for (const { trigger, referralSource } of buildVodSurveyTriggers(referral)) {
      sprig.trackEventForSurvey(
        trigger,
        referralSource === undefined ? {} : { referral_source: referralSource },
      );
    }
  }, [referral]);
}
