import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { commonColors, createThemeStyles, spacing, ThemeRegion, useTheme } from '#app/components';
import { useOrientation } from '#app/host';
import { HighlightChrome } from '../../highlights';
import { isLiveTrovikPhase, type TrovikPayload } from '../model';
import { TrovikCallout } from './callout';
import { TrovikStripClock } from './clock';
import { CARD_BORDER_PX, STRIP_HEIGHT_PX } from './metrics';

interface TrovikTopStripProps
  extends Pick<TrovikPayload, 'expiresAt' | 'callout' | 'calloutPhase' | 'postEndPhase'> {
  backdrop: ReactNode;
  showsCaret: boolean;
  expanded: boolean;
  onToggleExpanded(): void;
}

/** The bar along the card's top edge: callout, clock and caret. */
export function TrovikTopStrip(props: TrovikTopStripProps) {
  const { expiresAt, callout, calloutPhase = 'shown', postEndPhase, showsCaret } = props;
  const styles = stylesOf(useTheme());
  const isLive = isLiveTrovikPhase(postEndPhase);
  const entry = useOrientation().isPortrait && isLive ? callout : undefined;
  const isClockPhase = isLive || postEndPhase === 'broken' || postEndPhase === 'timed_out';
  const showsClock = isClockPhase && !Number.isNaN(Date.parse(expiresAt ?? ''));
  if (!showsClock && !entry && !showsCaret) return null;
  return (
    <View style={styles.frame} testID="highlight-trovik-strip">
      {isLive && props.backdrop}
      <View style={[styles.bar, isLive && styles.washed, showsCaret && styles.besideCaret]}>
        <View style={styles.callout}>{entry && <TrovikCallout entry={entry} phase={calloutPhase} />}</View>
        {showsClock && <TrovikStripClock expiresAt={expiresAt} frozen={postEndPhase !== undefined} />}
        {showsCaret && (
          <ThemeRegion theme="light" style={styles.caret}>
            <HighlightChrome expandable expanded={props.expanded} onToggleExpanded={props.onToggleExpanded} />
          </ThemeRegion>
        )}
      </View>
    </View>
  );
}

const stylesOf = createThemeStyles(({ radii }) =>
  StyleSheet.create({
    frame: {
      position: 'absolute',
      top: CARD_BORDER_PX,
      start: CARD_BORDER_PX,
      end: CARD_BORDER_PX,
      borderTopStartRadius: radii.large - CARD_BORDER_PX,
      borderTopEndRadius: radii.large - CARD_BORDER_PX,
      overflow: 'hidden',
      pointerEvents: 'box-none',
    },
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: STRIP_HEIGHT_PX,
      gap: spacing.s0100,
      paddingStart: spacing.s0100,
      paddingEnd: spacing.s0100,
      paddingVertical: spacing.s0050,
      pointerEvents: 'box-none',
    },
    washed: { backgroundColor: commonColors.opacWhite8 },
    besideCaret: { paddingEnd: 0, paddingVertical: 0 },
    callout: { flex: 1, minWidth: 0, pointerEvents: 'none' },
    caret: { backgroundColor: 'transparent' },
  }),
);
