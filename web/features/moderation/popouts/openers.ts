import { siteUrl } from '#web/platform';
import { type ChannelPointsUIContext, trackViewRequestQueue } from '../../community-points/request-queue';
import { modViewPath } from './paths';

const REWARD_QUEUE_FEATURES =
  'right=50,top=50,width=900,height=800,resizable=no,scrollbars=no,toolbar=no,location=no,directories=no,status=no,menubar=no,copyhistory=no';

const SHIELD_MODE_FEATURES = 'width=1500,height=850,resizable=yes';

/** Opens a channel's reward request queue in a new window. The view is tracked even if the browser blocks it. */
export function openRewardQueuePopout(
  uiContext: ChannelPointsUIContext,
  channelLogin: string,
  channelID?: string,
  rewardID?: string,
): void {
  trackViewRequestQueue(uiContext, channelLogin, channelID);
  const path = `/popout/${encodeURIComponent(channelLogin)}/reward-queue`;
  const url = siteUrl('main', path, { query: rewardID ? { rewardID } : undefined });
  window.open(url, '_blank', REWARD_QUEUE_FEATURES)?.focus();
}

/** Opens a channel's shield-mode panel, in one window per channel. Null when the browser blocks it. */
export function openShieldModePopout(channelLogin: string): Window | null {
  const url = siteUrl('main', `${modViewPath(channelLogin, true)}/shield-mode`);
  const popout = window.open(url, `${channelLogin}_ShieldModePopout`, SHIELD_MODE_FEATURES);
  popout?.focus();
  return popout;
}
