import type { SourceGroup } from '#app/player';
import { closeStream, eventsOf, openStream, type Stream } from './stream';

/** How long a preload waits. The app forgets its play session after the same time. */
const LIFETIME_MS = 60_000;
const MAX_LAG_SECONDS = 4;

interface Preload {
  url: URL;
  /** Null while the stream still plays in a view. */
  stream: Promise<Stream> | null;
  timer: ReturnType<typeof setTimeout>;
}

/** A stream that plays in a view, such as a card's preview. */
interface Loan {
  url: URL;
  stream: Stream;
  /** Tells the view that its stream has moved to another one. */
  onTaken(): void;
}

let held: Preload | null = null;
const loans = new Set<Loan>();

/** What an upright phone shows of a stream with two formats, until the app chooses. */
const fittingGroup = (): SourceGroup => (innerHeight > innerWidth ? 'portrait' : 'landscape');

const asksForBothFormats = (url: URL) => url.searchParams.has('multigroup_video');

function drop({ timer, stream }: Preload): void {
  clearTimeout(timer);
  void stream?.then(closeStream);
}

export function cancelPreload(): void {
  if (held) drop(held);
  held = null;
}

/** Whether the view's stream already shows what the address would load. */
function serves({ url, stream: { video, groups } }: Loan, wanted: URL): boolean {
  const ofChannel = ({ pathname, searchParams }: URL) =>
    `${pathname.split('/').at(-1)} ${searchParams.get('token')}`;
  const hasFormat =
    groups?.availableGroups.length === 1 ||
    (asksForBothFormats(url) && asksForBothFormats(wanted) && groups?.group === fittingGroup());
  return hasFormat && ofChannel(url) === ofChannel(wanted) && video.readyState >= video.HAVE_CURRENT_DATA;
}

/** Keeps a waiting stream near the live edge, and drops it when it fails. */
function watchPreload({ video, hls }: Stream, isHeld: () => boolean): void {
  if (!hls) return;
  const { LEVEL_UPDATED, ERROR } = eventsOf(hls);
  hls.on(LEVEL_UPDATED, () => {
    const live = hls.liveSyncPosition;
    if (isHeld() && live && live - video.currentTime > MAX_LAG_SECONDS) video.currentTime = live;
  });
  hls.on(ERROR, (_name, { fatal }) => {
    if (isHeld() && fatal) cancelPreload();
  });
}

function preloadStream(address: string): Promise<Stream> {
  const getGroup = asksForBothFormats(new URL(address, location.href)) ? fittingGroup : undefined;
  const stream = openStream(address, {}, getGroup).then((opened) => {
    const { video } = opened;
    video.muted = true;
    video.preload = 'auto';
    watchPreload(opened, () => held?.stream === stream);
    return opened;
  });
  return stream;
}

/**
 * Preloads one stream: buffers its first seconds without playing, and stays near the live edge. A stream that a view
 * plays already is left there until another view adopts it.
 */
export function preloadSource(address: string): void {
  cancelPreload();
  const url = new URL(address, location.href);
  const isPlaying = [...loans].some((loan) => serves(loan, url));
  held = {
    url,
    stream: isPlaying ? null : preloadStream(address),
    timer: setTimeout(cancelPreload, LIFETIME_MS),
  };
}

/** Why a channel's preload can't be adopted. */
export type AdoptionFailure = 'different_request';

/**
 * The preloaded stream, if it matches the request. The two URLs differ in their parameters, so they are
 * matched by `cache_buster`.
 */
export function adoptPreload(address: string): Promise<Stream> | AdoptionFailure | null {
  const url = new URL(address, location.href);
  if (!held || held.url.pathname !== url.pathname) return null;
  const key = (of: URL) => of.searchParams.get('cache_buster');
  if (key(held.url) !== key(url)) return 'different_request';
  const { stream, timer } = held;
  clearTimeout(timer);
  held = null;
  if (stream) return stream;
  const loan = [...loans].find((candidate) => serves(candidate, url));
  if (!loan) return null;
  loans.delete(loan);
  loan.onTaken();
  return Promise.resolve(loan.stream);
}

/** Offers a view's stream to the next view of the same channel. */
export function lendStream(address: string, stream: Stream, onTaken: () => void) {
  const loan = { url: new URL(address, location.href), stream, onTaken };
  loans.add(loan);
  return {
    isTaken: () => !loans.has(loan),
    /** Call this when the view is gone. The stream is kept for a view that is about to open, or else closed. */
    end(): void {
      if (!loans.delete(loan)) return;
      if (held && !held.stream && serves(loan, held.url)) {
        const preload = Promise.resolve(stream);
        held.stream = preload;
        watchPreload(stream, () => held?.stream === preload);
        stream.hls?.startLoad(stream.video.currentTime);
      } else {
        closeStream(stream);
      }
    },
  };
}
