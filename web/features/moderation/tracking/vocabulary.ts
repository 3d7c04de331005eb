/*
 * Fixes the strings that name moderation actions, sources, roles, pages and target kinds in
 * tracking. Each constant object shares its name with a type, so that one import serves both as
 * the value and as the type of a property. `trackModerationAction` passes the action, source and
 * page on unchanged, so editing one of those strings changes what is recorded, while renaming a
 * key does not.
 */
import type { ValueOf } from '#web/core-ui/theme';

/** What a moderator did. */
export const ModerationTrackingAction = {
  DeleteMessage: 'delete',
  BanUser: 'ban',
  UnbanUser: 'unban',
  TimeoutUser: 'timeout',
  UntimeoutUser: 'untimeout',
  ModUser: 'mod',
  UnmodUser: 'unmod',
  WarnUser: 'warn',
  BaselineFeedback: 'baseline_feedback',
} as const;
/**
 * Made from the values, not the keys: 'ban' fits, 'BanUser' doesn't. Without `as const` above, the
 * values would widen to `string` and a misspelt one would compile.
 */
export type ModerationTrackingAction = ValueOf<typeof ModerationTrackingAction>;

/** The control that an action came from. */
export const ModerationTrackingSource = {
  QuickModButtons: 'quick_mod_buttons',
  ChatCommand: 'chat_command',
  ModerationCard: 'moderation_card',
  DashboardBannedChatters: 'dashboard_banned_chatters',
  VodeDerWidget: 'vodeder_widget_buttons',
  ModViewContextBar: 'mod_view_context_bar',
  ReadOnly: 'read_only',
  UnbanRequestWidget: 'unban_request',
  LowTrustUsersWidget: 'low_trust_widget_buttons',
  PinnedMessage: 'pinned_message',
  OpenCallingAlert: 'open_calling_alert',
  BaselineCaughtMessage: 'vodeder_baseline_caught_message',
  WebviewModerationSettings: 'webview_moderation_settings',
} as const;
export type ModerationTrackingSource = ValueOf<typeof ModerationTrackingSource>;

/** The role in which somebody acted. */
export const ModerationTrackingRole = {
  Broadcaster: 'broadcaster',
  Staff: 'staff',
  Editor: 'editor',
  Mod: 'mod',
} as const;
export type ModerationTrackingRole = ValueOf<typeof ModerationTrackingRole>;

/** The page on which an action was taken. */
export const ModerationTrackingPage = {
  ChannelPage: 'channel_page',
  Dashboard: 'dashboard',
  Embed: 'embed',
  ModView: 'mod_view',
  ModViewPopout: 'mod_view_popout',
  LiveDashboard: 'live_dashboard',
  MultiStream: 'multi_stream',
  Popout: 'popout',
  ShieldModePopout: 'shield_mode',
  Spotlight: 'spotlight',
  StreamManager: 'stream_manager',
} as const;
/**
 * A value can't be worked out from its key: `ShieldModePopout` stands for 'shield_mode'.
 */
export type ModerationTrackingPage = ValueOf<typeof ModerationTrackingPage>;

/** How the target of an action is named. */
export const ModerationTrackingTargetKind = {
  Channel: 'channel',
  Login: 'login',
} as const;
export type ModerationTrackingTargetKind = ValueOf<typeof ModerationTrackingTargetKind>;
