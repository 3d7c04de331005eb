import type { TypedDocumentNode } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { createContext, type ReactNode, useContext, useState } from 'react';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import type { PlatformSession } from '#app/platform';
import type { FeedItemsPage } from '../model';
import { useMountOnce } from './deferral';

/** The responses that the host fetched before the script layer started. */
interface PreloadedPayload {
  feedItems?: FeedItemsPage | null;
  subfeeds?: unknown;
  storyPreviewsWithOrder?: unknown;
  storiesCreationAccess?: unknown;
  currentUser?: ({ id: string } & Record<string, unknown>) | null;
}

export type PreloadedShell = Pick<
  PreloadedPayload,
  'subfeeds' | 'storyPreviewsWithOrder' | 'storiesCreationAccess' | 'currentUser'
>;

// Memoized: several readers parse the same long text.
let memo: { text: string; payload: PreloadedPayload | null } | null = null;

export function __resetParseMemo(): void {
  memo = null;
}

function parse(text: string): PreloadedPayload | null {
  if (memo?.text === text) return memo.payload;
  let payload: PreloadedPayload | null = null;
  try {
    const value = JSON.parse(text);
    payload = value?.data ?? value;
  } catch {
    // The feed loads from the network then.
  }
  memo = { text, payload };
  return payload;
}

export const parsePreloadedFeed = (text: string): FeedItemsPage | null => parse(text)?.feedItems ?? null;

export function parsePreloadedShell(text: string): PreloadedShell | null {
  const payload = parse(text);
  if (!payload) return null;
  const { subfeeds, storyPreviewsWithOrder, storiesCreationAccess, currentUser } = payload;
  return { subfeeds, storyPreviewsWithOrder, storiesCreationAccess, currentUser };
}

// Each preload is used once: a later feed would start with what was live at launch.
const used = new Set<string>();

type Viewer = Pick<PlatformSession, 'isLoggedIn' | 'userId'>;

/** Whether the preload was fetched for this viewer. A signed-in viewer's id may still be unknown. */
function isFor(text: string, { isLoggedIn, userId }: Viewer): boolean {
  const named = parse(text)?.currentUser?.id;
  return isLoggedIn ? named !== undefined && (userId === undefined || userId === named) : named === undefined;
}

/** The first page, once, and only for the viewer whom it was made for. */
export function takePreloadedFeed(text: string | null, viewer: Viewer): FeedItemsPage | null {
  if (!text || used.has(text) || !isFor(text, viewer)) return null;
  used.add(text);
  return parsePreloadedFeed(text);
}

const PreloadedFeedContext = createContext<string | null>(null);

/**
 * Provides the host's preload until its viewer leaves. The next viewer's id is unknown right after their login, so
 * the preload would pass for theirs.
 */
export function PreloadedFeedProvider({
  preloadedFeed,
  viewer,
  children,
}: {
  preloadedFeed?: string | null;
  viewer: Viewer;
  children?: ReactNode;
}) {
  const isViewers = !!preloadedFeed && isFor(preloadedFeed, viewer);
  const hasLeft = useMountOnce(useMountOnce(isViewers) && !isViewers);
  return (
    <PreloadedFeedContext.Provider value={hasLeft ? null : (preloadedFeed ?? null)}>
      {children}
    </PreloadedFeedContext.Provider>
  );
}

export const usePreloadedFeed = (): string | null => useContext(PreloadedFeedContext);

/** Seeds the cache during the caller's first render, before its children query. */
export function useSeedQuery<Data, Variables extends Record<string, unknown>>(
  query: TypedDocumentNode<Data, Variables>,
  variables: Variables,
  data: Data | null | undefined,
): void {
  const { cache } = useApolloClient();
  useState(() => {
    if (data) cache.writeQuery({ query, variables, data, broadcast: false } as never);
  });
}

/** The host's preloaded responses, unless they were made for another viewer. */
export function usePreloadedShell(viewer: Viewer): PreloadedShell | null {
  const text = usePreloadedFeed();
  return text && isFor(text, viewer) ? parsePreloadedShell(text) : null;
}

/** The viewer's own record, if it is still the same viewer's. */
export function useSeedCurrentUserFromPreload(viewer: Viewer): void {
  const currentUser = usePreloadedShell(viewer)?.currentUser;
  useSeedQuery(CURRENT_USER_QUERY, {}, currentUser ? ({ currentUser } as never) : null);
}
