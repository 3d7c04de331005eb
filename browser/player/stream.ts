import type Hls from 'hls.js';
import type { FragmentLoaderContext, Loader } from 'hls.js';
import type { PlayerTuning, SourceGroup, SourceGroupEvent } from '#app/player';
import { type CaptionLoop, parseCaptionLoop } from './captions';

let library: Promise<typeof Hls> | undefined;

/** Loads the video library. It is a separate chunk, so that the app's first screen doesn't wait for it. */
export const loadLibrary = (): Promise<typeof Hls> =>
  (library ??= import('hls.js/light').then((module) => module.default));

/** A video element that has loaded one address. */
export interface Stream {
  video: HTMLVideoElement;
  /** None for plain files, which the browser plays by itself. */
  hls: Hls | null;
  /** The orientations that the playlist has a rendition for, once it has loaded. */
  groups?: SourceGroupEvent;
  captions?: CaptionLoop;
}

/** The names of the library's events, for those who get an instance of it. */
export const eventsOf = (hls: Hls) => (hls.constructor as typeof Hls).Events;

const isPlaylist = (url: string) => new URL(url, location.href).pathname.endsWith('.m3u8');

export function withGroup(address: string, group: SourceGroup): string {
  const url = new URL(address, location.href);
  url.searchParams.set('source_group', group);
  return url.href;
}

/**
 * The lowest quality that fills the element, or the width of the window while the element has no size. Returns -1 if
 * none does.
 */
function lowestFillingLevel(levels: Hls['levels'], { clientWidth, clientHeight }: HTMLVideoElement): number {
  const size = (Math.max(clientWidth, clientHeight) || innerWidth) * devicePixelRatio;
  return levels.findIndex(({ width, height }) => Math.max(width, height) >= size);
}

const NO_RETRIES = { manifestLoadingMaxRetry: 0, levelLoadingMaxRetry: 0, fragLoadingMaxRetry: 0 };

/**
 * Loads fragments as the library does, but doesn't report an init segment as aborted. The library aborts one to request it
 * again, and would take the report for a failure of the new request: on a slow network, a stream would then request and
 * abort the same two files several times a second.
 */
const createFragmentLoader = ({ DefaultConfig }: typeof Hls) =>
  class extends DefaultConfig.loader {
    override load(...[context, config, callbacks]: Parameters<Loader<FragmentLoaderContext>['load']>): void {
      const isInit = context.frag.sn === 'initSegment';
      super.load(context, config, (isInit ? { ...callbacks, onAbort: undefined } : callbacks) as never);
    }
  } as unknown as Hls['config']['fLoader'];

/** Opens a stream. `getGroup` is called late: a new view gets its source group only after its address. */
export async function openStream(
  url: string,
  tuning: PlayerTuning = {},
  getGroup?: () => SourceGroup | undefined,
): Promise<Stream> {
  const video = document.createElement('video');
  video.playsInline = true;
  video.disableRemotePlayback = true;
  if (!isPlaylist(url)) {
    video.src = url;
    return { video, hls: null };
  }
  const Library = await loadLibrary();
  const hls = new Library({
    capLevelToPlayerSize: true,
    startFragPrefetch: true,
    liveDurationInfinity: true,
    backBufferLength: 30,
    fLoader: createFragmentLoader(Library),
    ...(tuning.initialBitrate && { abrEwmaDefaultEstimate: tuning.initialBitrate }),
    ...(tuning.lowLatencyInitialBufferMs && { liveSyncDuration: tuning.lowLatencyInitialBufferMs / 1000 }),
    ...(tuning.networkRecoveryMode === 'none' && NO_RETRIES),
  });
  const stream: Stream = { video, hls };
  hls.on(Library.Events.MANIFEST_PARSED, (_name, { sessionData }) => {
    // The library caps the quality too, but measures the element only with the next frame. The first fragment may be
    // requested before that.
    hls.autoLevelCapping = lowestFillingLevel(hls.levels, video);
    const captions = sessionData?.['vexora.captions']?.VALUE;
    if (captions) stream.captions = parseCaptionLoop(captions);
    const group = sessionData?.['vexora.source-group']?.VALUE;
    const available = sessionData?.['vexora.source-groups']?.VALUE;
    if (group && available) {
      stream.groups = { group, availableGroups: available.split(',') } as unknown as SourceGroupEvent;
    }
  });
  const group = getGroup?.();
  hls.loadSource(group ? withGroup(url, group) : url);
  hls.attachMedia(video);
  return stream;
}

export function closeStream({ video, hls }: Stream): void {
  video.pause();
  video.remove();
  // The caller may be inside one of the library's events, after which it sets timers that need it alive.
  queueMicrotask(() => {
    hls?.destroy();
    video.removeAttribute('src');
    video.load();
  });
}
