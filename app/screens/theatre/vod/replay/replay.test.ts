import { beforeEach, expect, it, vi } from 'vitest';
import { createReplay, type ReplayOptions, type ReplayPageRequest } from './replay';
import { mergeReplayComments } from './rules';
import { samplePage } from './testing';

beforeEach(() => void vi.useFakeTimers());

function startReplay(options: Partial<ReplayOptions> = {}) {
  const fetchPage = vi.fn(async (request: ReplayPageRequest) =>
    samplePage('after' in request ? Number(request.after) + 1 : request.startSeconds, 100),
  );
  const replay = createReplay({
    startSeconds: 0,
    linkedOffset: null,
    blockedUserIds: new Set(),
    getVideoLength: () => 0,
    fetchPage,
    ...options,
  });
  replay.start();
  const shown = () => replay.store.getState().lines.map(({ offsetSeconds }) => offsetSeconds);
  async function moveTo(seconds: number) {
    replay.setPlayhead(seconds);
    await vi.advanceTimersByTimeAsync(0);
    return [shown()[0], shown().at(-1)];
  }
  return { replay, fetchPage, shown, moveTo };
}

it('createReplay pages ahead of reports that are a second apart, without blanking or refetching', async () => {
  const { fetchPage, moveTo } = startReplay({ firstPage: samplePage(0, 100) });
  for (let second = 0; second < 140; second++) expect(await moveTo(second)).toEqual([0, second]);
  expect(fetchPage.mock.calls).toEqual([[{ after: '99' }]]);
});

it('createReplay drops what is long past, and requests it again after a seek back', async () => {
  const { fetchPage, shown, moveTo } = startReplay();
  for (let second = 0; second <= 3000; second += 4) await moveTo(second);
  expect([shown()[0], shown().at(-1)]).toEqual([2851, 3000]);
  fetchPage.mockClear();
  expect(await moveTo(2500)).toEqual([2351, 2500]);
  expect(fetchPage).not.toHaveBeenCalled();
  expect(await moveTo(100)).toEqual([80, 100]);
});

it('createReplay follows a seek either way, and refetches only outside the comments that it holds', async () => {
  const { fetchPage, moveTo } = startReplay();
  expect(await moveTo(50)).toEqual([30, 50]);
  fetchPage.mockClear();
  expect(await moveTo(40)).toEqual([30, 40]);
  expect(fetchPage).not.toHaveBeenCalled();
  expect(await moveTo(3000)).toEqual([2980, 3000]);
  expect(await moveTo(500)).toEqual([480, 500]);
});

it('createReplay ignores a page that arrives after a seek away from it', async () => {
  const { replay, fetchPage, shown, moveTo } = startReplay({ firstPage: samplePage(0, 100) });
  fetchPage.mockImplementationOnce(
    () => new Promise((resolve) => setTimeout(resolve, 500, samplePage(980, 100))),
  );
  replay.setPlayhead(1000);
  await moveTo(5000);
  await vi.advanceTimersByTimeAsync(500);
  expect(shown()[0]).toBe(4980);
});

it('createReplay keeps its lines when a page fails, and asks again after a wait', async () => {
  const { replay, fetchPage, shown, moveTo } = startReplay({ firstPage: samplePage(0, 100) });
  fetchPage.mockRejectedValueOnce(new Error('offline'));
  for (let second = 80; second <= 105; second++) await moveTo(second);
  expect([shown().at(-1), fetchPage.mock.calls.length, replay.store.getState().hasFailed]).toEqual([
    99,
    1,
    true,
  ]);
  await vi.advanceTimersByTimeAsync(2000);
  expect([shown()[0], shown().at(-1), replay.store.getState().hasFailed]).toEqual([0, 105, false]);
});

it('createReplay goes on by the time when a long pause has ended its cursor', async () => {
  const { fetchPage, shown, moveTo } = startReplay({ firstPage: samplePage(0, 100) });
  await moveTo(60);
  fetchPage.mockImplementation(async (request) => {
    if ('after' in request && request.after === '99') throw new Error('invalid cursor');
    return samplePage('after' in request ? Number(request.after) + 1 : request.startSeconds, 100);
  });
  await moveTo(80);
  await vi.advanceTimersByTimeAsync(2000);
  for (let second = 81; second <= 250; second++) await moveTo(second);
  expect([shown().length, shown().at(-1)]).toEqual([150, 250]);
});

it('createReplay goes on after the last page while the broadcast does', async () => {
  let length = 90;
  const { fetchPage, shown, moveTo } = startReplay({
    firstPage: samplePage(0, 90, false),
    getVideoLength: () => length,
  });
  fetchPage.mockImplementation(async () => samplePage(90, length - 90, false));
  for (let second = 1; second <= 80; second++) await moveTo(second);
  expect(fetchPage).not.toHaveBeenCalled();
  length = 140;
  for (let second = 81; second <= 130; second++) await moveTo(second);
  expect([shown().at(-1), fetchPage.mock.calls]).toEqual([130, [[{ startSeconds: 90 }]]]);
});

it('createReplay holds still while the viewer reads, but drops a blocked user at once', async () => {
  const { replay, shown, moveTo } = startReplay({ firstPage: samplePage(0, 100) });
  await moveTo(3);
  replay.setPaused(true);
  await moveTo(6);
  replay.setBlockedUserIds(new Set(['odd']));
  expect(shown()).toEqual([0, 2]);
  replay.setPaused(false);
  expect(shown()).toEqual([0, 2, 4, 6]);
});

it('createReplay starts at a linked comment, until the viewer seeks back past it', async () => {
  const { moveTo } = startReplay({ startSeconds: 50, linkedOffset: 50, firstPage: samplePage(40, 100) });
  expect(await moveTo(51)).toEqual([50, 51]);
  expect(await moveTo(30)).toEqual([10, 30]);
});

it('mergeReplayComments: orders ids as text, and keeps a published copy over an unpublished one', () => {
  const comment = (id: string, isPublished = true) => ({
    id,
    isPublished,
    contentOffsetSeconds: 12,
    commenterId: 'a',
  });
  const merged = mergeReplayComments(
    [comment('9')],
    [comment('10'), comment('9', false), comment('8', false)],
    {
      blockedUserIds: new Set(),
    },
  );
  expect(merged).toEqual([comment('10'), comment('9')]);
});
