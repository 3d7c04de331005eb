import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import {
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  formatCompactNumber,
  formatPercent,
  formatWholeNumber,
  RadioMark,
  spacing,
  useTextScale,
  useTheme,
} from '#app/components';
import { useReduceMotion } from '#app/platform';
import type { PollChoice, PollCounts } from '../model';
import { WinnerTrophy } from './winner-trophy';

const FILL_MS = 300;
/** The least width of a choice's title, at normal text size. Without this room, its votes go below it. */
const MIN_TITLE_WIDTH = 130;

const messages = defineMessages({
  caption: { id: 'PollChoice.caption', defaultMessage: '{percent} ({votes})' },
  winner: { id: 'PollChoice.winner', defaultMessage: '{title}, winning choice' },
  noVotes: { id: 'PollChoice.noVotes', defaultMessage: '{title}, no votes' },
  option: { id: 'PollChoice.option', defaultMessage: '{title}, {percent}' },
  hint: { id: 'PollChoice.hint', defaultMessage: 'Double tap to select' },
});

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    rows: { gap: spacing.s0050 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0100,
      minHeight: 34,
      paddingHorizontal: spacing.s0100,
      paddingVertical: spacing.s0050,
      borderWidth: 1,
      borderColor: 'transparent',
      borderRadius: radii.medium,
      backgroundColor: colors.backgroundBody,
      overflow: 'hidden',
    },
    selected: { borderColor: colors.borderBrand },
    sheetRow: { backgroundColor: colors.backgroundAlt },
    sheetSelected: { borderColor: colors.fillBrand },
    winningRow: { backgroundColor: colors.backgroundSuccess },
    fill: { position: 'absolute', top: 0, bottom: 0, start: 0, backgroundColor: colors.backgroundProgress },
    sheetFill: { backgroundColor: colors.backgroundElevation2 },
    winningFill: { backgroundColor: colors.fillSuccess, opacity: 0.18 },
    text: {
      flex: 1,
      minWidth: 0,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'flex-end',
      columnGap: spacing.s0100,
    },
    title: {
      flexGrow: 1,
      // With `flexShrink`, a phone would squeeze it beside the votes.
      maxWidth: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0075,
    },
    titleText: { flexShrink: 1 },
  }),
);

/** The choices with the highest count; none without any vote. */
export function winningChoices({ choices }: PollCounts): PollChoice[] {
  const highest = Math.max(0, ...choices.map(({ totalVotes }) => totalVotes));
  return choices.filter(({ totalVotes }) => highest > 0 && totalVotes === highest);
}

/** Where the rows render: in the highlight card, or in the events bar's sheet. */
export type PollSurface = 'card' | 'sheet';

interface ChoiceRowProps {
  surface?: PollSurface;
  choice: PollChoice;
  total: number;
  isEnded: boolean;
  isWinner: boolean;
  isSelected: boolean;
  /** Called when the viewer selects the choice. Without it the row shows a result. */
  onSelect?(choiceID: string): void;
}

function ChoiceRow({
  surface = 'card',
  choice,
  total,
  isEnded,
  isWinner,
  isSelected,
  onSelect,
}: ChoiceRowProps) {
  const { id, title, totalVotes } = choice;
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const flexBasis = MIN_TITLE_WIDTH * useTextScale();
  const transitionDuration = useReduceMotion() ? 0 : FILL_MS;
  const share = total > 0 ? (totalVotes / total) * 100 : 0;
  const percent = formatPercent(intl, Math.round(share));
  const color = isWinner ? 'success' : 'base';
  const isSheet = surface === 'sheet';
  const votes = (isSheet ? formatWholeNumber : formatCompactNumber)(intl, totalVotes);
  const trophy = isWinner && <WinnerTrophy choiceID={id} fillColor="textSuccess" />;
  const testIDPrefix = isSheet ? 'events-bar-poll-choice' : 'highlight-channel-poll-choice';
  const testID = `${testIDPrefix}-${id}`;
  const frame = {
    style: [
      styles.row,
      isSheet && styles.sheetRow,
      isWinner && styles.winningRow,
      isSelected && (isSheet ? styles.sheetSelected : styles.selected),
    ],
    testID,
  };
  const content = (
    <>
      <Animated.View
        style={[
          styles.fill,
          isSheet && styles.sheetFill,
          isWinner && styles.winningFill,
          { width: `${Math.min(100, share)}%`, transitionProperty: 'width', transitionDuration },
        ]}
        testID={`${testID}-fill`}
      />
      {onSelect && <RadioMark checked={isSelected} />}
      <View style={styles.text}>
        <View style={[styles.title, { flexBasis }]}>
          {isSheet && trophy}
          <View style={styles.titleText}>
            <CoreText color={color} bold testID={`${testIDPrefix}-title-${id}`}>
              {title}
            </CoreText>
          </View>
          {!isSheet && trophy}
        </View>
        <CoreText type="caption" color={color} bold={isSheet} tabularNums>
          {intl.formatMessage(messages.caption, { percent, votes })}
        </CoreText>
      </View>
    </>
  );

  if (onSelect) {
    return (
      <CoreInteractive
        {...frame}
        accessibilityRole="radio"
        accessibilityState={{ selected: isSelected, checked: isSelected }}
        accessibilityLabel={isSheet ? title : intl.formatMessage(messages.option, { title, percent })}
        labelReplacesText
        accessibilityHint={isSelected ? undefined : intl.formatMessage(messages.hint)}
        onPress={() => onSelect(id)}
      >
        {content}
      </CoreInteractive>
    );
  }
  const label = isWinner ? messages.winner : !isSheet && isEnded && total === 0 && messages.noVotes;
  return (
    <View
      {...frame}
      accessible
      role="progressbar"
      accessibilityLabel={label ? intl.formatMessage(label, { title }) : title}
      {...(total > 0 && { 'aria-valuemin': 0, 'aria-valuemax': total, 'aria-valuenow': totalVotes })}
    >
      {content}
    </View>
  );
}

interface PollChoiceRowsProps extends Pick<ChoiceRowProps, 'surface' | 'isEnded' | 'onSelect'> {
  counts: PollCounts;
  selectedID: string | null;
}

export function PollChoiceRows({ counts, selectedID, ...row }: PollChoiceRowsProps) {
  const styles = stylesOf(useTheme());
  const winners = row.isEnded ? winningChoices(counts) : [];
  return (
    <View style={styles.rows} role={row.onSelect && 'radiogroup'}>
      {counts.choices.map((choice) => (
        <ChoiceRow
          key={choice.id}
          {...row}
          choice={choice}
          total={counts.totalVotes}
          isWinner={winners.includes(choice)}
          isSelected={choice.id === selectedID}
        />
      ))}
    </View>
  );
}
