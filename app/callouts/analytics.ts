import { type AnalyticsClient, useTrack } from '#app/platform';
import { type CalloutEvent, type CalloutType, creatorAnniversariesCalloutID } from './events';

type Track = AnalyticsClient['track'];
type ValueOf<T> = T[keyof T];

export const PrivateCalloutType = {
  Resub: 're_sub',
  ZelvaneRewards: 'zelvane_rewards',
  AppointedModerator: 'appointed_moderator',
  CommunityPointsReward: 'community_points_reward',
  CommunityMoment: 'community_moment',
  DropEarned: 'drop_earned',
  CreatorAnniversaries: 'creator_anniversaries',
  Generic: 'generic',
} as const;

export const PrivateCalloutActionType = {
  Dismiss: 'dismiss',
  Remind: 'remind_later',
  Pin: 'pin_callout',
  SkipMonthlyAlert: 'skip_monthly_alert',
  Message: 'chat_message_send',
  CallIn: 'call_in',
} as const;
export type PrivateCalloutActionType = ValueOf<typeof PrivateCalloutActionType>;

export const PrivateCalloutClickType = {
  Share: 'click_share',
  Options: 'options_menu',
  Thank: 'click_thank',
  ShowReward: 'click_show_reward',
  Gift: 'click_gift',
  OpenSupportPanel: 'open_support_panel',
  Follow: 'click_follow',
  OpenModView: 'open_mod_view',
  OpenRewardCenter: 'open_reward_center',
  Clip: 'create_a_clip',
  OpenGift: 'open_gift',
  CreatorAnniversaries: 'creator_anniversaries',
} as const;
export type PrivateCalloutClickType = ValueOf<typeof PrivateCalloutClickType>;

/** Where an interaction happened: on the card, or on its echo in chat. */
export const PrivateCalloutContext = {
  PrivateCallout: 'private_callout',
  Chat: 'private_callout_chat',
} as const;
export type PrivateCalloutContext = ValueOf<typeof PrivateCalloutContext>;

/** The analytics names of callout types that differ from the type itself. */
const SHARED_TYPES: Partial<Record<CalloutType, string>> = {
  'share-resub': PrivateCalloutType.Resub,
  'zelvane-rewards': PrivateCalloutType.ZelvaneRewards,
  'mod-tools-available': PrivateCalloutType.AppointedModerator,
  'appointed-moderator': PrivateCalloutType.AppointedModerator,
  'weekly-rewards-progress': PrivateCalloutType.CommunityPointsReward,
  'weekly-rewards-ftue': PrivateCalloutType.CommunityPointsReward,
  'watch-streak-suspended': PrivateCalloutType.CommunityPointsReward,
  'drop-earned': PrivateCalloutType.DropEarned,
  'creator-anniversaries': PrivateCalloutType.CreatorAnniversaries,
};

export const calloutTypeFor = (event: CalloutEvent): string =>
  event.type === 'generic' ? event.serverType : (SHARED_TYPES[event.type] ?? event.type);

export function calloutEventIDFor(event: CalloutEvent): string | undefined {
  switch (event.type) {
    case 'generic':
    case 'chat-prompt':
    case 'emote-levels-prompt':
      return event.id;
    case 'creator-anniversaries':
      return creatorAnniversariesCalloutID(event.id);
    default:
      return undefined;
  }
}

/** The callout that an analytics event is about. */
export interface TrackedCallout {
  channelID: string | undefined;
  channelLogin: string;
  calloutType: string;
  eventID: string | undefined;
  privateCalloutSID: string;
  uiContext: PrivateCalloutContext;
}

const propertiesOf = (callout: TrackedCallout) => ({
  channel_id: callout.channelID,
  channel_login: callout.channelLogin,
  callout_type: callout.calloutType,
  ...(callout.eventID !== undefined && { event_id: callout.eventID }),
  private_callout_sid: callout.privateCalloutSID,
});

export const trackPrivateCalloutClick = (
  track: Track,
  callout: TrackedCallout,
  clickType: PrivateCalloutClickType,
): void =>
  track('private_callout_chat_click', {
    ...propertiesOf(callout),
    click_type: clickType,
    ui_context: callout.uiContext,
  });

const trackAction = (
  track: Track,
  callout: TrackedCallout,
  action: PrivateCalloutActionType,
  more?: object,
) =>
  track('private_callout_chat_action', {
    ...propertiesOf(callout),
    action,
    ui_context: callout.uiContext,
    ...more,
  });

/** Reports a chat message sent from a callout. `usedPrompt`: the viewer kept the suggested text. */
export const trackPrivateCalloutMessageSend = (
  track: Track,
  send: TrackedCallout & { usedPrompt: boolean },
): void => trackAction(track, send, PrivateCalloutActionType.Message, { used_prompt: send.usedPrompt });

/** The trackers of a callout's card. They do nothing outside a platform provider. */
export function usePrivateCalloutTracking(
  event: CalloutEvent,
  sid: string,
  channel: { id: string | undefined; login: string },
) {
  const track = useTrack();
  const callout: TrackedCallout = {
    channelID: channel.id,
    channelLogin: channel.login,
    calloutType: calloutTypeFor(event),
    eventID: calloutEventIDFor(event),
    privateCalloutSID: sid,
    uiContext: PrivateCalloutContext.PrivateCallout,
  };
  return {
    trackImpression: (hasCta: boolean) =>
      track('private_callout_chat_impression', { ...propertiesOf(callout), has_cta: hasCta }),
    trackClick: (clickType: PrivateCalloutClickType) => trackPrivateCalloutClick(track, callout, clickType),
    trackAction: (action: PrivateCalloutActionType) => trackAction(track, callout, action),
  };
}
