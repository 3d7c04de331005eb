import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  brandAccents,
  CoreText,
  defineMessages,
  radii,
  spacing,
  useSteadyRows,
  useTheme,
} from '#app/components';
import {
  boardEmptyCta,
  type LeaderboardBoard,
  type LeaderboardBoardType,
  type LeaderboardEntry,
} from '../boards';
import type { GoalsTabRow } from '../host';
import { getRemainingSupporters, getUnlockSlots, type TopSupporterData } from '../supporters';
import { Art, CreatorGoalBanner, TROPHY_ART_URI, VelparBanner } from '../views';
import { ClipRow, LeaderboardRow, TopSupporterRow, type UserRowProps } from './rows';

const messages = defineMessages({
  empty: { id: 'Leaderboard.empty', defaultMessage: 'Cheer or Gift a Sub now to be #1!' },
  noGoals: { id: 'Leaderboard.noGoals', defaultMessage: 'No active goals' },
});

export function EmptyLeaderboard({
  boardType,
  imageURL,
}: {
  boardType?: LeaderboardBoardType;
  imageURL?: string;
}) {
  const intl = useIntl();
  return (
    <View style={styles.empty}>
      <Art src={imageURL || TROPHY_ART_URI} size={48} />
      <CoreText bold textAlign="center">
        {boardType ? boardEmptyCta(intl, boardType) : intl.formatMessage(messages.empty)}
      </CoreText>
    </View>
  );
}

interface BoardListProps extends UserRowProps {
  board: LeaderboardBoard;
  onWatchClip(entry: LeaderboardEntry): void;
}

export function BoardList({
  board: { type, entries, myPosition },
  onWatchClip,
  ...rowProps
}: BoardListProps) {
  // Gifts and cheers reorder the rows while the viewer aims at one.
  const steadyRows = useSteadyRows(entries.map(({ id }) => id));
  const last = entries.at(-1);
  if (!last) return <EmptyLeaderboard boardType={type} />;
  const renderRow = (entry: LeaderboardEntry, isMyPosition = false): ReactNode =>
    type === 'CLIP' ? (
      <ClipRow key={entry.id} entry={entry} onWatchClip={onWatchClip} />
    ) : (
      <LeaderboardRow key={entry.id} entry={entry} isMyPosition={isMyPosition} {...rowProps} />
    );
  return (
    <>
      {entries.map((entry, index) => (
        <View key={entry.id} collapsable={false} pointerEvents={index < steadyRows ? 'auto' : 'none'}>
          {renderRow(entry)}
        </View>
      ))}
      {myPosition && myPosition.rank > last.rank && (
        <>
          <View aria-hidden style={styles.gap} testID="leaderboard-gap">
            <CoreText muted>…</CoreText>
          </View>
          {renderRow(myPosition, true)}
        </>
      )}
    </>
  );
}

interface GoalsTabContentProps {
  rows: readonly GoalsTabRow[];
  onSubscribe: (() => void) | undefined;
  onGiftSub: (() => void) | undefined;
}

export function GoalsTabContent({ rows, ...actions }: GoalsTabContentProps) {
  const { formatMessage } = useIntl();
  if (rows.length === 0) {
    return (
      <View style={styles.empty}>
        <CoreText color="alt">{formatMessage(messages.noGoals)}</CoreText>
      </View>
    );
  }
  return (
    <View style={styles.groups}>
      {rows.map((row) =>
        row.kind === 'velpar' ? (
          <VelparBanner key={row.key} velpar={row.velpar} />
        ) : (
          <CreatorGoalBanner key={row.key} {...row.goal} onCheer={row.onCheer} {...actions} />
        ),
      )}
    </View>
  );
}

export function TopSupporterTabContent({ data, ...rowProps }: UserRowProps & { data: TopSupporterData }) {
  const { colors } = useTheme();
  const {
    supporters,
    campaign: { unlockRank, badgeImageUrl, badgeName },
  } = data;
  const slots = getUnlockSlots(supporters, unlockRank);
  const remaining = getRemainingSupporters(supporters, unlockRank);
  const rows = [...slots.map(({ supporter }) => supporter), ...remaining];
  const steadyRows = useSteadyRows(rows.map((supporter) => supporter?.id ?? ''));
  const tapsAt = (index: number) => (index < steadyRows ? 'auto' : 'none');
  return (
    <View style={styles.groups} testID="top-supporter-tab">
      {supporters.length === 0 ? (
        <EmptyLeaderboard boardType="SUBGIFT" imageURL={badgeImageUrl} />
      ) : (
        <View
          style={[styles.unlockCard, { backgroundColor: colors.backgroundAlt }]}
          testID="top-supporter-unlock-card"
        >
          <View style={styles.stripe} />
          {slots.map((slot, index) => (
            <View key={slot.rank} collapsable={false} pointerEvents={tapsAt(index)}>
              <TopSupporterRow {...slot} badgeImageUrl={badgeImageUrl} badgeName={badgeName} {...rowProps} />
            </View>
          ))}
        </View>
      )}
      {remaining.length > 0 && (
        <View style={styles.remaining}>
          {remaining.map((supporter, index) => (
            <View key={supporter.id} collapsable={false} pointerEvents={tapsAt(slots.length + index)}>
              <TopSupporterRow rank={supporter.rank} supporter={supporter} {...rowProps} />
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { alignItems: 'center', gap: spacing.s0100, paddingVertical: spacing.s0400 },
  gap: { width: 24, alignItems: 'center' },
  groups: { gap: spacing.s0100 },
  unlockCard: {
    paddingHorizontal: spacing.s0150,
    paddingVertical: spacing.s0050,
    borderRadius: radii.large,
    overflow: 'hidden',
  },
  stripe: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    width: 4,
    backgroundColor: brandAccents.tangy,
  },
  remaining: { paddingHorizontal: spacing.s0150 },
});
