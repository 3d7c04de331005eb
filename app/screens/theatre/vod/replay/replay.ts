import { createStore } from 'zustand';
import { clock, createBackoff, type TimerHandle } from '#app/platform';
import type { ReplayComment, ReplayLine, ReplayPage } from '../data';
import {
  commentsUpToPlayhead,
  mergeReplayComments,
  removeCommentsBeforeDeepLink,
  shouldClearAndReplay,
} from './rules';

/** Only the newest lines up to the playhead are shown. */
export const MAX_REPLAY_LINES = 150;
/** The most comments to hold behind the playhead: each page is merged with all of them. */
const MAX_PASSED = 1000;
/** The next page is requested this long before the playhead reaches the last comment. */
const PREFETCH_SECONDS = 30;
/** After a seek, chat starts this long before the playhead, so that the list has some context. */
const LOOKBACK_SECONDS = 20;
/** The playhead can move less than this between two reports of ordinary playback. */
const SEEK_SECONDS = 5;

export type ReplayPageRequest = { startSeconds: number } | { after: string };

export interface ReplayState {
  lines: readonly ReplayLine[];
  /** Whether the viewer is reading further up, so that no lines are added. */
  isPaused: boolean;
  /** Whether the last request failed. Another will follow. */
  hasFailed: boolean;
}

export interface ReplayOptions {
  startSeconds: number;
  /** The page that starts at `startSeconds`, if the caller has it. */
  firstPage?: ReplayPage;
  /** Comments before a linked comment's offset are left out, until the viewer seeks back past it. */
  linkedOffset: number | null;
  blockedUserIds: ReadonlySet<string>;
  /** The video's length in seconds, as far as it is known. That of a running broadcast grows. */
  getVideoLength(): number;
  fetchPage(request: ReplayPageRequest): Promise<ReplayPage>;
}

/** Replays a past broadcast's chat: holds pages of comments around the playhead and publishes the lines to show. */
export function createReplay(options: ReplayOptions) {
  const store = createStore<ReplayState>(() => ({ lines: [], isPaused: false, hasFailed: false }));
  const backoff = createBackoff({ baseMs: 2000, capMs: 30_000 });
  const linesById = new Map<string, ReplayLine>();
  let { blockedUserIds, linkedOffset, startSeconds: playhead } = options;
  let held: ReplayComment[] = [];
  /** The list shows held comments up to this second, which are the first `reached` of them. */
  let shownUntil = playhead;
  let reached = 0;
  /** The seconds that the pages so far cover, and the request that continues them. */
  let covered = { from: Math.floor(playhead), to: Math.floor(playhead) };
  let next: ReplayPageRequest | null = { startSeconds: covered.from };
  /** The video's length when its last page came; 0 if that wasn't known. */
  let endedAt = 0;
  let inFlight: ReplayPageRequest | null = null;
  let retry: TimerHandle | null = null;
  let isRunning = false;

  function publish(): void {
    const shown = held.slice(Math.max(0, reached - MAX_REPLAY_LINES), reached);
    const lines = shown.flatMap(({ id }) => linesById.get(id) ?? []);
    const before = store.getState().lines;
    if (lines.length !== before.length || lines.some((line, index) => line !== before[index])) {
      store.setState({ lines });
    }
  }

  function rebuild(): void {
    reached = commentsUpToPlayhead(held, shownUntil).length;
    publish();
  }

  /** Moves the list to the playhead. Going forward costs the same however many comments are held. */
  function follow(): void {
    const isBackwards = playhead < shownUntil;
    shownUntil = playhead;
    if (isBackwards) {
      rebuild();
      return;
    }
    const before = reached;
    while ((held[reached]?.contentOffsetSeconds ?? Number.POSITIVE_INFINITY) <= playhead) reached++;
    if (reached !== before) publish();
  }

  function merge(comments: readonly ReplayComment[]): void {
    held = removeCommentsBeforeDeepLink(
      mergeReplayComments(held, comments, { blockedUserIds }),
      linkedOffset,
    );
    rebuild();
  }

  /** Drops comments that are long past. A seek back to them requests them again. */
  function dropPassed(): void {
    const dropped = held.splice(0, Math.max(0, reached - MAX_PASSED));
    if (dropped.length === 0) return;
    for (const { id } of dropped) linesById.delete(id);
    reached -= dropped.length;
    covered.from = (held[0]?.contentOffsetSeconds ?? playhead) + LOOKBACK_SECONDS;
  }

  function addPage({ replayComments, replayLines, nextCursor }: ReplayPage): void {
    replayComments.forEach(({ id, isPublished }, index) => {
      const line = replayLines[index];
      if (line && isPublished) linesById.set(id, line);
    });
    const last = replayComments.at(-1)?.contentOffsetSeconds ?? covered.to;
    // A cursor that doesn't move would request the same page for ever.
    const isRepeated = next !== null && 'after' in next && next.after === nextCursor;
    next = nextCursor && !isRepeated ? { after: nextCursor } : null;
    covered.to = next ? last : Number.POSITIVE_INFINITY;
    if (!next) endedAt = options.getVideoLength();
    merge(replayComments);
    dropPassed();
  }

  function cancelRequest(): void {
    if (retry !== null) clock().clearTimeout(retry);
    retry = null;
    inFlight = null;
  }

  /** After the last page, the chat of a running broadcast goes on. */
  function goOnWithVideo(): void {
    if (next) return;
    const length = options.getVideoLength();
    endedAt ||= length;
    if (length - endedAt < PREFETCH_SECONDS) return;
    covered.to = endedAt;
    next = { startSeconds: Math.floor(endedAt) };
  }

  async function fetchAhead(): Promise<void> {
    const request = next;
    if (!request || !isRunning || inFlight || retry !== null) return;
    if (covered.to - playhead > PREFETCH_SECONDS) return;
    inFlight = request;
    const page = await options.fetchPage(request).catch(() => null);
    if (inFlight !== request) return;
    inFlight = null;
    if (store.getState().hasFailed !== !page) store.setState({ hasFailed: !page });
    if (page) {
      backoff.reset();
      addPage(page);
      return fetchAhead();
    }
    // After a long pause, the service may no longer know the cursor.
    next = { startSeconds: Math.floor(covered.to) };
    retry = clock().setTimeout(() => {
      retry = null;
      void fetchAhead();
    }, backoff.next());
  }

  /** Drops the held comments and starts again near the playhead. */
  function restart(): void {
    cancelRequest();
    const from = Math.max(0, Math.floor(playhead) - LOOKBACK_SECONDS);
    if (linkedOffset !== null && playhead < linkedOffset) linkedOffset = null;
    covered = { from, to: from };
    next = { startSeconds: from };
    held = [];
    linesById.clear();
    shownUntil = playhead;
    rebuild();
  }

  function setPaused(isPaused: boolean): void {
    if (isPaused === store.getState().isPaused) return;
    store.setState({ isPaused });
    if (!isPaused) follow();
  }

  if (options.firstPage) addPage(options.firstPage);

  return {
    store,
    setPaused,
    /** Starts requesting pages. Returns a function that stops this. */
    start(): () => void {
      isRunning = true;
      void fetchAhead();
      return () => {
        isRunning = false;
        cancelRequest();
      };
    },
    setPlayhead(seconds: number): void {
      const previous = playhead;
      playhead = seconds;
      goOnWithVideo();
      if (shouldClearAndReplay(previous, seconds) && Math.abs(seconds - previous) >= SEEK_SECONDS) {
        if (seconds < covered.from || seconds > covered.to + LOOKBACK_SECONDS) restart();
        setPaused(false);
      }
      if (!store.getState().isPaused) follow();
      void fetchAhead();
    },
    setBlockedUserIds(ids: ReadonlySet<string>): void {
      blockedUserIds = ids;
      merge([]);
    },
  };
}

export type Replay = ReturnType<typeof createReplay>;
