import { createContext, useMemo } from 'react';
import { hostNavigation, type LiveChannelFacts } from '#app/host';
import { type AppRoutes, useAppNavigation } from '#app/navigation';
import { openTheatre } from '#app/theatre-session/entry';

export interface ChannelToOpen extends LiveChannelFacts {
  channelLogin: string;
}

/** Everything that a category screen can open. Profiles, tags and videos open only with a host. */
export interface CategoryNavigation {
  goBack(): void;
  openChannel(channel: ChannelToOpen): void;
  openProfile(login: string): void;
  openTag(tag: string): void;
  openVod(videoId: string): void;
  openVideosList(params: AppRoutes['VideosList']): void;
  requireLogin(): void;
}

/** The tracking id of the card that led to this screen. */
export const PreviousTrackingIdContext = createContext<string | undefined>(undefined);

export function useCategoryNavigation(): CategoryNavigation {
  const navigation = useAppNavigation();
  return useMemo(
    () => ({
      goBack() {
        if (hostNavigation.dismissBrowseCategory()) return;
        // A screen opened by its address has nothing beneath it.
        if (navigation.canGoBack()) navigation.goBack();
        else navigation.replace('DiscoveryFeed');
      },
      openChannel: ({ channelLogin, ...facts }) => void openTheatre(navigation, channelLogin, facts),
      openProfile: (login) => void hostNavigation.openChannelProfile(login),
      openTag: (tag) => void hostNavigation.openCategoryTag(tag),
      openVod: (videoId) => void hostNavigation.openVod(videoId),
      openVideosList: (params) => navigation.navigate('VideosList', params),
      requireLogin: () => navigation.navigate('Login'),
    }),
    [navigation],
  );
}
