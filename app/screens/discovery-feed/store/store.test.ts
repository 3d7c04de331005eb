/*
 * Tests the feed store through its public actions, with requests that each test answers or fails
 * by hand. `setUp` builds a store on fake dependencies and keeps the queries in `asked`, in order
 * of sending, so an index names one request and answers can come late or out of order. A usual
 * test opens a feed with a first page, calls more actions, settles the promises and then compares
 * the shown rows. Started loads are left unawaited with `void`, since they can finish only after
 * the test has answered them.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type {
  FeedEdge,
  FeedItemsAnswer,
  FeedItemsPage,
  FeedItemsVariables,
  RecapCard,
  VideoContent,
} from '../model';
import { adEdge, clipEdge, edgeOf, streamEdge } from '../testing/edges';
import {
  createFeedStore,
  EMPTY_EDGES,
  type FeedRequestTrackRecord,
  type FeedStoreDeps,
  feedKey,
  hiddenChannelId,
  loadedFromCategory,
  projectFeedState,
  type SeatedEdge,
  selectSessionView,
} from '.';

const LIVE = feedKey('live');
const CLIPS = feedKey('clips');

/**
 * The defaults describe a feed that goes on: there is a next cursor and no end. `more` is spread
 * last, so a test overrides just what it is about.
 */
const pageOf = (edges: FeedEdge[], more: Partial<FeedItemsPage> = {}): FeedItemsPage => ({
  edges: edges as FeedItemsPage['edges'],
  session: { id: 'backend' },
  fallbackCursor: 'next',
  recommendedLimit: 12,
  isEndOfContent: false,
  shouldNotDedupe: false,
  watchBehavior: null,
  ...more,
});

let ids = 0;
beforeEach(() => {
  ids = 0;
});

/** A store whose requests the test resolves by hand, in any order. */
function setUp(more: Partial<FeedStoreDeps> = {}) {
  const asked: { variables: FeedItemsVariables; answer(page: FeedItemsPage | null): void; fail(): void }[] =
    [];
  const tracked: FeedRequestTrackRecord[] = [];
  const store = createFeedStore({
    query: (variables) =>
      new Promise<FeedItemsAnswer>((resolve, reject) =>
        asked.push({
          variables,
          answer: (page) => resolve({ feedItems: page }),
          fail: () => reject(new Error('offline')),
        }),
      ),
    track: (record) => void tracked.push(record),
    // Ids, ad sessions and the clock draw on one counter, so no two values in a test are equal and
    // each reading of the time is later than the last.
    createId: () => `id-${++ids}`,
    createAdAttributes: () => ({
      firstFeedAdSessionID: `ad-${++ids}`,
      isLumettaOnboardingRequest: false,
      isSubfeedsEligible: false,
    }),
    now: () => ++ids,
    getRecommendationsContext: () => ({
      platform: 'android',
      clientApp: 'android',
      pageviewLocation: 'mobile_discovery_feed',
      pageviewMedium: 'feed',
    }),
    getSupportedClipVideoCodecs: () => undefined,
    buildPendingInteractions: () => [],
    maxInactiveSessions: 1,
    ...more,
  });
  const state = store.getState;
  const session = (key = LIVE) => {
    const found = state().sessions[key];
    if (!found) throw new Error(`no session ${key}`);
    return found;
  };
  const rows = (key = LIVE) => session(key).filteredEdges;
  const names = (key = LIVE) => projectFeedState(state()).sessions[key]?.contentIds;
  const answer = async (index: number, page: FeedItemsPage | null) => {
    asked[index]?.answer(page);
    await settle();
  };
  const fail = async (index: number) => {
    asked[index]?.fail();
    await settle();
  };
  // Relies on `fetchInitial` sending its request before it first yields: `asked.length - 1` is
  // read at once and has to point at that request.
  const open = async (page: FeedItemsPage, key = LIVE) => {
    state().setSubfeed(key === LIVE ? 'live' : 'clips');
    void state().fetchInitial(key);
    await answer(asked.length - 1, page);
  };
  return { store, state, session, rows, names, asked, tracked, answer, fail, open };
}

function deferred<T>() {
  let resolve: (value: T) => void = () => {};
  const promise = new Promise<T>((done) => {
    resolve = done;
  });
  return { promise, resolve };
}

/**
 * A timer fires after the promise callbacks that are already queued, and those that they queue in
 * turn, so a chain of awaits in the store has run by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

// Five loaded edges still count as the small first stage, so the second request asks for 5; with
// six the limit is max(10, 12) = 12. The second page has neither session nor cursor, yet the third
// request repeats `backend` and `next`, so missing values must not erase the earlier ones.
it('createFeedStore requests a small first page, then larger ones, and names the requester', async () => {
  const { state, asked, answer, open, session, tracked, names } = setUp();
  await open(pageOf([1, 2, 3, 4, 5].map((n) => streamEdge(n))));
  void state().fetchMore(LIVE);
  // One at a time.
  void state().fetchMore(LIVE);
  await answer(1, pageOf([streamEdge(5), streamEdge(6)], { session: null, fallbackCursor: null }));
  void state().fetchMore(LIVE);
  expect(asked.map(({ variables }) => variables.input)).toMatchObject([
    { limit: 5, sessionID: expect.not.stringMatching('backend') },
    { limit: 5, sessionID: 'backend', fallbackCursor: 'next' },
    { limit: 12, sessionID: 'backend', fallbackCursor: 'next' },
  ]);
  expect(names()).toEqual(['s1', 's2', 's3', 's4', 's5', 's6']);
  expect(session().requestIdByContentId.get('FeedStream:s6')).toBe(asked[1]?.variables.input.requestID);
  expect(tracked.map(({ phase, status, isPagination }) => [phase, status, isPagination])).toEqual([
    ['request', undefined, false],
    ['response', 'success', false],
    ['request', undefined, true],
    ['response', 'success', true],
    ['request', undefined, true],
  ]);
});

// Pages are counted, not attempts: three failures leave the count alone, the repeated item makes
// it 1, a new item sets it back to 0, and then an empty page and a null page make 2, which ends
// the feed.
it('createFeedStore ends after two pages without anything new, but not after pages that failed', async () => {
  const { state, answer, fail, open, session, asked } = setUp();
  const known = streamEdge(1);
  await open(pageOf([known]));
  for (const index of [1, 2, 3]) {
    void state().fetchMore(LIVE);
    await fail(index);
    expect(session()).toMatchObject({ paginationStatus: 'error', localEndOfContent: false });
  }
  void state().fetchMore(LIVE);
  await answer(4, pageOf([streamEdge(1)]));
  void state().fetchMore(LIVE);
  await answer(5, pageOf([streamEdge(2)]));
  expect(session().emptyPageCount).toBe(0);
  void state().fetchMore(LIVE);
  await answer(6, pageOf([]));
  void state().fetchMore(LIVE);
  await answer(7, null);
  expect(session()).toMatchObject({ localEndOfContent: true, backendEndOfContent: false });
  void state().fetchMore(LIVE);
  expect(asked).toHaveLength(8);
});

it('createFeedStore ends after five pages in a row without anything that it can show', async () => {
  const { state, answer, fail, open, session, asked } = setUp();
  const unknown = () => pageOf([edgeOf({ __typename: 'FeedPoll', content: { id: 'p' } } as never)]);
  await open(unknown());
  void state().fetchMore(LIVE);
  await fail(1);
  // An empty list has no footer that could tell.
  expect(selectSessionView(state(), LIVE).hasError).toBe(true);
  // The page with `s1` sets the count back. Without that, the pages before it would add to the
  // five after it, and the feed would end too early for the check inside the loop, which expects
  // it open before every request.
  const pages = [unknown, unknown, () => pageOf([streamEdge(1)]), ...Array(5).fill(unknown)];
  for (const page of pages) {
    expect(session().localEndOfContent).toBe(false);
    void state().fetchMore(LIVE);
    await answer(asked.length - 1, page());
  }
  expect(session().localEndOfContent).toBe(true);
});

it('createFeedStore can retry after a failed first page', async () => {
  const { state, answer, fail, session } = setUp();
  state().setSubfeed('live');
  void state().fetchInitial(LIVE);
  await fail(0);
  expect(selectSessionView(state(), LIVE)).toMatchObject({ hasError: true, loading: false });
  void state().fetchInitial(LIVE);
  // A null page is a failure when it comes first, whereas later in the feed it counts as an empty
  // page.
  await answer(1, null);
  expect(session().initialStatus).toBe('error');
  void state().repeatFailedInitial(LIVE);
  expect(selectSessionView(state(), LIVE)).toMatchObject({ hasError: true, loading: false });
  await answer(2, pageOf([streamEdge(1)]));
  expect(session().initialStatus).toBe('ready');
});

it('createFeedStore ignores stale responses', async () => {
  const { state, answer, open, asked, session, names, tracked } = setUp();
  await open(pageOf([streamEdge(1)]));
  void state().fetchMore(LIVE);
  // The refresh overtakes the pending `fetchMore`, and the second refresh overtakes the first, so
  // of requests 1 to 3 just the last may fill the feed.
  void state().refresh(LIVE);
  expect(selectSessionView(state(), LIVE)).toMatchObject({
    isRefreshing: true,
    loading: false,
    generation: 1,
  });
  void state().refresh(LIVE);
  await answer(1, pageOf([streamEdge(2)]));
  await answer(2, pageOf([streamEdge(3)]));
  expect(session().edges).toBe(EMPTY_EDGES);
  await answer(3, pageOf([streamEdge(4)]));
  expect(names()).toEqual(['s4']);
  expect(tracked.filter(({ phase }) => phase === 'response')).toHaveLength(2);

  // The screen goes, and comes again with the same store.
  void state().refresh(LIVE);
  // After this pair the sessions are gone, and the late answer to request 4 must not bring one
  // back, although the store is armed again.
  state().dispose();
  state().rearm();
  await answer(4, pageOf([streamEdge(5)]));
  expect(state().sessions).toEqual({});
  await open(pageOf([streamEdge(6)]));
  expect([names(), asked.length]).toEqual([['s6'], 6]);
});

it('createFeedStore shows the host’s preload if it arrives first and has items', async () => {
  const preload = deferred<FeedItemsPage | null>();
  const awaitHostPreload = vi.fn(() => preload.promise);
  const { state, answer, fail, names, session } = setUp({ awaitHostPreload });
  state().setSubfeed('live');
  void state().fetchInitial(LIVE);
  // The preload settles while request 0 is pending, so the failure that follows must not replace
  // its rows with an error.
  preload.resolve(pageOf([streamEdge(1)]));
  await settle();
  await fail(0);
  expect(names()).toEqual(['s1']);
  // The preload serves the first load alone: neither this refresh nor the start of the clips tab
  // asks for it again, and a failed refresh ends in an error.
  void state().refresh(LIVE);
  await fail(1);
  expect(session().initialStatus).toBe('error');
  state().setSubfeed('clips');
  void state().fetchInitial(CLIPS);
  await answer(2, pageOf([clipEdge(1)]));
  expect(awaitHostPreload).toHaveBeenCalledOnce();

  const empty = setUp({ awaitHostPreload: async () => pageOf([]) });
  await empty.open(pageOf([streamEdge(2)]));
  expect(empty.names()).toEqual(['s2']);
});

it('createFeedStore places the linked clip first, and once, also if only a second attempt loads', async () => {
  const linked = clipEdge(1);
  const { state, answer, fail, names, session } = setUp({ fetchLinkedClip: async () => linked });
  state().setSubfeed('clips');
  void state().refresh(CLIPS, { clipSlug: 'clip-1', seedClipSlug: 'clip-1', sourceItemTrackingId: 't' });
  await fail(0);
  // This refresh names no clip, yet the link and its tracking id survive the failed attempt and
  // still apply.
  void state().refresh(CLIPS);
  await answer(1, pageOf([clipEdge(2), clipEdge(1)]));
  expect(names(CLIPS)).toEqual(['c1', 'c2']);
  expect(session(CLIPS)).toMatchObject({ injectedClipContentId: 'FeedClip:c1', referralItemTrackingId: 't' });
  void state().fetchMore(CLIPS);
  // The service switches deduplication off here, so `c2` appears twice, but the linked `c1` is
  // still kept from coming again.
  await answer(2, pageOf([clipEdge(1), clipEdge(2)], { shouldNotDedupe: true }));
  expect(names(CLIPS)).toEqual(['c1', 'c2', 'c2']);
  state().clearReferral(CLIPS);
  expect(session(CLIPS).referralItemTrackingId).toBeNull();
});

it('createFeedStore shows a linked clip that the viewer had hidden with its channel', async () => {
  const { state, answer, names } = setUp({ fetchLinkedClip: async () => clipEdge(1) });
  state().setSubfeed('clips');
  // `c1` is hidden in two ways, by its own id and by its channel's, and opening the link has to
  // lift both. `c3` shows that other hidden items stay hidden.
  for (const id of ['c1', hiddenChannelId('1'), 'c3']) state().hideItem(id);
  void state().refresh(CLIPS, { clipSlug: 'clip-1' });
  await answer(0, pageOf([clipEdge(2), clipEdge(3)]));
  expect(names(CLIPS)).toEqual(['c1', 'c2']);
});

it('createFeedStore never moves a row that the viewer has reached', async () => {
  const recap = edgeOf({ __typename: 'FeedRecap', id: 'r' });
  const card = { creatorId: '1', clipCount: 1 } as RecapCard;
  const seatedEdge: SeatedEdge = {
    edge: edgeOf({ __typename: 'FeedVideo', content: { id: 'v' } as VideoContent }),
    slot: 2,
  };
  const page = () => pageOf([streamEdge(1), recap, streamEdge(2), streamEdge(3)]);
  // At index 0 both arrivals land ahead of the viewer: the video goes in at 2, then the recap at
  // 1, and the video is placed at 2 again. At index 1 the recap would push the reached row down,
  // so it stays out. At index 2 the video would take the reached place as well.
  const typesAt = async (currentIndex: number) => {
    const recaps = deferred<RecapCard[]>();
    const seat = deferred<SeatedEdge>();
    const { state, open, rows } = setUp({
      fetchRecaps: () => recaps.promise,
      fetchSeatedEdge: () => seat.promise,
    });
    await open(page());
    state().setCurrentIndex(LIVE, currentIndex);
    seat.resolve(seatedEdge);
    await settle();
    recaps.resolve([card]);
    await settle();
    return rows().map(({ node }) => node?.__typename.replace('Feed', ''));
  };
  expect(await typesAt(0)).toEqual(['Stream', 'Recap', 'Video', 'Stream', 'Stream']);
  expect(await typesAt(1)).toEqual(['Stream', 'Stream', 'Video', 'Stream']);
  expect(await typesAt(2)).toEqual(['Stream', 'Stream', 'Stream']);
});

it('createFeedStore reads the seated video again, but never for a feed that has since been refreshed', async () => {
  const seatAt = (position: number): SeatedEdge => {
    const content = { id: 'v', self: { viewingHistory: { position } } } as VideoContent;
    return { edge: edgeOf({ __typename: 'FeedVideo', content }), slot: 1 };
  };
  const reads: ReturnType<typeof deferred<SeatedEdge>>[] = [];
  const fetchSeatedEdge = () => {
    const read = deferred<SeatedEdge>();
    reads.push(read);
    return read.promise;
  };
  const { state, open, rows, answer } = setUp({ fetchSeatedEdge });
  const answerRead = async (index: number, position: number) => {
    reads[index]?.resolve(seatAt(position));
    await settle();
    return rows().flatMap(({ node }) =>
      node?.__typename === 'FeedVideo' ? node.content?.self.viewingHistory.position : [],
    );
  };
  await open(pageOf([streamEdge(1), streamEdge(2)]));
  // The load has begun a read that is still pending, so asking again starts no second one.
  void state().rereadSeatedEdge();
  expect(reads).toHaveLength(1);
  expect(await answerRead(0, 754)).toEqual([754]);
  void state().rereadSeatedEdge();
  expect(await answerRead(1, 3000)).toEqual([3000]);
  // Read 2 is under way when the refresh brings about read 3. Once 3 has put 3600 in place, the
  // late answer of read 2 belongs to the former feed and is dropped.
  void state().rereadSeatedEdge();
  void state().refresh(LIVE);
  await answer(1, pageOf([streamEdge(1), streamEdge(2)]));
  expect(await answerRead(3, 3600)).toEqual([3600]);
  expect(await answerRead(2, 3000)).toEqual([3600]);
});

it('createFeedStore leaves the other creators’ items of a shelf when one of them is blocked', async () => {
  const { state, open, rows } = setUp();
  const items = [clipEdge(1), clipEdge(2)].map(({ node }) => node);
  await open(pageOf([edgeOf({ __typename: 'FeedShelf', headerAccessory: null, items } as FeedEdge['node'])]));
  state().blockUsers(['1']);
  expect(rows()[0]?.node).toMatchObject({ items: [{ content: { id: 'c2' } }] });
});

it('createFeedStore leaves what is of a rejected category out of a shelf', async () => {
  const { state, open, rows } = setUp();
  const items = ['7', '8'].map((id, index) => clipEdge(index + 1, { game: { id } as never }).node);
  await open(pageOf([edgeOf({ __typename: 'FeedShelf', headerAccessory: null, items } as never)]));
  // `loadedFromCategory` has to look inside shelves: the clip of category 7 is not a row of its
  // own, and hiding the ids that come back takes it out of the shelf.
  for (const id of loadedFromCategory(state(), '7')) state().hideItem(id);
  expect(rows()[0]?.node).toMatchObject({ items: [{ content: { id: 'c2' } }] });
});

it('createFeedStore names no blocked person as a reason or a guest', async () => {
  const { state, open, rows } = setUp();
  const [blocked, guest] = ['8', '9'].map((id) => ({ __typename: 'User', id, displayName: id }));
  const because = (subject: object | undefined) => ({
    kind: 'WATCH_HISTORY',
    subject,
    lines: [{ slot: 'HEADING', tokens: [subject] }],
  });
  const withGuests = ({ node, ...edge }: FeedEdge) => {
    const { content } = node as { content?: object };
    return {
      ...edge,
      node: { ...node, content: { ...content, stagemateGuests: [blocked, guest] } },
    } as never;
  };
  const shelf = edgeOf({
    __typename: 'FeedShelf',
    headerAccessory: null,
    items: [clipEdge(2).node],
  } as never);
  await open(
    pageOf([
      { ...streamEdge(1), explanation: because(blocked) as never },
      withGuests(clipEdge(3)),
      { ...shelf, explanation: because(blocked) as never },
      { ...streamEdge(4), explanation: because(guest) as never },
    ]),
  );
  expect(rows()).toHaveLength(4);
  // Blocking `8` costs the first stream its explanation and the clip one guest, but the shelf
  // disappears, because its heading would name that person. The explanation about `9` stays.
  state().blockUsers(['8']);
  expect(rows()).toMatchObject([
    { explanation: null },
    { node: { content: { stagemateGuests: [guest] } } },
    { explanation: { subject: guest } },
  ]);
});

it('createFeedStore filters out blocked, hidden and unrenderable items', async () => {
  const { state, open, names, rows, store } = setUp();
  const shelf = edgeOf({ __typename: 'FeedShelf', headerAccessory: null, items: [] });
  await open(
    pageOf([
      streamEdge(1),
      streamEdge(2, { broadcaster: null }),
      adEdge('a1'),
      shelf,
      clipEdge(3),
      streamEdge(4),
      edgeOf(null),
    ]),
  );
  expect(names()).toEqual(['s1', 'a1', 'c3', 's4']);
  state().blockUsers(['4', '']);
  state().hideItem('c3');
  state().removeAd('a1');
  expect(names()).toEqual(['s1']);
  const listener = vi.fn();
  store.subscribe(listener);
  // Neither call changes anything, as `4` is blocked already and `other` was not hidden, so
  // subscribers must not be woken.
  state().blockUsers(['4']);
  state().unhideItem('other');
  expect(listener).not.toHaveBeenCalled();
  const before = rows();
  // Here the set of hidden ids does grow, but no row matches, so the same array has to come back
  // and views that select it need not render again.
  state().hideItem('unknown');
  expect(rows()).toBe(before);
  state().unhideItem('c3');
  expect([names(), state().lastUnhiddenItemId]).toEqual([['s1', 'c3'], 'c3']);
  state().hideItem(hiddenChannelId('1'));
  expect(names()).toEqual(['c3']);
  // The second argument names the card to report as brought back, since the channel's id is not
  // that of a row.
  state().unhideItem(hiddenChannelId('1'), 's1');
  expect([names(), state().lastUnhiddenItemId]).toEqual([['s1', 'c3'], 's1']);
});

it('createFeedStore keeps the sessions of other filters, as many as allowed', async () => {
  const { state, open } = setUp();
  await open(pageOf([streamEdge(1)]));
  const focus = state().feedFocusId;
  state().setSubfeed('live');
  expect(state().feedFocusId).toBe(focus);
  // One inactive session is allowed. Opening `a` makes `live:all` the inactive one; opening `b`
  // puts `a` in that place, and the oldest is dropped.
  for (const categoryID of ['a', 'b']) {
    state().setSubfeed('live', { type: 'category', categoryID });
    await state().seed(feedKey('live', { type: 'category', categoryID }), pageOf([streamEdge(2)]));
  }
  expect(state().feedFocusId).not.toBe(focus);
  expect(Object.keys(state().sessions)).toEqual(['live:category:a', 'live:category:b']);
  expect([state().claimClipDeepLink('x'), state().claimClipDeepLink('x')]).toEqual([true, false]);
});

it('createFeedStore keeps a chip’s cards for an hour', async () => {
  let now = 1;
  const { state, open, names } = setUp({ now: () => now });
  await open(pageOf([streamEdge(1)]));
  const returnAt = (time: number) => {
    state().setSubfeed('live', { type: 'category', categoryID: 'a' });
    now = time;
    state().setSubfeed('live');
    return names();
  };
  // The page was fetched at time 1. At 3,600,000 its age is 3,599,999 ms and the cards stay; one
  // millisecond later it is exactly an hour and the session starts empty.
  expect(returnAt(3_600_000)).toEqual(['s1']);
  expect(returnAt(3_600_001)).toEqual([]);
});
