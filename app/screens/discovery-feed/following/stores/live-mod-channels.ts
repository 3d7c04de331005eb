/*
 * Loads the channels that a viewer moderates and follows, page by page, and keeps the live ones in
 * a store. A refresh starts a load or joins the one in flight, and the result is published only
 * after the last page has arrived. A generation counter ties each load to its start, so a newer
 * load or a cancel makes the older one end without touching the state.
 */
import { createStore } from 'zustand/vanilla';
import { shallow } from 'zustand/vanilla/shallow';
import { type DocumentType, graphql } from '#app/graphql';

export const FollowingLiveModChannelsDocument = graphql(`
  query FollowingLiveModChannels($after: Cursor) {
    currentUser {
      id
    }
    moderatedChannels(first: 100, after: $after) {
      pageInfo {
        hasNextPage
      }
      edges {
        cursor
        node {
          id
          login
          displayName
          profileImageURL(width: 70)
          self {
            isModerator
            follower {
              followedAt
            }
          }
          broadcastSettings {
            id
            title
          }
          stream {
            id
            viewersCount
            game {
              id
              displayName
            }
          }
        }
      }
    }
  }
`);

export type LiveModChannelsPage = DocumentType<typeof FollowingLiveModChannelsDocument>;
type Edges = NonNullable<NonNullable<LiveModChannelsPage['moderatedChannels']>['edges']>;
export type LiveModChannel = NonNullable<NonNullable<Edges[number]>['node']>;

interface LiveModChannelsState {
  /**
   * Null before the first refresh and after a reset.
   */
  viewerID: string | null;
  /** The live channels that the viewer both moderates and follows, most viewers first. */
  channels: readonly LiveModChannel[];
  /** The first failure since the last successful load. */
  error: Error | null;
  /** Loads all pages, or joins this viewer's load in flight. Never rejects. */
  refresh(viewerID: string): Promise<void>;
  /** Drops the load in flight, and with `reset` the state too. */
  cancel(reset?: boolean): void;
}

/**
 * Equal counts give 0, so the login decides: big with 20 viewers comes first, then alpha and beta
 * with 10 each.
 */
const byViewers = (a: LiveModChannel, b: LiveModChannel) =>
  (b.stream?.viewersCount ?? 0) - (a.stream?.viewersCount ?? 0) ||
  (a.login ?? '').localeCompare(b.login ?? '');

/**
 * Only a change in these values makes a reload replace the list. A newly displayed field must be
 * added here, or its updates won't reach subscribers. Absent values stay in as undefined, so each
 * channel fills the same number of places.
 */
const renderedFields = ({ stream, ...channel }: LiveModChannel) => [
  channel.id,
  channel.login,
  channel.displayName,
  channel.profileImageURL,
  channel.broadcastSettings?.title,
  stream?.id,
  stream?.viewersCount,
  stream?.game?.id,
  stream?.game?.displayName,
];

export function createLiveModChannelsStore(
  fetchPage: (after: string | null) => Promise<LiveModChannelsPage | undefined>,
) {
  // Rises with each new load and each cancel. A load is current only while this equals the number
  // it started with.
  let generation = 0;
  let inFlight: Promise<void> | null = null;

  /** Resolves with null once the load is superseded. */
  async function fetchAll(viewerID: string, isCurrent: () => boolean): Promise<LiveModChannel[] | null> {
    // Keyed by id, so a channel that appears on two pages is kept once, with its later data.
    const kept = new Map<string, LiveModChannel>();
    const cursors = new Set<string>();
    let after: string | null = null;
    while (true) {
      const page = await fetchPage(after);
      // Must come before the viewer check, or a late response for the previous viewer would clear
      // the new viewer's channels.
      if (!isCurrent()) return null;
      if (page?.currentUser?.id !== viewerID) {
        // Other failures keep the earlier channels, but these may belong to someone else.
        store.setState({ channels: [] });
        throw new Error('Moderated channels returned a different viewer');
      }
      if (!page.moderatedChannels) throw new Error('Moderated channels unavailable');
      const { edges, pageInfo } = page.moderatedChannels;
      for (const edge of edges ?? []) {
        const node = edge?.node;
        if (node?.stream && node.self?.isModerator && node.self.follower) kept.set(node.id, node);
      }
      if (!pageInfo?.hasNextPage) return [...kept.values()].sort(byViewers);
      after = edges?.at(-1)?.cursor ?? null;
      // A missing or repeated cursor would request the same pages forever.
      if (!after || cursors.has(after)) throw new Error('Moderated channels pagination did not advance');
      cursors.add(after);
    }
  }

  function publish(loaded: LiveModChannel[]): void {
    const { channels, error } = store.getState();
    const isSame = shallow(channels.flatMap(renderedFields), loaded.flatMap(renderedFields));
    // When only the error has to go, the old array is kept, so selectors of the channels see no
    // change.
    if (!isSame || error) store.setState({ channels: isSame ? channels : loaded, error: null });
  }

  async function load(viewerID: string, isCurrent: () => boolean): Promise<void> {
    try {
      const loaded = await fetchAll(viewerID, isCurrent);
      if (loaded && isCurrent()) publish(loaded);
    } catch (failure) {
      // A repeated failure keeps the first error and doesn't notify subscribers again.
      if (!isCurrent() || store.getState().error) return;
      store.setState({ error: failure instanceof Error ? failure : new Error(String(failure)) });
    } finally {
      // A superseded load must leave this alone, because it may already hold the newer load's
      // promise.
      if (isCurrent()) inFlight = null;
    }
  }

  const store = createStore<LiveModChannelsState>((set, get) => ({
    viewerID: null,
    channels: [],
    error: null,
    refresh(viewerID) {
      const isSameViewer = get().viewerID === viewerID;
      if (isSameViewer && inFlight) return inFlight;
      // Raised before the state is set, so the old load is already outdated when subscribers hear
      // of the new viewer.
      const startedIn = ++generation;
      if (!isSameViewer) set({ viewerID, channels: [], error: null });
      inFlight = load(viewerID, () => startedIn === generation);
      return inFlight;
    },
    cancel(reset = true) {
      generation++;
      inFlight = null;
      if (reset) set({ viewerID: null, channels: [], error: null });
    },
  }));
  return store;
}
