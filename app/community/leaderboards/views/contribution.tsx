import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  formatWholeNumber,
  IconGift,
  IconPlay,
  IconZibs,
  radii,
  spacing,
  vexoraPurple,
} from '#app/components';
import type { LeaderboardBoardType } from '../boards';
import { type GifterBadge, selectGifterBadge } from '../supporters';
import { Art } from './art';

const ICON_SIZE = 14;
const BOARD_ICONS = { SUBGIFT: IconGift, CHEER: IconZibs, CLIP: IconPlay };

interface ContributionScoreProps {
  boardType: LeaderboardBoardType;
  score: number;
  gifterBadges?: readonly GifterBadge[];
}

/** A score after its board's icon; for gifts, after the gifter badge of that many. */
export function ContributionScore({ boardType, score, gifterBadges = [] }: ContributionScoreProps) {
  const intl = useIntl();
  const badgeURL = boardType === 'SUBGIFT' && selectGifterBadge(gifterBadges, score)?.image2x;
  const Icon = BOARD_ICONS[boardType];
  return (
    <View style={styles.score}>
      {badgeURL ? <Art src={badgeURL} size={ICON_SIZE} /> : <Icon size={ICON_SIZE} fillColor="textAlt2" />}
      <CoreText type="caption" color="alt" tabularNums numberOfLines={1}>
        {formatWholeNumber(intl, score)}
      </CoreText>
    </View>
  );
}

interface EntryNameProps {
  name: string;
  /** True for the viewer's own name, which is shown in a pill. */
  isSelf: boolean;
  type?: 'caption' | 'body';
}

export function EntryName({ name, isSelf, type = 'body' }: EntryNameProps) {
  return (
    <View style={isSelf && styles.pill} testID={isSelf ? 'leaderboard-self-entry' : undefined}>
      <CoreText type={type} bold numberOfLines={1} color={isSelf ? 'overlay' : 'base'}>
        {name}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  score: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  pill: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    paddingHorizontal: spacing.s0075,
    borderRadius: radii.rounded,
    // The dark theme's brand fill is too light under white text.
    backgroundColor: vexoraPurple.purple7,
  },
});
