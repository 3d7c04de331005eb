import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreInteractive,
  CoreText,
  commonColors,
  createThemeStyles,
  defineMessages,
  formatWholeNumber,
  spacing,
  useTextScale,
  useTheme,
} from '#app/components';
import { PointsIcon } from '../../channel-points';
import { getOutcomeColorCode, type PayloadOutcome } from '../model';

const messages = defineMessages({
  quickLabel: { id: 'PredictionOutcomeRow.quickLabel', defaultMessage: '{title} {amount}, predict' },
  spectatorLabel: { id: 'PredictionOutcomeRow.spectatorLabel', defaultMessage: '{title}, predict' },
  // Ends a list of options: an amount of one’s own.
  custom: { id: 'PredictionOutcomeRow.custom', defaultMessage: 'Custom' },
  customLabel: { id: 'PredictionOutcomeRow.customLabel', defaultMessage: 'Custom amount for {title}' },
});

/** The least width of an outcome's button, at normal text size. Without this room, the other button goes below it. */
const MIN_QUICK_WIDTH = 170;

const stylesOf = createThemeStyles(({ buttonMetrics, colors, radii }) =>
  StyleSheet.create({
    row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.s0100 },
    quick: {
      flexGrow: 1,
      // With `flexShrink`, a phone would squeeze it beside the other button.
      maxWidth: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0050,
      minHeight: buttonMetrics.heightDefault,
      paddingHorizontal: spacing.s0200,
      paddingVertical: spacing.s0050,
      borderRadius: radii.rounded,
    },
    pressed: { opacity: 0.8 },
    disabled: { backgroundColor: colors.backgroundButtonDisabled },
    title: { flex: 1, minWidth: 0 },
  }),
);

interface OutcomeRowProps {
  index: number;
  outcome: PayloadOutcome;
  /** The quick stake. Null for a spectator, who picks without points. */
  amount: number | null;
  pointsImageURL: string | null;
  disabled: boolean;
  onQuickPredict(): void;
  onCustom(): void;
}

export function OutcomeRow(props: OutcomeRowProps) {
  const { index, outcome, disabled } = props;
  const { title } = outcome;
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const flexBasis = MIN_QUICK_WIDTH * useTextScale();
  const amount = props.amount === null ? null : formatWholeNumber(intl, props.amount);
  const text = {
    bold: true,
    color: 'overlay',
    colorOverride: disabled ? 'textButtonDisabled' : undefined,
  } as const;
  return (
    <View style={styles.row}>
      <CoreInteractive
        accessibilityLabel={intl.formatMessage(amount ? messages.quickLabel : messages.spectatorLabel, {
          title,
          amount,
        })}
        labelReplacesText
        disabled={disabled}
        onPress={props.onQuickPredict}
        style={({ pressed }) => [
          styles.quick,
          { flexBasis },
          disabled ? styles.disabled : { backgroundColor: getOutcomeColorCode(outcome.color, false) },
          pressed && styles.pressed,
        ]}
        testID={`prediction-quick-${index}`}
      >
        <View style={styles.title}>
          <CoreText {...text}>{title}</CoreText>
        </View>
        {amount && (
          <>
            <PointsIcon
              imageURL={props.pointsImageURL}
              fillColor={disabled ? 'textButtonDisabled' : commonColors.white}
            />
            <CoreText {...text}>{amount}</CoreText>
          </>
        )}
      </CoreInteractive>
      {amount && (
        <Button
          variant="secondary"
          accessibilityLabel={intl.formatMessage(messages.customLabel, { title })}
          labelReplacesText
          disabled={disabled}
          onPress={props.onCustom}
          testID={`prediction-custom-${index}`}
        >
          {intl.formatMessage(messages.custom)}
        </Button>
      )}
    </View>
  );
}
