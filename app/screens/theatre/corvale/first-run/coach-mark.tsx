/*
 * Places a tiny invisible anchor on one edge of the parent and opens a popover against it. The
 * popover measures the anchor rather than the parent, so the flex styles of the host decide where
 * the bubble points. The button, a close request and the optional time limit all end in the same
 * `onDismiss`; the owner must then unmount the mark, because `show` is constant.
 */
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, StyleSheet, View } from 'react-native';
import {
  CoreText,
  FTUEPopover,
  lightTheme,
  type Placement,
  ThemeProvider,
  useSpeaking,
} from '#app/components';
import { useAnnouncement } from '#app/platform';
import { useCorvaleChatBandHeight } from '../stores';
import { messages } from './messages';

const MAX_WIDTH = 240;

interface CorvaleCoachMarkProps {
  label: string;
  placement: Placement;
  /**
   * Leave out for a mark that stays until it is dismissed.
   */
  autoDismissMs?: number;
  onDismiss(): void;
  testID: string;
}

/** A light bubble that points at the edge of its parent on the side of `placement`. */
export function CorvaleCoachMark(props: CorvaleCoachMarkProps) {
  const { label, placement, autoDismissMs, onDismiss, testID } = props;
  const { formatMessage } = useIntl();
  const anchor = useRef<HostInstance>(null);
  // The chat band moves the controls, too.
  const bandHeight = useCorvaleChatBandHeight();

  // Without a time limit the label is passed as null; `useAnnouncement` gets it either way.
  const focusProps = useSpeaking(autoDismissMs === undefined ? null : label, onDismiss, autoDismissMs);
  useAnnouncement(label);

  // The host centres along its main axis and picks the edge on the cross axis. For 'left' that is
  // a column with flex-start: the left edge, halfway down. For 'bottom' it is a row with flex-end:
  // the bottom edge, halfway across.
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
          focusProps={focusProps}
          testID={testID}
        />
      </ThemeProvider>
    </View>
  );
}

/**
 * The host covers the control it points at, so it lets touches through. The anchor has a size, and
 * `collapsable={false}` above keeps Android from flattening it away, so that it can be measured.
 */
const styles = StyleSheet.create({
  host: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
  anchor: { width: 1, height: 1 },
});
