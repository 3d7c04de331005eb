import { closeStream, eventsOf, openStream, type Stream } from './stream';

/** As long as the play session under which it was asked for. */
const LIFETIME_MS = 60_000;
const MAX_LAG_SECONDS = 4;

interface Preload {
  url: URL;
  stream: Promise<Stream>;
  timer: ReturnType<typeof setTimeout>;
}

let held: Preload | null = null;

const fillsWindowWidth = ({ width, height }: { width: number; height: number }): boolean =>
  Math.max(width, height) >= innerWidth * devicePixelRatio;

function drop({ timer, stream }: Preload): void {
  clearTimeout(timer);
  void stream.then(closeStream);
}

export function cancelPreload(): void {
  if (held) drop(held);
  held = null;
}

/** Preloads one stream: buffers its first seconds without playing, and stays near the live edge. */
export function preloadSource(address: string): void {
  cancelPreload();
  const stream = openStream(address).then((opened) => {
    const { video, hls } = opened;
    video.muted = true;
    video.preload = 'auto';
    if (!hls) return opened;
    const { MANIFEST_PARSED, LEVEL_UPDATED, ERROR } = eventsOf(hls);
    // The library caps the quality by the element's size, which an element outside the page lacks.
    hls.on(MANIFEST_PARSED, () => {
      if (!video.isConnected) hls.autoLevelCapping = hls.levels.findIndex(fillsWindowWidth);
    });
    hls.on(LEVEL_UPDATED, () => {
      const live = hls.liveSyncPosition;
      if (held === preload && live && live - video.currentTime > MAX_LAG_SECONDS) video.currentTime = live;
    });
    hls.on(ERROR, (_name, { fatal }) => {
      if (held === preload && fatal) cancelPreload();
    });
    return opened;
  });
  const preload = {
    url: new URL(address, location.href),
    stream,
    timer: setTimeout(cancelPreload, LIFETIME_MS),
  };
  held = preload;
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
  return stream;
}
