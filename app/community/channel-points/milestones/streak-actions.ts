import { useApolloClient } from '@apollo/client/react';
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { graphql } from '#app/graphql';
import { hostNavigation, openLegalLink } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { endpoints, useLatestRef, useMountedRef } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { useShareMilestone, type WatchStreakData } from '../streaks';

const messages = defineMessages({
  helpTitle: { id: 'WatchStreak.helpTitle', defaultMessage: 'Watch Streaks Guide' },
  noBroadcast: {
    id: 'WatchStreak.noBroadcast',
    defaultMessage: "Couldn't open the stream you missed. Try again later.",
  },
});

const RECENT_ARCHIVES_QUERY = graphql(`
  query WatchStreakRecentArchives($login: String!) {
    user(login: $login) {
      id
      videos(first: 10, type: ARCHIVE, sort: TIME) { edges { node { id broadcastIdentifier { id } } } }
    }
  }
`);

export interface StreakActions {
  isSharing: boolean;
  onShare(): void;
  /** Opens the recording of a missed broadcast. */
  onSaveStreak(): void;
  onLearnMore(): void;
}

/** What the buttons of the streak's footer and menu do. `element` names the surface for analytics. */
export function useStreakActions(streak: WatchStreakData, element: string): StreakActions {
  const client = useApolloClient();
  const navigation = useAppNavigation();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { id: channelID, login } = useChannel();
  const latestLogin = useLatestRef(login);
  const isMounted = useMountedRef();
  const isOpening = useRef(false);
  const { submitShare, isSharing } = useShareMilestone({
    channelID,
    milestoneID: streak.milestone?.milestoneID ?? '',
    threshold: streak.threshold,
    currentStreak: streak.milestone?.count,
    element,
  });

  async function openMissedBroadcast(): Promise<void> {
    if (isOpening.current) return;
    isOpening.current = true;
    const response = await client
      .query({ query: RECENT_ARCHIVES_QUERY, variables: { login }, fetchPolicy: 'no-cache' })
      .catch(() => null);
    isOpening.current = false;
    if (!isMounted.current || latestLogin.current !== login) return;
    const video = response?.data?.user?.videos?.edges
      ?.map((edge) => edge?.node)
      .find((node) => streak.missedBroadcastIDs.includes(node?.broadcastIdentifier?.id ?? ''));
    if (!video) addSnackbar({ type: 'error', message: formatMessage(messages.noBroadcast) });
    else if (!hostNavigation.openVod(video.id)) navigation.navigate('Theatre', { videoId: video.id });
  }

  return {
    isSharing,
    onShare: () => void submitShare(''),
    onSaveStreak: () => void openMissedBroadcast(),
    onLearnMore: () =>
      openLegalLink(`${endpoints().help}/s/article/watch-streaks`, formatMessage(messages.helpTitle)),
  };
}
