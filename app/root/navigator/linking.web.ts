import type { LinkingOptions } from '@react-navigation/native';
import type { AppRoutes } from '#app/navigation';
import { parseJson } from '#app/platform';

/** Parses a list in a URL param, which is untrusted: anything else becomes an empty list. */
function parseList(text: string): unknown[] {
  const list = parseJson(text);
  return Array.isArray(list) ? list : [];
}

const isTrue = (text: string) => text === 'true';

/** The navigator's URL configuration. In a browser the address follows the route, and opens it. */
export const linking: LinkingOptions<AppRoutes> | undefined = {
  prefixes: [],
  config: {
    // Stays below whatever the address opens.
    initialRouteName: 'DiscoveryFeed',
    screens: {
      DiscoveryFeed: '',
      Theatre: {
        path: 'theatre/:channelLogin?',
        parse: { vodTimestamp: Number, prefersClassicStage: isTrue, hasPortraitRendition: isTrue },
      },
      ModView: 'mod/:channelID',
      PlayerDemo: 'player-demo',
      Login: 'login',
      StoriesViewer: {
        path: 'stories',
        parse: { creators: parseList, initialIndex: Number },
        stringify: { creators: JSON.stringify },
      },
      // "/videos/<id>" is the address of a shared past broadcast.
      VideosList: 'channel-videos/:channelID?',
      BrowseCategory: 'category/:categorySlug?',
      RecapsCuration: 'recaps/:channelID',
      Activity: 'activity',
      ChannelProfile: 'channel/:login?',
    },
  },
};
