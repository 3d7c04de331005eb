export {
  clearSelectedEvent,
  dismissEvent,
  type EventsBarAction,
  type EventsBarDispatch,
  type PushOptions,
  pushEvent,
  removeAll,
  removeEvent,
  selectEvent,
  setEventCountdown,
} from './actions';
export { type EventsBarCountdown, remainingFraction, remainingMs } from './countdown';
export { AnnouncementTimer, ExpiryReaper } from './drivers';
export type {
  CreatorGoalCategory,
  DropsPayload,
  EventsBarPayloads,
  SharedChatPayload,
} from './payloads';
export {
  EventsBarProvider,
  useEventsBarDispatch,
  useEventsBarSelector,
  useEventsBarStoreApi,
  useMaybeEventsBarDispatch,
  useMaybeEventsBarSelector,
} from './provider';
export {
  type FeaturedEvent,
  selectEventById,
  selectFeatured,
  selectSelectedEvent,
  selectVisibleEvents,
} from './selectors';
export {
  DEFAULT_ANNOUNCE_MS,
  DEFAULT_LIFETIME_SECONDS,
  ENDED_LIFETIME_SECONDS,
  NO_ANNOUNCE_MS,
} from './timing';
export { type EventsBarEvent, EventsBarEventType, type EventsBarInput } from './types';
