import { clock } from '#app/platform';
import type { EventsBarInputContext } from '../inputs';

/** A service lives for one channel: the host remounts it for the next. */
export interface EventServiceProps {
  channelId: string;
  channelLogin: string;
  currentUserID: string | undefined;
  isLive: boolean;
}

/** The context that event adapters take, with the current time. */
export const inputContext = (
  channelId: string,
  announcementText: string,
  displayText: string,
): EventsBarInputContext => ({ channelId, announcementText, displayText, nowMs: clock().now() });
