/*
 * Defines the words that the request queue's analytics events may contain, and sends three of
 * those events: the queue was viewed, it was managed, or a single request was answered. Callers
 * pass camel-case fields, and each function maps them to the snake-case properties of its event.
 * Nothing is returned or stored here.
 */
import type { ValueOf } from '#web/core-ui/theme';
import { pageTracking } from '#web/platform';

export const RequestQueueAction = {
  Paused: 'paused',
  Unpaused: 'unpaused',
  BulkCancel: 'bulk_cancel',
  BulkFulfill: 'bulk_fulfill',
} as const;
/**
 * The type shares its constant's name and is the union of its values, so a caller can import both
 * at once and the plain text 'paused' is accepted too.
 */
export type RequestQueueAction = ValueOf<typeof RequestQueueAction>;

export const RequestQueueSurface = {
  ModViewWidget: 'mod_view_widget',
  MobilePagelet: 'mobile_pagelet',
} as const;
export type RequestQueueSurface = ValueOf<typeof RequestQueueSurface>;

/** Which requests a bulk action took. */
export const RequestQueueActionDescriptor = {
  SelectedRedemptions: 'selected_redemptions',
  AllRedemptions: 'all_redemptions',
} as const;
export type RequestQueueActionDescriptor = ValueOf<typeof RequestQueueActionDescriptor>;

export const RedemptionResponseAction = {
  Fulfilled: 'fulfilled',
  Canceled: 'canceled',
  Reported: 'reported',
} as const;
export type RedemptionResponseAction = ValueOf<typeof RedemptionResponseAction>;

/** The place from which the queue was opened or managed. */
export const ChannelPointsUIContext = {
  ActivityFeed: 'activity_feed',
  ChatCommand: 'chat_command',
  CreatorsSettings: 'creators_settings',
  CustomRewardModal: 'custom_reward_modal',
  DeleteModal: 'delete_modal',
  ModTools: 'chat_settings',
  ModView: 'mod_view',
  QuickAction: 'quick_action',
  RewardSelectionPane: 'reward_selection_pane',
  DashboardSearch: 'dashboard_search',
  MobilePagelet: 'mobile_pagelet',
} as const;
/**
 * The values are what gets sent, and a key can differ from its value: ModTools is sent as
 * 'chat_settings'. Renaming a key is harmless to the events, but changing a value is not.
 */
export type ChannelPointsUIContext = ValueOf<typeof ChannelPointsUIContext>;

/**
 * Without a channelID, channel_id is passed on as undefined. The optional fields of the manage
 * event become null instead.
 */
export function trackViewRequestQueue(
  uiContext: ChannelPointsUIContext,
  channelLogin: string,
  channelID?: string,
): void {
  pageTracking.track('channel_points_client_view_request_queue', {
    ui_context: uiContext,
    channel_login: channelLogin,
    channel_id: channelID,
  });
}

interface QueueEvent {
  channelID: string;
  userID: string;
  uiContext: ChannelPointsUIContext;
}

interface ManageQueueEvent extends QueueEvent {
  rewardID?: string;
  action: RequestQueueAction;
  /**
   * Belongs to bulk actions; pausing or unpausing a reward has no set of requests to describe.
   */
  actionDescriptor?: RequestQueueActionDescriptor;
}

/**
 * Missing and empty optional values are both sent as null, so the properties are present in every
 * event.
 */
export function trackManageRequestQueue(event: ManageQueueEvent): void {
  pageTracking.track('channel_points_client_manage_request_queue', {
    channel_id: event.channelID,
    user_id: event.userID,
    reward_id: event.rewardID || null,
    action: event.action,
    action_descriptor: event.actionDescriptor || null,
    ui_context: event.uiContext,
  });
}

interface RequestResponseEvent extends QueueEvent {
  redemptionID: string;
  /**
   * Tells an answer given as part of a bulk action from one given to a single request;
   * redemptionID names one request in both cases.
   */
  isBulkAction: boolean;
  action: RedemptionResponseAction;
}

export function trackRewardRequestResponse(event: RequestResponseEvent): void {
  pageTracking.track('channel_points_client_reward_request_response', {
    channel_id: event.channelID,
    user_id: event.userID,
    redemption_uuid: event.redemptionID,
    is_bulk_action: event.isBulkAction,
    action: event.action,
    ui_context: event.uiContext,
  });
}
