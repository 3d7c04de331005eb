import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { createThemeStyles, spacing, useTheme } from '#app/components';
import { HighlightChrome, type HighlightChromeProps, HostChromeContext } from './chrome';
import { HighlightFootBar } from './foot-bar';
import { HighlightHeader } from './header';
import { CARD_INSET_PX, CARD_MIN_HEIGHT_PX, HIGHLIGHT_CHROME_RESERVE_PX } from './metrics';
import type { HighlightBarSpec } from './progress-bar';

export interface HighlightCardProps extends HighlightChromeProps, Partial<HighlightBarSpec> {
  /** Leaves out background and padding, for a host that frames the card, as the stack does. */
  bare?: boolean;
  header: ReactNode;
  /** A button between the header and the chrome. */
  action?: ReactNode;
  /** Rendered below the header, whether expanded or not. */
  children?: ReactNode;
}

/** The usual card of a highlight: a header, its chrome, a body and a countdown. */
export function HighlightCard({ bare, header, action, children, testID, ...props }: HighlightCardProps) {
  const styles = stylesOf(useTheme());
  const hasHostChrome = useContext(HostChromeContext);
  const reserve = props.expandable === false ? HIGHLIGHT_CHROME_RESERVE_PX / 2 : HIGHLIGHT_CHROME_RESERVE_PX;
  return (
    <View style={!bare && styles.frame} testID={testID}>
      <View style={[styles.content, !bare && styles.inset]}>
        <View style={[styles.top, hasHostChrome && { paddingEnd: reserve }]}>
          <HighlightHeader style={styles.header}>{header}</HighlightHeader>
          {action}
          {!hasHostChrome && <HighlightChrome {...props} />}
        </View>
        {children}
      </View>
      <HighlightFootBar {...props} />
    </View>
  );
}

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    frame: { borderRadius: radii.large, backgroundColor: colors.backgroundElevation1, overflow: 'hidden' },
    inset: { padding: CARD_INSET_PX },
    content: { gap: spacing.s0100 },
    top: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0050 },
    header: {
      flex: 1,
      minWidth: 0,
      minHeight: CARD_MIN_HEIGHT_PX - 2 * CARD_INSET_PX,
      justifyContent: 'center',
    },
  }),
);
