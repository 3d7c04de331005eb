/*
 * Defines the data that each kind of entry carries and maps the kind's value to it, so that code
 * typed by kind gets the matching payload. Pins, shoutouts and raids reuse types declared
 * elsewhere; the others are declared here.
 */
import type { RaidEvent, ShoutoutEvent } from '#app/pubsub';
import type { PinnedChatHighlightPayload } from '../kernel';

export interface PollPayload {
  pollID: string;
  title: string;
}

export interface PredictionPayload {
  predictionID: string;
}

export interface MassGiftPayload {
  gifterDisplayName: string;
  /** The giver's login; empty for an anonymous gift. */
  gifterLogin: string;
  giftCount: number;
  tier: string;
}

/**
 * The game, channel and campaign details are optional because an entry can be built before they
 * are known; the game may come from a later query.
 */
export interface DropsPayload {
  campaignID: string;
  gameName?: string;
  dropName: string;
  channelLogin?: string;
  channelDisplayName?: string;
  detailsURL?: string;
  /** The campaign's end, in ISO 8601. */
  endDate?: string;
  includesSubRequirement: boolean;
  campaignIconURL?: string;
}

/**
 * The undefined member on "start" lets code read newParticipantChannelID without checking
 * sessionType first.
 */
export type SharedChatPayload =
  | { sessionType: 'start'; newParticipantChannelID?: undefined }
  | { sessionType: 'newParticipant'; newParticipantChannelID: string };

export interface JoinRequestPayload {
  queueID: string;
  /**
   * Can be empty, when the queue accepts neither group.
   */
  acceptedViewerTypes: ('follower' | 'subscriber')[];
}

export type CreatorGoalCategory = 'follow' | 'sub' | 'zibs' | 'cheer';

export interface CreatorGoalPayload {
  goalType?: CreatorGoalCategory;
  currentAmount: number;
  targetAmount: number;
  /**
   * Set apart from the amounts: the met variant forces it to true.
   */
  isAchieved: boolean;
  description?: string;
}

/** Each kind's payload, by the kind's value. */
export interface EventsBarPayloads {
  'pinned-chat': PinnedChatHighlightPayload;
  poll: PollPayload;
  prediction: PredictionPayload;
  'mass-gift': MassGiftPayload;
  drops: DropsPayload;
  shoutout: ShoutoutEvent;
  raid: RaidEvent;
  'shared-chat': SharedChatPayload;
  'join-request': JoinRequestPayload;
  'creator-goal': CreatorGoalPayload;
}
