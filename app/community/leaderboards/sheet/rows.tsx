import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreInteractive,
  CoreText,
  defineMessages,
  formatUnitList,
  formatWholeNumber,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { formatDisplayName, type ViewerId } from '#app/platform';
import { type LeaderboardEntry, scoreText, type UserItem } from '../boards';
import { type GifterBadge, toLeaderboardEntry } from '../supporters';
import { Art, ContributionScore, EntryName, LeaderboardMedal } from '../views';

const LAST_MEDAL = 3;

const messages = defineMessages({
  rank: { id: 'Leaderboard.rank', defaultMessage: 'Rank {rank}' },
  rankAndName: { id: 'Leaderboard.rankAndName', defaultMessage: 'Rank {rank}, {displayName}' },
  you: { id: 'Leaderboard.you', defaultMessage: 'You' },
  watch: { id: 'Leaderboard.watchUnnamedClip', defaultMessage: 'Watch leaderboard clip' },
  watchClip: {
    id: 'Leaderboard.watchClip',
    defaultMessage:
      '{views, plural, one {Watch {title} by {clipper}. # view.} other {Watch {title} by {clipper}. # views.}}',
  },
});

/** What every row of users is given. */
export interface UserRowProps {
  selfId: ViewerId;
  gifterBadges: readonly GifterBadge[];
  onUserSelect(entry: LeaderboardEntry): void;
}

interface RowProps {
  label: string;
  onPress: (() => void) | undefined;
  testID: string;
  children: ReactNode;
}

/** One element for screen readers, and a button if it has an action. */
function Row({ label, onPress, ...rest }: RowProps) {
  if (!onPress)
    return <View {...rest} accessible role="group" accessibilityLabel={label} style={styles.row} />;
  return (
    <CoreInteractive
      {...rest}
      accessibilityLabel={label}
      labelReplacesText
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    />
  );
}

function RankNumber({ rank }: { rank: number }) {
  return (
    <CoreText muted tabularNums>
      {formatWholeNumber(useIntl(), rank)}
    </CoreText>
  );
}

export function LeaderboardRow({
  entry,
  isMyPosition = false,
  selfId,
  gifterBadges,
  onUserSelect,
}: UserRowProps & { entry: LeaderboardEntry; isMyPosition?: boolean }) {
  const intl = useIntl();
  const { rank, score, boardType } = entry;
  const displayName = isMyPosition
    ? intl.formatMessage(messages.you)
    : formatDisplayName(entry.login, entry.displayName);
  const place = intl.formatMessage(messages.rankAndName, { rank, displayName });
  return (
    <Row
      label={formatUnitList(intl, [place, scoreText(intl, boardType, score)])}
      onPress={entry.userId ? () => onUserSelect(entry) : undefined}
      testID={isMyPosition ? 'leaderboard-my-position' : `leaderboard-row-${rank}`}
    >
      <View style={styles.rank}>
        {rank <= LAST_MEDAL ? (
          <LeaderboardMedal rank={rank} boardType={boardType} size={20} />
        ) : (
          <RankNumber rank={rank} />
        )}
      </View>
      <View style={styles.grow}>
        <EntryName name={displayName} isSelf={isMyPosition || entry.userId === selfId} />
      </View>
      <ContributionScore boardType={boardType} score={score} gifterBadges={gifterBadges} />
    </Row>
  );
}

export function ClipRow({
  entry,
  onWatchClip,
}: {
  entry: LeaderboardEntry;
  onWatchClip(entry: LeaderboardEntry): void;
}) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { rank, score, displayName, clip } = entry;
  const label =
    clip?.title && displayName
      ? formatMessage(messages.watchClip, { title: clip.title, clipper: displayName, views: score })
      : formatMessage(messages.watch);
  return (
    <Row
      label={label}
      onPress={clip?.url ? () => onWatchClip(entry) : undefined}
      testID={`leaderboard-clip-${rank}`}
    >
      <View style={[styles.thumbnail, { backgroundColor: colors.backgroundAlt }]}>
        {clip?.thumbnailURL ? (
          <CoreImage src={clip.thumbnailURL} alt="" resizeMode="cover" style={StyleSheet.absoluteFill} />
        ) : null}
      </View>
      <View style={styles.grow}>
        <View style={styles.line}>
          {rank <= LAST_MEDAL && <LeaderboardMedal rank={rank} boardType="CLIP" size={20} />}
          <View style={styles.grow}>
            <EntryName name={displayName} isSelf={false} />
          </View>
        </View>
        <CoreText type="caption" color="link" numberOfLines={1}>
          {clip?.title}
        </CoreText>
      </View>
      <ContributionScore boardType="CLIP" score={score} />
    </Row>
  );
}

interface TopSupporterRowProps extends UserRowProps {
  rank: number;
  /** The gifter who holds the place; missing if nobody does. */
  supporter: UserItem | undefined;
  badgeImageUrl?: string;
  badgeName?: string;
}

export function TopSupporterRow(props: TopSupporterRowProps) {
  const { rank, supporter, badgeImageUrl, badgeName, selfId, gifterBadges, onUserSelect } = props;
  const intl = useIntl();
  const entry = supporter && toLeaderboardEntry(supporter);
  const displayName = entry?.displayName;
  const testID = `top-supporter-row-${rank}`;
  return (
    <Row
      label={intl.formatMessage(displayName ? messages.rankAndName : messages.rank, { rank, displayName })}
      onPress={entry?.userId ? () => onUserSelect(entry) : undefined}
      testID={testID}
    >
      <View style={styles.rank}>
        <RankNumber rank={rank} />
      </View>
      {badgeImageUrl ? (
        <Art src={badgeImageUrl} size={20} alt={badgeName} testID={`${testID}-badge`} />
      ) : null}
      <View style={styles.grow}>
        {displayName ? (
          <CoreText bold numberOfLines={1} color={entry.userId === selfId ? 'link' : 'base'}>
            {displayName}
          </CoreText>
        ) : (
          <CoreText color="alt-2">…</CoreText>
        )}
      </View>
      {entry ? (
        <ContributionScore boardType="SUBGIFT" score={entry.score} gifterBadges={gifterBadges} />
      ) : (
        <CoreText type="caption" muted>
          {formatWholeNumber(intl, 0)}
        </CoreText>
      )}
    </Row>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 30,
    paddingVertical: spacing.s0050,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
  },
  pressed: { opacity: 0.6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  rank: { minWidth: 24, alignItems: 'center' },
  grow: { flex: 1 },
  thumbnail: { width: 64, height: 36, borderRadius: radii.medium, overflow: 'hidden' },
});
