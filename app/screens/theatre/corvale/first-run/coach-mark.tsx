import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';
import { CoreText, FTUEPopover, lightTheme, type Placement, ThemeProvider } from '#app/components';
import { clock, useLatestRef } from '#app/platform';
import { useCorvaleFtueMarkStore } from '../stores';
import { messages } from './messages';

const MAX_WIDTH = 240;

interface CorvaleCoachMarkProps {
  label: string;
  placement: Placement;
  /** Measures the anchor again when the chat band's height changes. */
  followsChatBand?: boolean;
  autoDismissMs?: number;
  onDismiss(): void;
  testID: string;
}

/** A light bubble that points at the edge of its parent on the side of `placement`. */
export function CorvaleCoachMark(props: CorvaleCoachMarkProps) {
  const { label, placement, followsChatBand = false, autoDismissMs, onDismiss, testID } = props;
  const { formatMessage } = useIntl();
  const anchor = useRef<View>(null);
  const bandHeight = useCorvaleFtueMarkStore((state) => (followsChatBand ? state.chatBandHeight : undefined));

  const latestDismiss = useLatestRef(onDismiss);
  useEffect(() => {
    if (autoDismissMs === undefined) return;
    const timer = clock().setTimeout(() => latestDismiss.current(), autoDismissMs);
    return () => clock().clearTimeout(timer);
  }, [autoDismissMs, latestDismiss]);
  useEffect(() => AccessibilityInfo.announceForAccessibility(label), [label]);

  const isBeside = /^(left|right)/.test(placement);
  const isAfter = /^(right|bottom)/.test(placement);
  return (
    <View
      style={[
        styles.host,
        { flexDirection: isBeside ? 'column' : 'row', alignItems: isAfter ? 'flex-end' : 'flex-start' },
      ]}
      testID={`${testID}-host`}
    >
      <View ref={anchor} collapsable={false} style={styles.anchor} testID={`${testID}-anchor`} />
      <ThemeProvider theme={lightTheme}>
        <FTUEPopover
          show
          anchorRef={anchor}
          placement={placement}
          remeasureToken={bandHeight}
          maxWidth={MAX_WIDTH}
          description={<CoreText bold>{label}</CoreText>}
          dismissButton={{ accessibilityLabel: formatMessage(messages.closeMark), onPress: onDismiss }}
          onRequestClose={onDismiss}
          testID={testID}
        />
      </ThemeProvider>
    </View>
  );
}

const styles = StyleSheet.create({
  host: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
  anchor: { width: 1, height: 1 },
});
