import { useQuery } from '@apollo/client/react';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ZIBS_BADGE_QUERY } from '#app/commerce/cheermotes';
import { spacing } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { useChatInputData } from '../../input-data';
import { BadgeRow, badgeRowKind, getZibsBadgeProgression } from './badge-row';
import { BalanceSlot } from './balance-slot';

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing.s0200,
    rowGap: spacing.s0050,
  },
});

export const BalanceBadgeRow = memo(function BalanceBadgeRow({ hideBadge }: { hideBadge: boolean }) {
  const channelID = useChannel().id ?? '';
  const slot = useChatInputData((data) => ({
    balance: data.zibsBalance,
    loadState: data.zibsBalanceState,
    onRetry: data.retryCheerData,
  }));
  const { data } = useQuery(ZIBS_BADGE_QUERY, {
    variables: { channelID },
    skip: !channelID || hideBadge,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
  });
  const badge = getZibsBadgeProgression(data);
  return (
    <View style={styles.row}>
      <BalanceSlot {...slot} />
      <BadgeRow kind={badgeRowKind(badge, hideBadge)} badge={badge} />
    </View>
  );
});
