import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { defineMessages } from '#app/components';
import { noop, parseTimeOrZero } from '#app/platform';
import {
  ActionText,
  actionFragmentOf,
  LoadingPlaceholder,
  LogList,
  ModLogsDateSeparator,
  rowStyles,
  TextPlaceholder,
} from '../list';
import { useRefetchOnStrike } from '../summary';
import { type TargetedAction, VIEWER_CARD_MOD_LOGS_QUERY } from './documents';
import { buildModLogsActionsState } from './model';

const TEST_ID = 'mod-logs-actions';

const messages = defineMessages({
  hidden: { id: 'ModLogs.actionsHidden', defaultMessage: 'Mod actions aren’t available for this user.' },
  error: { id: 'ModLogs.actionsError', defaultMessage: "The mod actions didn't load" },
  'out-of-sync': {
    id: 'ModLogs.actionsOutOfSync',
    defaultMessage: 'The latest action against this user hasn’t reached the logs yet.',
  },
  empty: { id: 'ModLogs.actionsEmpty', defaultMessage: 'No moderator has acted against this user.' },
});

function useModLogsData(channelID: string, targetID: string) {
  const { data, error, loading, refetch } = useQuery(VIEWER_CARD_MOD_LOGS_QUERY, {
    variables: { channelID, targetID },
    fetchPolicy: 'cache-and-network',
    errorPolicy: 'all',
  });
  return { modLogs: data?.viewerCardModLogs, error, loading, refetch };
}

const TargetedModActionLine = ({ entry: { timestamp, localizedLabel } }: { entry: TargetedAction }) => (
  <ActionText
    timeMs={parseTimeOrZero(timestamp)}
    fragments={(localizedLabel?.localizedStringFragments ?? []).flatMap(
      ({ token }) => actionFragmentOf(token) ?? [],
    )}
    fallbackString={localizedLabel?.fallbackString ?? ''}
    testID={`${TEST_ID}-line`}
    timeTestID={`${TEST_ID}-line-time`}
  />
);

interface ActionsPageProps {
  channelID: string;
  targetID: string;
  isTargetModerated: boolean;
  strikeKey: string | undefined;
}

export function ActionsPage({ channelID, targetID, isTargetModerated, strikeKey }: ActionsPageProps) {
  const { formatMessage } = useIntl();
  const { modLogs, error, loading, refetch } = useModLogsData(channelID, targetID);
  useRefetchOnStrike(strikeKey, refetch);
  const state = useMemo(
    () => buildModLogsActionsState(modLogs, isTargetModerated),
    [modLogs, isTargetModerated],
  );

  if (state.kind !== 'list') {
    if (loading) return <LoadingPlaceholder testID={TEST_ID} />;
    const kind = error ? 'error' : state.kind;
    const canRetry = kind === 'error' || kind === 'out-of-sync';
    return (
      <TextPlaceholder
        text={formatMessage(messages[kind])}
        onRetry={canRetry ? () => void refetch().catch(noop) : undefined}
        testID={`${TEST_ID}-${kind}`}
      />
    );
  }
  return (
    <LogList
      items={state.items}
      keyOf={({ key }) => key}
      renderRow={(item) =>
        item.kind === 'date' ? (
          <ModLogsDateSeparator date={item.date} testID={`${TEST_ID}-date`} />
        ) : (
          <View style={rowStyles.row}>
            <TargetedModActionLine entry={item.entry} />
          </View>
        )
      }
      testID={TEST_ID}
    />
  );
}
