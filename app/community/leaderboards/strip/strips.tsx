import type { ReactNode } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, spacing } from '#app/components';
import { formatDisplayName, type ViewerId } from '#app/platform';
import {
  boardRankCta,
  boardTabLabel,
  type LeaderboardBoard,
  type LeaderboardBoardType,
  type LeaderboardEntry,
  scoreText,
} from '../boards';
import {
  type GifterBadge,
  type TopSupporterData,
  toLeaderboardEntry,
  topSupporterMessages,
} from '../supporters';
import { Art, ContributionScore, EntryName, LeaderboardMedal, Summary } from '../views';

const PLACES = [1, 2, 3];

interface Viewing {
  selfId: ViewerId;
  gifterBadges: readonly GifterBadge[];
}

function LeaderboardEntryRowComponent({
  entry,
  art,
  selfId,
  gifterBadges,
}: Viewing & { entry: LeaderboardEntry; art: ReactNode }) {
  return (
    <View style={styles.place} testID="channel-leaderboard-entry">
      {art}
      <View style={styles.text}>
        <EntryName
          type="caption"
          name={formatDisplayName(entry.login, entry.displayName)}
          isSelf={entry.userId === selfId}
        />
        <ContributionScore boardType={entry.boardType} score={entry.score} gifterBadges={gifterBadges} />
      </View>
    </View>
  );
}

function OpenRankSlotComponent({
  rank,
  text,
  art,
  isAlone,
}: {
  rank: number;
  text: string;
  art: ReactNode;
  isAlone: boolean;
}) {
  return (
    <View style={[styles.place, isAlone && styles.centred]} testID={`channel-leaderboard-open-slot-${rank}`}>
      {art}
      <View style={styles.text}>
        <CoreText type="caption" bold color="link" numberOfLines={2}>
          {text}
        </CoreText>
      </View>
    </View>
  );
}

interface PodiumProps extends Viewing {
  title: string;
  boardType: LeaderboardBoardType;
  entries: readonly LeaderboardEntry[];
  /** The text that stands in for the three places while nobody is ranked. */
  emptyText: string;
  renderArt(rank: number): ReactNode;
}

const describeEntry = (intl: IntlShape, { displayName, boardType, score }: LeaderboardEntry) =>
  `${displayName} ${scoreText(intl, boardType, score)}`;

/** The top three places, each held or open. A viewer who holds one isn't invited to take a lower one. */
function Podium({ title, boardType, entries, emptyText, renderArt, ...viewing }: PodiumProps) {
  const intl = useIntl();
  const isEmpty = entries.length === 0;
  // One curator's clips can hold several places.
  const holdsPlace = boardType !== 'CLIP' && entries.some(({ userId }) => userId === viewing.selfId);
  const places = (isEmpty ? [1] : PLACES).flatMap((rank) => {
    const entry = entries.find((held) => held.rank === rank);
    if (!entry && holdsPlace) return [];
    const invitation = isEmpty ? emptyText : boardRankCta(intl, rank, boardType);
    return { rank, entry, text: entry ? describeEntry(intl, entry) : invitation };
  });
  return (
    <Summary title={title} parts={places.map(({ text }) => text)}>
      {places.map(({ rank, entry, text }) =>
        entry ? (
          <LeaderboardEntryRowComponent key={rank} entry={entry} art={renderArt(rank)} {...viewing} />
        ) : (
          <OpenRankSlotComponent key={rank} rank={rank} text={text} art={renderArt(rank)} isAlone={isEmpty} />
        ),
      )}
    </Summary>
  );
}

export function ChannelLeaderboardStrip({ board, ...viewing }: Viewing & { board: LeaderboardBoard }) {
  const intl = useIntl();
  return (
    <Podium
      {...viewing}
      title={boardTabLabel(intl, board.type)}
      boardType={board.type}
      entries={board.entries}
      emptyText={boardRankCta(intl, 1, board.type)}
      renderArt={(rank) => <LeaderboardMedal rank={rank} boardType={board.type} />}
    />
  );
}

/** The campaign's badge for a place that wins it, else the gift medal. */
function RankArt({ rank, data: { campaign } }: { rank: number; data: TopSupporterData }) {
  if (rank > campaign.unlockRank) return <LeaderboardMedal rank={rank} boardType="SUBGIFT" />;
  return <Art src={campaign.badgeImageUrl} size={32} testID={`top-supporter-strip-badge-${rank}`} />;
}

export function TopSupporterStrip({ data, ...viewing }: Viewing & { data: TopSupporterData }) {
  const { formatMessage } = useIntl();
  return (
    <Podium
      {...viewing}
      title={formatMessage(topSupporterMessages.tabLabel)}
      boardType="SUBGIFT"
      entries={data.supporters.map(toLeaderboardEntry)}
      emptyText={formatMessage(topSupporterMessages.collapsedEmpty, { count: data.campaign.unlockRank })}
      renderArt={(rank) => <RankArt rank={rank} data={data} />}
    />
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.s0075 },
  centred: { justifyContent: 'center' },
  text: { flexShrink: 1 },
});
