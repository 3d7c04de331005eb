import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import {
  CountUpNumber,
  createThemeStyles,
  formatSharePercent,
  IconCrystalBall,
  MAX_FONT_SIZE_MULTIPLIER,
  spacing,
  useTheme,
} from '#app/components';
import { getOutcomeColorCode, type PayloadOutcome } from '../model';

export type Alignment = 'left' | 'right';

const stylesOf = createThemeStyles(({ fontFamily }) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050, maxWidth: '100%' },
    reversed: { flexDirection: 'row-reverse' },
    title: {
      flexShrink: 1,
      fontFamily: fontFamily.bodySemibold,
      fontSize: 18,
      fontWeight: '600',
      lineHeight: 24,
    },
    share: { fontFamily: fontFamily.headingMedium, fontWeight: '500' },
  }),
);

/** An icon and its content in a row. Aligned right, the icon comes last. */
export function SummaryStat(props: {
  icon: ReactNode;
  children: ReactNode;
  alignment?: Alignment;
  testID?: string;
}) {
  const styles = stylesOf(useTheme());
  return (
    <View style={[styles.row, props.alignment === 'right' && styles.reversed]} testID={props.testID}>
      <View>{props.icon}</View>
      {props.children}
    </View>
  );
}

export function OutcomeTitle({
  outcome,
  alignment,
}: {
  outcome: PayloadOutcome;
  alignment: Alignment | 'center';
}) {
  const styles = stylesOf(useTheme());
  const color = getOutcomeColorCode(outcome.color);
  const text: TextStyle = { color, textAlign: alignment };
  return (
    <SummaryStat
      icon={<IconCrystalBall size={20} fillColor={color} />}
      alignment={alignment === 'right' ? 'right' : 'left'}
    >
      <Text style={[styles.title, text]} maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}>
        {outcome.title}
      </Text>
    </SummaryStat>
  );
}

/** An outcome's share of the pool, counting up to each new value. */
export function ShareNumber({
  percentage,
  color,
  fontSize = 32,
}: {
  percentage: number;
  color: string;
  fontSize?: number;
}) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <CountUpNumber
      value={percentage}
      formatValue={(value) => formatSharePercent(intl, value)}
      style={[styles.share, { color, fontSize }]}
      // Larger than large text already. Grown, it would run into its neighbour's.
      maxFontSizeMultiplier={1}
    />
  );
}
