import { joinSubscriptions, type Subscription } from '#app/platform';
import { findHostEvents, findHostModule } from './binding';
import { channelProfileHost } from './channel-profile';
import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from './events';
import {
  asRecord,
  asText,
  type ChannelProfileHostState,
  parseChannelProfileState,
  parseFeedDeepLinkPayload,
  parseSurfaceState,
} from './payloads';
import type { HostEventSource } from './registry';

/**
 * A subscription to a host event. The source defaults to the host; without a host the listener is never
 * called.
 */
type Follow<Values extends unknown[]> = (
  listener: (...values: Values) => void,
  source?: HostEventSource | null,
) => Subscription;

/** `read` gives the values for the listener, or none to drop the event. */
function follow<Values extends unknown[]>(
  event: string,
  read: (payload: unknown) => Values | undefined,
): Follow<Values> {
  return (listener, source) => {
    const events = source ?? findHostEvents(HOST_NAVIGATION_MODULE);
    if (!events) return { remove() {} };
    return events.addListener(event, (payload) => {
      const values = read(payload);
      if (values) listener(...values);
    });
  };
}

const noValues = (): [] => [];

/** Passes the parsed payload on, and drops the event when parsing fails. */
const parsed =
  <T>(parse: (payload: unknown) => T | undefined) =>
  (payload: unknown): [T] | undefined => {
    const value = parse(payload);
    return value === undefined ? undefined : [value];
  };

const flag = (name: string) =>
  parsed((payload) => {
    const value = asRecord(payload)[name];
    return typeof value === 'boolean' ? value : undefined;
  });

/** A record of the named fields alone, all of which must be of the kind. */
const fields = <Name extends string, T>(kind: 'number' | 'string', ...names: Name[]) =>
  parsed((payload) => {
    const record = asRecord(payload);
    if (names.some((name) => typeof record[name] !== kind)) return undefined;
    return Object.fromEntries(names.map((name) => [name, record[name]])) as Record<Name, T>;
  });

const numbers = <Name extends string>(...names: Name[]) => fields<Name, number>('number', ...names);
const texts = <Name extends string>(...names: Name[]) => fields<Name, string>('string', ...names);

export const subscribeActivityState = follow(HOST_EVENTS.activityState, parsed(parseSurfaceState));
export const subscribeBlockedUsersChanged = follow(HOST_EVENTS.blockedUsersChanged, (payload) => [payload]);
export const subscribeFeedDeepLink = follow(HOST_EVENTS.feedDeepLink, parsed(parseFeedDeepLinkPayload));
export const subscribeHostDevToolsRequested = follow(HOST_EVENTS.devToolsRequested, noValues);
export const subscribeSimulateZelvane = follow(HOST_EVENTS.simulateZelvane, texts('event'));
export const subscribeSimulateTopChatCallout = follow(
  HOST_EVENTS.simulateTopChatCallout,
  texts('calloutType'),
);

export const subscribeBrowseCategoryState = follow(
  HOST_EVENTS.browseCategoryState,
  parsed((payload) => {
    const { categorySurfaceID, visible } = asRecord(payload);
    if (typeof categorySurfaceID !== 'string' || typeof visible !== 'boolean') return undefined;
    return { categorySurfaceID, visible };
  }),
);

export const subscribeClipsPagerRequestMore = follow(
  HOST_EVENTS.clipsPagerRequestMore,
  parsed((payload) => asText(asRecord(payload).sessionId)),
);
export const subscribeClipsPagerClosed = follow(
  HOST_EVENTS.clipsPagerClosed,
  (payload): [sessionId: string, reason?: 'openFailed'] | undefined => {
    const { sessionId, reason } = asRecord(payload);
    const id = asText(sessionId);
    return id ? [id, reason === 'openFailed' ? reason : undefined] : undefined;
  },
);

export const subscribeStoriesViewerClosed = follow(
  HOST_EVENTS.storiesViewerClosed,
  parsed((payload) => {
    const { allStoriesViewed, channelId } = asRecord(payload);
    if (typeof allStoriesViewed !== 'boolean' || typeof channelId !== 'string') return undefined;
    return { allStoriesViewed, channelId };
  }),
);

const subscribeStoriesChanged = follow(HOST_EVENTS.storiesChanged, noValues);
const subscribeStoryDeleted = follow(HOST_EVENTS.storyDeleted, noValues);

export const subscribeStoryMutations: Follow<[]> = (listener, source) =>
  joinSubscriptions(subscribeStoriesChanged(listener, source), subscribeStoryDeleted(listener, source));

/** Subscribes to whether the host wants the theatre's content to play. */
export const subscribeHostTheatrePlayIntent = follow(HOST_EVENTS.theatrePlayIntent, flag('playing'));
export const subscribeHostTheatrePlayback = follow(HOST_EVENTS.theatrePlayback, flag('playing'));
export const subscribeTheatreDock = follow(HOST_EVENTS.theatreDocked, flag('docked'));
/** Subscribes to the mini player's position, in percent of the way across and down. */
export const subscribeTheatreMiniPosition = follow(HOST_EVENTS.theatreMiniPosition, numbers('x', 'y'));
export const subscribeTheatreMiniSize = follow(HOST_EVENTS.theatreMiniSize, numbers('width', 'height'));
export const subscribeTheatreRestoredToFullScreen = follow(HOST_EVENTS.theatreRestored, noValues);

/** Whether the host sends this event, which it announces with a value of this name. */
export const hostEmitsTheatreRestoredToFullScreen = (): boolean =>
  findHostModule(HOST_NAVIGATION_MODULE)?.emitsTheatreRestoredToFullScreen === true;

const MINIMIZE_TARGETS = ['miniPlayer', 'pictureInPicture'] as const;
const MINIMIZE_OUTCOMES = ['completed', 'cancelled', 'failed'] as const;

export interface TheatreMinimizeOutcome {
  target: (typeof MINIMIZE_TARGETS)[number];
  outcome: (typeof MINIMIZE_OUTCOMES)[number];
}

export const subscribeTheatreMinimizeOutcome = follow(
  HOST_EVENTS.theatreMinimized,
  parsed((payload): TheatreMinimizeOutcome | undefined => {
    const record = asRecord(payload);
    const target = MINIMIZE_TARGETS.find((known) => known === record.target);
    const outcome = MINIMIZE_OUTCOMES.find((known) => known === record.outcome);
    return target && outcome && { target, outcome };
  }),
);

const subscribeSharedChannelProfileState = follow(
  HOST_EVENTS.channelProfileState,
  parsed(parseChannelProfileState),
);

/** Subscribes to the state of every channel-profile surface. */
export const subscribeAnyChannelProfileState = (
  listener: (state: ChannelProfileHostState) => void,
): Subscription =>
  channelProfileHost.isAvailable
    ? channelProfileHost.subscribeToAll(listener)
    : subscribeSharedChannelProfileState(listener);

/** Subscribes to the state of one channel-profile surface. */
export function subscribeChannelProfileState(
  profileSurfaceID: string,
  listener: (state: ChannelProfileHostState) => void,
  source?: HostEventSource | null,
): Subscription {
  if (!source && channelProfileHost.isAvailable)
    return channelProfileHost.subscribe(profileSurfaceID, listener);
  return subscribeSharedChannelProfileState((state) => {
    if (state.profileSurfaceID === profileSurfaceID) listener(state);
  }, source);
}
