/*
 * Tests the push hooks and their component wrappers through the folder's index. Some tests publish
 * through the service that `setUpPage` starts for each test, and wait for the message to reach the
 * hook. Others replace `pagePubsub.subscribe` with a spy and call the recorded callbacks
 * themselves, which gives them control over gaps and timing. `setUpPage` restores spies and real
 * timers after each test.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import { act, render, renderHook, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { getGraphQLClient, type PubsubMessage, type PubsubSubscription, pagePubsub } from '../core';
import { loadPageWith, PageProviders, setUpPage } from '../testing';
import {
  type PubsubProps,
  useLatestPubsubMessage,
  usePubsubCacheUpdater,
  usePubsubListener,
  usePushedFact,
  withPubsub,
  withPubsubCacheUpdater,
} from '.';

/**
 * Both are functions because the service exists only once a test has begun; calling them at the
 * top level of the file would fail.
 */
const { service, idOf } = setUpPage();

const topicOf = (login: string) => `video-playback-by-id.${idOf(login)}`;
const publish = (topic: string, type: string, data?: unknown) =>
  service().context.publish(topic, { type, data });

test('useLatestPubsubMessage follows a topic and forgets its message in the first render with another', async () => {
  const seen: unknown[] = [];
  const { result, rerender } = renderHook(
    (topic) => {
      const latest = useLatestPubsubMessage(topic, { skipMessage: ({ type }) => type === 'noise' });
      // Collects what each render with the second topic returned, the very first included, which
      // `result.current` would no longer show.
      if (topic === topicOf('mabel')) seen.push(latest[0]);
      return latest;
    },
    { initialProps: topicOf('orla') },
  );
  expect(result.current).toEqual([null, { isSubscribing: true }]);
  await waitFor(() => expect(result.current[1]).toEqual({ isSubscribing: false }));
  publish(topicOf('orla'), 'news', 1);
  publish(topicOf('orla'), 'noise');
  await waitFor(() => expect(result.current[0]).toEqual({ type: 'news', data: 1 }));
  rerender(topicOf('mabel'));
  // A set of just null proves that there was such a render and that none of them saw the "news"
  // message of the first topic.
  expect(new Set(seen)).toEqual(new Set([null]));
});

test('usePubsubListener: a refused topic reaches onError', async () => {
  // Starts the page again without cookies, and so without the user and token that `setUpPage` had
  // put there.
  loadPageWith({});
  const onError = vi.fn();
  renderHook(() =>
    usePubsubListener({ topic: `onsite-notifications-v1.${idOf('me')}`, onMessage() {}, onError }),
  );
  await waitFor(() => expect(onError).toHaveBeenCalledOnce());
});

test('after a gap in the connection, usePushedFact reads again, and usePubsubCacheUpdater queries again', async () => {
  const query: TypedDocumentNode<{ user: { id: string; displayName: string } }, { login: string }> = gql`
    query NameAfterGap($login: String!) { user(login: $login) { id displayName } }
  `;
  const asked = { query, variables: { login: 'orla' } };
  const client = getGraphQLClient();
  // Fills the cache, because the updater ignores a gap while its query has no cached answer.
  await client.query(asked);
  // No real subscription is made, so the test decides when the gap ends. The returned function is
  // what the hooks call on unmount.
  const subscribe = vi.spyOn(pagePubsub, 'subscribe').mockReturnValue(() => {});
  const refetch = vi.fn(() => Promise.reject(new Error('offline')));
  renderHook(
    () => {
      usePushedFact({ topic: 't', fold() {}, query: { loading: false, refetch } });
      usePubsubCacheUpdater({ ...asked, topic: 't', type: 'renamed', mutator: (_message, data) => data });
    },
    { wrapper: PageProviders },
  );
  // The name "old" exists only in the cache, so seeing "Orla" again below takes an answer from the
  // service.
  client.writeQuery({ ...asked, data: { user: { id: idOf('orla'), displayName: 'old' } } });
  expect(refetch).not.toHaveBeenCalled();
  // Plays the end of a gap to the subscriptions of both hooks.
  for (const [{ resubscribed }] of subscribe.mock.calls as [PubsubSubscription][]) resubscribed?.();
  await waitFor(() => expect(refetch).toHaveBeenCalledOnce());
  await waitFor(() => expect(client.readQuery(asked)?.user.displayName).toBe('Orla'));
});

test('a topic that is live only late has missed messages', async () => {
  const resubscribed = vi.fn();
  const unsubscribe = pagePubsub.subscribe({ topic: topicOf('orla'), onMessage() {}, resubscribed });
  // Set after the subscribe call, the clock stands still 6000 ms ahead, so by that clock the topic
  // goes live at least that much later than it was asked for.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 6000);
  await waitFor(() => expect(resubscribed).toHaveBeenCalledOnce());
  // No hook owns this subscription, so no unmount would end it.
  unsubscribe();
});

test('with jitter, useLatestPubsubMessage keeps the last of a burst, and usePubsubListener keeps all', () => {
  // Must come before the messages, whose delays then pass only when the test advances the clock.
  vi.useFakeTimers();
  const subscribe = vi.spyOn(pagePubsub, 'subscribe').mockReturnValue(() => {});
  const send = (type: string) => {
    for (const [{ onMessage }] of subscribe.mock.calls as [PubsubSubscription][])
      onMessage({ type, data: 0 });
  };
  const [rendered, heard] = [new Set<string | undefined>(), new Set<string>()];
  const { unmount } = renderHook(() => {
    rendered.add(useLatestPubsubMessage('t', { jitterMSMax: 100 })[0]?.type);
    usePubsubListener({ topic: 't', jitterUpToMaxMS: 100, onMessage: ({ type }) => heard.add(type) });
  });
  send('a');
  send('b');
  // 100 ms covers the longest delay. In the first hook "b" has cancelled the timer of "a", while
  // the listener holds one timer for each. `act` is needed because a timer sets state.
  act(() => vi.advanceTimersByTime(100));
  send('c');
  // "c" is still waiting here. Both hooks clear their timers on unmount, so the next 100 ms must
  // not deliver it.
  unmount();
  vi.advanceTimersByTime(100);
  // The undefined comes from the renders before a message was delivered.
  expect([rendered, heard]).toEqual([new Set([undefined, 'b']), new Set(['a', 'b'])]);
});

test('withPubsub files messages by type, and removes the last one when the topic is skipped', async () => {
  let given: PubsubProps['pubsub'] | undefined;
  const topic = topicOf('orla');
  const Wrapped = withPubsub<{ off?: boolean }>([
    { topic, skip: ({ off = false }) => off, mapMessageTypesToProps: { up: 'start', down: 'end' } },
  ])(({ pubsub }) => {
    given = pubsub;
    return null;
  });
  const { rerender } = render(<Wrapped />);
  // Waits for the topic to be live before the first message is published.
  await waitFor(() => expect(given?.status).toEqual({ [topic]: { isSubscribing: false } }));
  publish(topic, 'up');
  await waitFor(() => expect(given?.messages).toEqual({ start: { type: 'up' } }));
  publish(topic, 'down');
  await waitFor(() => expect(given?.messages).toEqual({ start: { type: 'up' }, end: { type: 'down' } }));
  rerender(<Wrapped off />);
  // Only the name filled last, "end", is removed; "start" stays. There is no wait, because the
  // render that skips the topic already gets no message from it.
  expect(given?.messages).toEqual({ start: { type: 'up' } });
});

test('usePubsubCacheUpdater folds messages of its types into the cache, on one subscription', async () => {
  type Answer = { user: { id: string; displayName: string } };
  const query: TypedDocumentNode<Answer, { login: string }> = gql`
    query Name($login: String!) { user(login: $login) { id displayName } }
  `;
  const asked = { query, variables: { login: 'orla' } };
  await getGraphQLClient().query(asked);
  // Only counts the calls; the real subscription still runs.
  const subscribe = vi.spyOn(pagePubsub, 'subscribe');
  const onListenSuccess = vi.fn();
  const topic = topicOf('orla');
  const { rerender } = renderHook(
    () => {
      // The updater has no callback for a live topic, so a listener on the same topic tells when
      // publishing can begin.
      usePubsubListener({ topic, onMessage() {}, onListenSuccess });
      usePubsubCacheUpdater({
        query,
        variables: { login: 'orla' },
        topic,
        types: ['append'],
        skipMessage: ({ data }: PubsubMessage) => data === '?',
        mutator: ({ data }, { user }) => ({ user: { ...user, displayName: user.displayName + data } }),
      });
    },
    { wrapper: PageProviders },
  );
  // Passes new `variables`, `types` and callbacks with equal content, which must not cause another
  // subscription.
  rerender();
  await waitFor(() => expect(onListenSuccess).toHaveBeenCalled());
  publish(topic, 'other', '1');
  publish(topic, 'append', '?');
  // Only this message may count: folding all three would give "Orla1?!" instead of "Orla!".
  publish(topic, 'append', '!');
  await waitFor(() => expect(getGraphQLClient().readQuery(asked)?.user.displayName).toBe('Orla!'));
  // One call is the listener's and one the updater's; a subscription renewed by the rerender would
  // make it more.
  expect(subscribe).toHaveBeenCalledTimes(2);
});

test('withPubsubCacheUpdater takes its topic from the props, and passes them on', () => {
  const subscribe = vi.spyOn(pagePubsub, 'subscribe').mockReturnValue(() => {});
  // The options are made anew in each render, but `gql` returns the same document for the same
  // text, so only the changed topic renews the subscription.
  const Wrapped = withPubsubCacheUpdater(({ topic }: { topic: string }) => ({
    query: gql`query Viewer { currentUser { id } }`,
    topic,
    mutator: (_message, data) => data,
  }))(({ topic }: { topic: string }) => topic);
  const { container, rerender } = render(<Wrapped topic="a" />, { wrapper: PageProviders });
  rerender(<Wrapped topic="b" />);
  expect(subscribe.mock.calls.map(([{ topic }]) => topic)).toEqual(['a', 'b']);
  expect(container.textContent).toBe('b');
});
