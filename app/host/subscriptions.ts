import { joinSubscriptions, type Subscription } from '#app/platform';
import { type HostFields, subscribeToHost } from './binding';
import { channelProfileHost } from './channel-profile';
import { HOST_EVENTS, type HostEvent } from './events';
import { findNavigationModule } from './navigation';
import {
  asText,
  type ChannelProfileHostState,
  parseChannelProfileState,
  parseFeedDeepLinkPayload,
  parseMinimizeOutcome,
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
const follow =
  <Payload, Values extends unknown[]>(
    event: HostEvent<Payload>,
    read: (payload: HostFields<Payload>) => Values | undefined,
  ): Follow<Values> =>
  (listener, source) =>
    subscribeToHost(
      event,
      (payload) => {
        const values = read(payload);
        if (values) listener(...values);
      },
      source ?? undefined,
    );

const noValues = (): [] => [];

/** Passes the parsed payload on, and drops the event when parsing fails. */
const parsed =
  <Payload, T>(parse: (payload: Payload) => T | undefined) =>
  (payload: Payload): [T] | undefined => {
    const value = parse(payload);
    return value === undefined ? undefined : [value];
  };

const flag = <Name extends string>(name: Name) =>
  parsed((payload: Record<Name, unknown>) => {
    const value = payload[name];
    return typeof value === 'boolean' ? value : undefined;
  });

/** A record of the named fields alone, all of which must be of the kind. */
const fields = <Name extends string, T>(kind: 'number' | 'string', ...names: Name[]) =>
  parsed((payload: Record<Name, unknown>) => {
    if (names.some((name) => typeof payload[name] !== kind)) return undefined;
    return Object.fromEntries(names.map((name) => [name, payload[name]])) as Record<Name, T>;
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
  parsed(({ categorySurfaceID, visible }) => {
    if (typeof categorySurfaceID !== 'string' || typeof visible !== 'boolean') return undefined;
    return { categorySurfaceID, visible };
  }),
);

export const subscribeClipsPagerRequestMore = follow(
  HOST_EVENTS.clipsPagerRequestMore,
  parsed(({ sessionId }) => asText(sessionId)),
);
export const subscribeClipsPagerClosed = follow(
  HOST_EVENTS.clipsPagerClosed,
  ({ sessionId, reason }): [sessionId: string, reason?: 'openFailed'] | undefined => {
    const id = asText(sessionId);
    return id ? [id, reason === 'openFailed' ? reason : undefined] : undefined;
  },
);

export const subscribeStoriesViewerClosed = follow(
  HOST_EVENTS.storiesViewerClosed,
  parsed(({ allStoriesViewed, channelId }) => {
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
  findNavigationModule()?.emitsTheatreRestoredToFullScreen === true;

export const subscribeTheatreMinimizeOutcome = follow(
  HOST_EVENTS.theatreMinimized,
  parsed(parseMinimizeOutcome),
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
