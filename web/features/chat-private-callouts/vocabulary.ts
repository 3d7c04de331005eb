/*
 * Fixes the strings that callout analytics send for a callout's type, an action, a click and the
 * place of an interaction. Each object has a type of the same name that is the union of its
 * values, so the tracking functions reject other strings at compile time. The values enter the
 * events unchanged: altering one separates new records from earlier ones, while renaming a member
 * affects only code.
 */
import type { ValueOf } from '#web/core-ui/theme';

/** The callout types as analytics names them. The hyphens in three of the values are intended. */
export const CalloutTrackingType = {
  AppointedModerator: 'appointed_moderator',
  Resub: 're_sub',
  MultimonthUpsell: 'multimonth_upsell',
  PinnedResub: 'pinned_re_sub',
  CheerBadgeGrant: 'cheer_badge_grant',
  CommunitySubGift: 'community_sub_gift',
  CommunityPointsReward: 'community_points_reward',
  ZelvaneRewards: 'zelvane_rewards',
  ReplyByKeyboard: 'reply_by_keyboard',
  NewSubBadge: 'new_sub_badge',
  FollowerEmotes: 'follower_emotes',
  TurnOffAnimatedEmotes: 'turn_off_animated_emotes',
  CreatorAnniversaries: 'creator_anniversaries',
  CommunityMoment: 'community_moment',
  DropInJoin: 'drop-in-join',
  OpenCallInvite: 'open_call_invite',
  OpenCallJoin: 'open_call_join',
  ClipLiveNudgeChatTrigger: 'clip_live_nudge_chat_trigger',
  ClipLiveNudgeZelvane: 'clip_live_nudge_zelvane',
  PKPromo: 'pk_promo',
  GiftBadgeExpiration: 'gift-badge-expiration',
  SocialSharingBadge: 'social_sharing_badge_earned',
  Modiversary: 'modiversary',
  MidStreamSummary: 'mid-stream-summary',
  CustomPowerUpsFTUE: 'custom_power_ups_ftue',
  CustomPowerUpsBalanceNudge: 'custom_power_ups_balance_nudge',
  CustomPowerUpsFollowOnNudge: 'custom_power_ups_follow_on_nudge',
  WatchStreakProgress: 'watch_streak_progress',
  TopSupporterBadgeGranted: 'top_supporter_badge_granted',
  TopSupporterBadgeRevoked: 'top_supporter_badge_revoked',
  CategoryCheermoteAwareness: 'category_cheermote_awareness',
  EmoteLevelingChest: 'emote_leveling_chest',
} as const;
/**
 * Distinct from the queue's event types, and not derivable from them by swapping hyphens: the
 * queue has `custom-power-ups-nudge`, this list `custom_power_ups_balance_nudge`. That is why each
 * card states its own `trackingType`.
 */
export type CalloutTrackingType = ValueOf<typeof CalloutTrackingType>;

/**
 * Member names and values can differ, as with `Remind`, which sends `remind_later`. The card base
 * class has a shortcut for `Dismiss` alone; the others go through `trackAction`.
 */
export const CalloutTrackingAction = {
  Dismiss: 'dismiss',
  Remind: 'remind_later',
  Pin: 'pin_callout',
  SkipMonthlyAlert: 'skip_monthly_alert',
  Message: 'chat_message_send',
  CallIn: 'call_in',
} as const;
export type CalloutTrackingAction = ValueOf<typeof CalloutTrackingAction>;

export const CalloutClickType = {
  Share: 'click_share',
  Options: 'options_menu',
  Thank: 'click_thank',
  NoAction: 'no_action',
  ShowReward: 'click_show_reward',
  Gift: 'click_gift',
  OpenSupportPanel: 'open_support_panel',
  Follow: 'click_follow',
  MomentClaim: 'moment_claim',
  MomentView: 'moment_view',
  OpenModView: 'open_mod_view',
  OpenEmotePicker: 'open_emote_picker',
  OpenBadgeDetails: 'open_badge_details',
  OpenEmoteAnimationsSetting: 'open_emote_animations_setting',
  CreatorAnniversaries: 'creator_anniversaries',
  OpenRewardCenter: 'open_reward_center',
  OpenAnimateMessage: 'open_animate_message',
  Clip: 'create_a_clip',
  OpenGift: 'open_gift',
  OpenZibsCard: 'open_zibs_card',
  OpenChest: 'open_chest',
  ClaimAll: 'claim_all_chest_rewards',
  DoneChestReveal: 'done_chest_reveal',
  ViewCollection: 'view_collection',
} as const;
/**
 * Types compare by value, so `creator_anniversaries`, which is also a callout type, is accepted in
 * either role.
 */
export type CalloutClickType = ValueOf<typeof CalloutClickType>;

/** Where an interaction took place: on the card, or in the chat area around it. */
export const CalloutUIContext = {
  PrivateCallout: 'private_callout',
  Chat: 'private_callout_chat',
} as const;
/**
 * `trackCTAClick` and `trackDismiss` fix this to `PrivateCallout`; to report `Chat`, a card must
 * call `trackAction` or a tracking function directly.
 */
export type CalloutUIContext = ValueOf<typeof CalloutUIContext>;
