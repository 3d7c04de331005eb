import { useEffect, useMemo } from 'react';
import { clock, useLatestRef } from '#app/platform';
import { type HostNavigation, hostNavigation } from './navigation';
import type { HostEventSource } from './registry';
import { subscribeClipsPagerClosed, subscribeClipsPagerRequestMore } from './subscriptions';

export interface ClipsPage {
  slugs: readonly string[];
  hasMore: boolean;
}

export interface ClipsPagerGridOptions {
  medium: string;
  source: string;
  fetchNextPage(): Promise<ClipsPage>;
  onOpenFailed?(): void;
}

export interface ClipsPagerGrid {
  readonly gridId: string;
  /** Offers the clips of a page that the grid just loaded to the host, so that it can fetch them ahead. */
  onPageLoaded(slugs: readonly string[]): void;
  /** Opens the host's pager at the index, and returns whether it opened. The context is passed through. */
  open(slugs: readonly string[], index: number, context?: string): boolean;
  release(): void;
}

type PagerHost = Pick<
  HostNavigation,
  'openClipsPager' | 'appendClipsPagerItems' | 'prefetchClipsPagerItems' | 'releaseClipsPagerItems'
>;

interface Session {
  id: string;
  gridId: string;
  options: ClipsPagerGridOptions;
  sentSlugs: Set<string>;
  isRequestInFlight: boolean;
}

let made = 0;

function makeId(kind: string): string {
  made++;
  const random = Math.random().toString(36).slice(2, 8);
  return `${kind}-${clock().now().toString(36)}-${made.toString(36)}-${random}`;
}

/** Adds slugs to the set, and returns those that were new. */
function addNew(known: Set<string>, slugs: readonly string[]): string[] {
  return slugs.filter((slug) => !known.has(slug) && known.add(slug));
}

/**
 * Connects the app's clip grids to the host's full-screen pager. At most one pager is open; it requests
 * further clips from the grid that opened it.
 */
export function createClipsPagerSessions({
  host = hostNavigation,
  emitter,
}: {
  host?: PagerHost;
  emitter?: HostEventSource;
} = {}) {
  let current: Session | undefined;
  let isFollowingHost = false;

  function answer(session: Session, slugs: readonly string[], isEnd: boolean): void {
    if (session !== current || !session.isRequestInFlight) return;
    session.isRequestInFlight = false;
    host.appendClipsPagerItems(session.id, slugs, isEnd);
  }

  function endCurrent(): void {
    // The host must not wait for a page that nobody will send.
    if (current) answer(current, [], true);
    current = undefined;
  }

  async function onRequestMore(sessionId: string): Promise<void> {
    const session = current;
    if (session?.id !== sessionId) return host.appendClipsPagerItems(sessionId, [], true);
    if (session.isRequestInFlight) return;
    session.isRequestInFlight = true;
    try {
      const { slugs, hasMore } = await session.options.fetchNextPage();
      answer(session, addNew(session.sentSlugs, slugs), !hasMore);
    } catch (error) {
      console.warn(`[clipsPager] The next grid page failed to load: ${error}`);
      answer(session, [], true);
    }
  }

  function onClosed(sessionId: string, reason?: 'openFailed'): void {
    if (current?.id !== sessionId) return;
    const { options } = current;
    endCurrent();
    if (reason === 'openFailed') options.onOpenFailed?.();
  }

  function followHost(): void {
    if (isFollowingHost) return;
    isFollowingHost = true;
    subscribeClipsPagerRequestMore((sessionId) => void onRequestMore(sessionId), emitter);
    subscribeClipsPagerClosed(onClosed, emitter);
  }

  return {
    createGrid(options: ClipsPagerGridOptions): ClipsPagerGrid {
      const gridId = makeId('clips-grid');
      const prefetched = new Set<string>();
      return {
        gridId,
        onPageLoaded(slugs) {
          const fresh = addNew(prefetched, slugs);
          if (fresh.length > 0) host.prefetchClipsPagerItems(gridId, fresh);
        },
        open(slugs, index, context) {
          const tapped = slugs[index];
          if (tapped === undefined) return false;
          const sentSlugs = new Set(slugs);
          const list = [...sentSlugs];
          const session = {
            id: makeId('clips-pager'),
            gridId,
            options,
            sentSlugs,
            isRequestInFlight: false,
          };
          endCurrent();
          const { medium, source } = options;
          if (!host.openClipsPager(session.id, gridId, list, list.indexOf(tapped), context, medium, source)) {
            return false;
          }
          followHost();
          current = session;
          return true;
        },
        release() {
          if (current?.gridId === gridId) endCurrent();
          host.releaseClipsPagerItems(gridId);
        },
      };
    },
  };
}

const sessions = createClipsPagerSessions();

export const createClipsPagerGrid = sessions.createGrid;

/**
 * The grid of one screen. It is made when first needed and released with the screen. A host without a pager opens the tapped clip
 * by itself.
 */
export function useClipsPagerGrid(
  options: ClipsPagerGridOptions,
): Pick<ClipsPagerGrid, 'onPageLoaded' | 'open'> {
  const latest = useLatestRef(options);
  const { pager, release } = useMemo(() => {
    let grid: ClipsPagerGrid | undefined;
    const findGrid = () => {
      const { medium, source } = latest.current;
      grid ??= createClipsPagerGrid({
        medium,
        source,
        fetchNextPage: () => latest.current.fetchNextPage(),
        onOpenFailed: () => latest.current.onOpenFailed?.(),
      });
      return grid;
    };
    return {
      pager: {
        onPageLoaded: (slugs: readonly string[]) => findGrid().onPageLoaded(slugs),
        open(slugs: readonly string[], index: number, context?: string): boolean {
          if (findGrid().open(slugs, index, context)) return true;
          const tapped = slugs[index];
          return tapped !== undefined && hostNavigation.openClip(tapped, undefined);
        },
      },
      release() {
        grid?.release();
        grid = undefined;
      },
    };
  }, [latest]);
  useEffect(() => release, [release]);
  return pager;
}
