import type { AnalyticsClient, ReportError } from '#app/platform';

/** What is known of the stream that plays, for analytics. */
export interface TheatreTrackingSource {
  channelId?: string;
  streamId?: string;
  game?: string;
  gameId?: string;
  isPartner?: boolean;
  broadcasterSoftware?: string;
  isEncrypted?: boolean;
  isFollowing?: boolean;
  freeformTags?: readonly { name: string }[];
  costreamOrganizerChannelId?: string;
  costreamOrganizerBroadcastId?: string;
}

/** Analytics data that the theatre has and the player lacks. The getters are called for each event. */
export interface PlayerAnalyticsSessionInput extends TheatreTrackingSource {
  analytics: AnalyticsClient;
  reportError: ReportError;
  channelLogin: string;
  isLive: boolean;
  dvrVodId?: string;
  /** How the viewer came here. */
  medium?: string;
  content?: string;
  originalPlaySessionId?: string;
  raidId?: string;
  searchQueryId?: string;
  searchSessionId?: string;
  isTheatreDocked: boolean;
  isCorvale: boolean;
  getChatMode(): string;
  getIsFullscreen(): boolean;
  getItemTrackingId(): string | undefined;
  getContentClassificationLabelSet(): readonly string[];
}
