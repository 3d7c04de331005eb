import { pageExperiments, pageSettings } from '#web/platform';

export const getRequestToJoinMaxSize = (): number =>
  pageSettings.get('stagemate_request_to_join_max_size', 1000);

export const isRtjSubscriptionLimitOn = (): boolean =>
  pageExperiments.getBoolean('rtj_subscription_limit', false);
export const isRtjFollowLimitOn = (): boolean => pageExperiments.getBoolean('rtj_follow_limit', false);
export const isRtjInactiveGuestOn = (): boolean => pageExperiments.getBoolean('rtj_inactive_guest', false);
export const isRtjBackendInvitesOn = (): boolean => pageExperiments.getBoolean('rtj_backend_invites', false);
