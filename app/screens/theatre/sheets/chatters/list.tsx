import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { noop, useMaybeFlagBoolean } from '#app/platform';
import { COMMUNITY_CHATTERS_QUERY } from './query';
import { Roster } from './roster';
import { deriveChatterSections, isChatterListEmpty } from './sections';
import { EmptyState, ErrorState, LoadingState } from './states';

const CHATBOTS_SECTION_FLAG = 'chatbots-section-enabled';

export interface ChattersListSheetProps {
  channelLogin: string;
  onPressChatter?(login: string): void;
  testID: string;
}

/** The body of the Community sheet. It requests the chatters each time it mounts. */
export function ChattersListSheet({ channelLogin, onPressChatter, testID }: ChattersListSheetProps) {
  const chatbotsEnabled = useMaybeFlagBoolean(CHATBOTS_SECTION_FLAG, false);
  const { data, loading, refetch } = useQuery(COMMUNITY_CHATTERS_QUERY, {
    variables: { login: channelLogin },
    // Thousands of names that nothing else reads, and that are soon out of date.
    fetchPolicy: 'no-cache',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const sections = useMemo(
    () => (data ? deriveChatterSections(data, { chatbotsEnabled }) : []),
    [data, chatbotsEnabled],
  );
  if (loading) return <LoadingState testID={`${testID}-loading`} />;
  // A failed refetch shows this state again.
  if (!data) return <ErrorState onRetry={() => refetch().catch(noop)} testID={`${testID}-error`} />;
  if (isChatterListEmpty(data)) return <EmptyState channelLogin={channelLogin} testID={`${testID}-empty`} />;
  return <Roster sections={sections} onPressChatter={onPressChatter} testID={testID} />;
}
