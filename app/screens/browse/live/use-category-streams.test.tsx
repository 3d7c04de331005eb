import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle, noop, Place } from '#app/platform';
import { useReportFirstPageFailure } from '#app/screens/shared/media-cards';
import { useReportStreamEnd } from '#app/theatre-session/entry';
import { createTestGraphQLClient } from '#test/kit';
import { streamMany } from '../../../../service/domains/browse/stream-many';
import { requireUser } from '../../../../service/world';
import { renderScreen } from '../../../../test/kit/navigation';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { BrowseFiltersProvider } from '../filters';
import { useCategoryStreams } from './use-category-streams';

const CHESS = { categorySlug: 'chess' };

it('useCategoryStreams reports an outage once, also to a viewer who returns after minutes away', async () => {
  vi.useFakeTimers();
  const phone = createManualLifecycle();
  lifecycle.install(phone);
  const request = vi.fn(() => ({ errors: [{ message: 'service error' }] }));
  const { client } = createTestGraphQLClient({ BrowseCategoryStreams: request });
  const report = vi.fn();
  function Streams() {
    useReportFirstPageFailure(useCategoryStreams(CHESS, noop).failure, report);
    return null;
  }
  const Screen = () => (
    <BrowseFiltersProvider categoryKey={CHESS}>
      <Streams />
    </BrowseFiltersProvider>
  );
  renderScreen(Screen, { name: 'BrowseCategory', params: CHESS }, { graphql: client });
  const pass = (minutes: number) => act(() => vi.advanceTimersByTimeAsync(minutes * 60_000));
  await pass(1);
  act(() => phone.moveTo('background'));
  await pass(6);
  act(() => phone.moveTo('active'));
  request.mockClear();
  await pass(2);
  expect(request).toHaveBeenCalled();
  expect(report).toHaveBeenCalledOnce();
});

it('useCategoryStreams keeps the further pages of a viewer who was away for minutes', async () => {
  vi.useFakeTimers();
  const phone = createManualLifecycle();
  lifecycle.install(phone);
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  streamMany(world, 'small-talk', 60);
  let streams = {} as ReturnType<typeof useCategoryStreams>;
  function Streams() {
    streams = useCategoryStreams({ categorySlug: 'small-talk' }, noop);
    return null;
  }
  const Screen = () => (
    <BrowseFiltersProvider categoryKey={{}}>
      <Streams />
    </BrowseFiltersProvider>
  );
  renderScreen(Screen, { name: 'BrowseCategory' }, { graphql: client });
  const pass = (minutes: number) => act(() => vi.advanceTimersByTimeAsync(minutes * 60_000));
  await pass(1);
  act(() => streams.loadMore());
  await pass(1);
  expect(streams.items).toHaveLength(40);
  act(() => phone.moveTo('background'));
  await pass(6);
  act(() => phone.moveTo('active'));
  await pass(1);
  expect(streams.items).toHaveLength(40);
});

it.each([
  ['watched another one for long', 30, false],
  ['found it over', 1, true],
])(
  'useCategoryStreams leaves out a stream that has ended, once the viewer has %s',
  async (_name, minutes, seesEnd) => {
    vi.useFakeTimers();
    const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
    let streams = {} as ReturnType<typeof useCategoryStreams>;
    let cover = (_isCovered: boolean) => {};
    function Streams() {
      streams = useCategoryStreams({ categorySlug: 'small-talk' }, noop);
      return null;
    }
    function Screen() {
      const [isCovered, setCovered] = useState(false);
      cover = (isCovered) => act(() => setCovered(isCovered));
      return (
        <BrowseFiltersProvider categoryKey={{}}>
          <Place isInFront={!isCovered}>
            <Streams />
          </Place>
        </BrowseFiltersProvider>
      );
    }
    renderScreen(Screen, { name: 'BrowseCategory' }, { graphql: client });
    const pass = (minutes: number) => act(() => vi.advanceTimersByTimeAsync(minutes * 60_000));
    await pass(1);
    const [first] = streams.items;
    cover(true);
    requireUser(world, first?.broadcaster.login ?? '').stream = null;
    const theatre = renderHook(() => useReportStreamEnd(seesEnd));
    await pass(minutes);
    theatre.unmount();
    cover(false);
    await pass(1);
    expect(streams.items).not.toContainEqual(first);
    expect(streams.items).not.toHaveLength(0);
  },
);
