/*
 * Turns presses on the Following tab's rows into feed navigation. Streams and moderated channels
 * are translated into a channel opening, and the other callbacks pass through unchanged. Callers
 * must keep both arguments stable, since a new one rebuilds the whole result.
 */
import { useMemo } from 'react';
import type { FeedNavigation } from '../navigation';
import type { ChannelMenuTarget } from './menu';
import type { FollowingLiveStream } from './rows';
import type { LiveModChannel } from './stores';

export type RowActions = ReturnType<typeof useRowActions>;

/** What the tab's rows and cards open. The result is stable, so that memoised rows don't re-render. */
export const useRowActions = (navigation: FeedNavigation, onOpenMenu: (target: ChannelMenuTarget) => void) =>
  useMemo(
    () => ({
      onOpenStream({ broadcaster, isDualFormat, height, width, isEncrypted }: FollowingLiveStream): void {
        // Without a login there is no channel to open, so the press does nothing.
        if (!broadcaster?.login) return;
        const facts = { channelId: broadcaster.id, isDualFormat, width, height, isEncrypted };
        navigation.openChannel(broadcaster.login, 'livestream', facts);
      },
      // The moderated channels query asks for no video size or encryption, so only the id goes
      // along.
      onOpenModChannel({ id, login }: LiveModChannel): void {
        if (login) navigation.openChannel(login, 'livestream', { channelId: id });
      },
      onOpenProfile: navigation.openProfile,
      onOpenCategory: navigation.openCategory,
      onOpenVod: navigation.openVod,
      onOpenTag: navigation.openTag,
      onOpenMenu,
    }),
    [navigation, onOpenMenu],
  );
