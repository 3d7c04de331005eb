export { type EventsBarCountdown, leavesIn, remainingFraction, remainingMs } from './countdown';
export { AnnouncementTimer, ExpiryReaper } from './drivers';
export type {
  CreatorGoalCategory,
  DropsPayload,
  SharedChatPayload,
} from './payloads';
export { EventsBarProvider, useEventsBar, useEventsBarSelector, useMaybeEventsBar } from './provider';
export {
  type FeaturedEvent,
  selectFeatured,
  selectSelectedEvent,
  selectVisibleEvents,
} from './selectors';
export { createEventsBarStore, type EventsBarStore, type PushOptions } from './store';
export { type EntryTexts, formatResult } from './texts';
export { NO_ANNOUNCE_MS } from './timing';
export { type EventsBarEvent, EventsBarEventType, type EventsBarInput } from './types';
