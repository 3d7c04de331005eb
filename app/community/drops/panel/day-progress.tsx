/*
 * Draws the progress of a multi-day goal for both the daily drop rows and the evolution card. The
 * callers work out the percentage and the amount; this code adds the day's text and its countdown.
 * Those two texts feed the visible row as well as the labels for screen readers, so both stay in
 * step.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, defineMessages, Layout, useTheme } from '#app/components';
import { DropsProgressBar } from '../views';
import { DayCountdownInfo, type DayWindow, formatDayWindowCountdown } from './day-countdown';

const MARKER_SIZE = 4;

const messages = defineMessages({
  day: { id: 'DailyDrop.day', defaultMessage: 'Day {day}' },
  complete: { id: 'DailyDrop.dayComplete', defaultMessage: 'Day complete' },
  dayWithCountdown: { id: 'DailyDrop.dayWithCountdown', defaultMessage: '{day}. {countdown}' },
});

/**
 * `space-evenly` leaves equal gaps before, between and after the markers, and the margin of half a
 * marker makes up for their own width. On a bar 200 wide with four days, the row is 196 wide and
 * the gaps are (196 - 3 * 4) / 4 = 46, which puts the marker centres at 50, 100 and 150.
 */
const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    markers: {
      ...StyleSheet.absoluteFill,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-evenly',
      // Centres each marker on its boundary.
      marginHorizontal: MARKER_SIZE / 2,
    },
    marker: {
      width: MARKER_SIZE,
      height: MARKER_SIZE,
      borderRadius: MARKER_SIZE / 2,
      backgroundColor: colors.textAlt2,
    },
  }),
);

interface DayProgressProps {
  /** The day in focus, from 1. */
  day: number;
  totalDays: number;
  /** The progress over all days, in per cent. */
  percent: number;
  /** The day's progress, shown until its goal is met. */
  amount: string;
  /**
   * `goalMet` decides two things: which way the countdown runs, and whether the right-hand text is
   * the completion message or `amount`.
   */
  window: DayWindow;
  now: number;
  /** Makes the bar's accessibility label from the day's text. */
  describe(day: string): string;
  testID: string;
}

/** The day in focus with its countdown, over a bar that has a marker between every two days. */
export function DayProgress({
  day,
  totalDays,
  percent,
  amount,
  window,
  now,
  describe,
  testID,
}: DayProgressProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  // Used three times: as the visible text, inside the spoken text with the countdown, and as the
  // argument of `describe` for the bar's label.
  const dayText = intl.formatMessage(messages.day, { day });
  // When this is undefined, the info button is left out and the day's text is given no label of
  // its own.
  const countdown = formatDayWindowCountdown(intl, window, now);
  // One marker fewer than there are days: four days give boundaries 1, 2 and 3, and a single day
  // gives none. `Array.from` treats a negative length as 0, so zero days don't throw.
  const boundaries = Array.from({ length: totalDays - 1 }, (_, index) => index + 1);
  return (
    <Layout gap="s0050">
      <Layout flexDirection="row" alignItems="center" gap="s0050">
        <CoreText
          type="caption"
          bold
          accessibilityLabel={
            countdown && intl.formatMessage(messages.dayWithCountdown, { day: dayText, countdown })
          }
          testID={`${testID}-day`}
        >
          {dayText}
        </CoreText>
        {countdown && <DayCountdownInfo label={countdown} testID={`${testID}-countdown`} />}
        <Layout flexGrow={1} alignItems="flex-end">
          <CoreText type="caption" color={window.goalMet ? 'success' : 'alt-2'} tabularNums>
            {window.goalMet ? intl.formatMessage(messages.complete) : amount}
          </CoreText>
        </Layout>
      </Layout>
      <View>
        <DropsProgressBar
          value={percent}
          complete={percent >= 100}
          accessibilityLabel={describe(dayText)}
          testID={`${testID}-bar`}
        />
        <View style={styles.markers} pointerEvents="none" testID={`${testID}-markers`}>
          {boundaries.map((boundary) => (
            <View key={boundary} style={styles.marker} />
          ))}
        </View>
      </View>
    </Layout>
  );
}
