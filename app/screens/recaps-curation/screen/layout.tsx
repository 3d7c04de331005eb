import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { spacing } from '#app/components';

/** The least window height for controls below the player. In a lower window they stand beside it. */
const MIN_COLUMN_HEIGHT = 500;

interface LayoutProps {
  header: ReactNode;
  player: ReactNode;
  bottomContent: ReactNode;
}

/** Whether the controls stand beside the player rather than under it. */
export function useAreControlsBeside(): boolean {
  const { width, height } = useWindowDimensions();
  return width > height && height < MIN_COLUMN_HEIGHT;
}

export function RecapsCurationLayout({ header, player, bottomContent }: LayoutProps) {
  const isSideBySide = useAreControlsBeside() && Boolean(bottomContent);
  return (
    <View style={styles.layout} testID="recaps-curation-layout">
      {header}
      <View style={[styles.body, isSideBySide && styles.row]}>
        <View style={styles.player} testID="recaps-curation-player-slot">
          {player}
        </View>
        <View style={isSideBySide && styles.side} testID="recaps-curation-bottom-slot">
          {bottomContent}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layout: { flex: 1, gap: spacing.s0150, paddingVertical: spacing.s0100, paddingHorizontal: spacing.s0250 },
  body: { flex: 1, gap: spacing.s0150 },
  row: { flexDirection: 'row', gap: spacing.s0250 },
  player: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  side: { flex: 1, justifyContent: 'center' },
});
