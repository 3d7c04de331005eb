import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, ProgressBar, spacing, useIsLargeText } from '#app/components';
import { HighlightCard } from '../card';
import type { HighlightRendererProps } from '../registry';
import { lifetimeCountdown } from '../store';

/** Renders the `<b>` tags of a rich message. */
export const boldChunk = (chunk: ReactNode) => <CoreText bold>{chunk}</CoreText>;

interface NoticeCardProps {
  card: HighlightRendererProps;
  picture: ReactNode;
  title: ReactNode;
  subtitle?: ReactNode;
  action?: ReactNode;
  /** Shown while the card is expanded. */
  children?: ReactNode;
  /** Shows a bar that drains over the highlight's lifetime. Default: true. */
  showsCountdown?: boolean;
  testID: string;
}

/** The card of the simpler kinds: a picture beside two lines of text, and more when expanded. */
export function NoticeCard(props: NoticeCardProps) {
  const { card, picture, title, subtitle, action, children, showsCountdown = true, testID } = props;
  const isActionBelow = useIsLargeText();
  return (
    <HighlightCard
      bare
      {...card}
      {...(showsCountdown && lifetimeCountdown(card.highlight))}
      header={
        <View style={styles.row}>
          {picture}
          <View style={styles.texts}>
            <CoreText bold numberOfLines={card.expanded ? undefined : 2}>
              {title}
            </CoreText>
            {!!subtitle && (
              <CoreText type="caption" color="alt-2" numberOfLines={card.expanded ? undefined : 2}>
                {subtitle}
              </CoreText>
            )}
            {isActionBelow && action && <View style={styles.below}>{action}</View>}
          </View>
          {!isActionBelow && action}
        </View>
      }
      testID={testID}
    >
      {card.expanded && children}
    </HighlightCard>
  );
}

export const NoticeActions = ({ children }: { children?: ReactNode }) => (
  <View style={[styles.row, styles.wrapping]}>{children}</View>
);

/** How far a goal has come: a bar above `label`. */
export const NoticeProgress = ({
  current,
  target,
  label,
}: {
  current: number;
  target: number;
  label: string;
}) => (
  <View style={styles.progress}>
    <ProgressBar
      value={target > 0 ? Math.min(100, (current / target) * 100) : 0}
      borderRadius="rounded"
      accessibilityLabel={label}
    />
    <CoreText type="caption" color="alt-2" tabularNums>
      {label}
    </CoreText>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  wrapping: { flexWrap: 'wrap' },
  texts: { flex: 1, minWidth: 0, gap: spacing.s0025 },
  below: { alignSelf: 'flex-start', marginTop: spacing.s0050 },
  progress: { gap: spacing.s0050 },
});
