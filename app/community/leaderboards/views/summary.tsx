import { createContext, type ReactNode, useContext } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, defineMessages, formatUnitList, spacing } from '#app/components';

const messages = defineMessages({
  position: { id: 'Leaderboard.pagePosition', defaultMessage: 'Page {page} of {total}' },
  percent: { id: 'Leaderboard.percentComplete', defaultMessage: '{percent}% complete' },
});

export const carouselPageLabel = (
  intl: IntlShape,
  title: string,
  subtitle: string | null,
  parts: readonly string[],
): string => formatUnitList(intl, [title, ...(subtitle ? [subtitle] : []), ...parts]);

export const carouselPagePositionText = (intl: IntlShape, index: number, total: number): string =>
  intl.formatMessage(messages.position, { page: index + 1, total });

export const progressPercentText = (intl: IntlShape, percent: number): string =>
  intl.formatMessage(messages.percent, { percent: Math.round(percent) });

/** The position of the carousel page around a component, and the page's press handler. Null outside the carousel. */
export const CarouselPageContext = createContext<{
  carouselPosition: { index: number; total: number };
  onPress(): void;
} | null>(null);

interface SummaryProps {
  title: string;
  subtitle?: string | null;
  parts: readonly string[];
  children: ReactNode;
}

/** A row that screen readers read as one element. In the carousel, it is also its page's button. */
export function Summary({ title, subtitle = null, parts, children }: SummaryProps) {
  const intl = useIntl();
  const page = useContext(CarouselPageContext);
  if (!page) {
    return (
      <View
        accessible
        role="group"
        accessibilityLabel={carouselPageLabel(intl, title, subtitle, parts)}
        style={styles.row}
      >
        {children}
      </View>
    );
  }
  const { index, total } = page.carouselPosition;
  const position = total > 1 ? [carouselPagePositionText(intl, index, total)] : [];
  return (
    <CoreInteractive
      accessibilityLabel={carouselPageLabel(intl, title, subtitle, [...parts, ...position])}
      labelReplacesText
      onPress={page.onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {children}
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  row: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
  },
  pressed: { opacity: 0.6 },
});
