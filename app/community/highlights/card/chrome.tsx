import { createContext, type ReactNode, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import {
  defineMessages,
  IconAngleDown,
  IconAngleUp,
  IconButton,
  IconClose,
  type IconComponent,
  IconMore,
} from '#app/components';

const messages = defineMessages({
  expand: { id: 'HighlightChrome.expand', defaultMessage: 'Expand' },
  collapse: { id: 'HighlightChrome.collapse', defaultMessage: 'Collapse' },
  dismiss: { id: 'HighlightChrome.dismiss', defaultMessage: 'Dismiss' },
});

/** True below a host that lays its own chrome over the card: the card then only leaves room for it. */
export const HostChromeContext = createContext(false);

export interface HighlightChromeProps {
  expandable?: boolean;
  expanded?: boolean;
  expandAccessibilityLabel?: string;
  dismissable?: boolean;
  dismissAccessibilityLabel?: string;
  menuAction?: { accessibilityLabel: string; onPress(): void };
  onToggleExpanded?(): void;
  onDismiss?(): void;
  /** Fades the toggle in and out as `expandable` changes, instead of mounting it. */
  expandTransitionMs?: number;
  testID?: string;
}

/** A card's buttons: menu, expand toggle and dismiss. */
export function HighlightChrome(props: HighlightChromeProps) {
  const { expandable = false, expanded, menuAction, expandTransitionMs, testID = 'highlight-chrome' } = props;
  const { formatMessage } = useIntl();
  const onDismiss = props.dismissable ? props.onDismiss : undefined;
  const fades = expandTransitionMs !== undefined;
  if (!expandable && !fades && !onDismiss && !menuAction) return null;
  const toggle = (
    <ChromeButton
      Icon={expanded ? IconAngleUp : IconAngleDown}
      accessibilityLabel={
        props.expandAccessibilityLabel ?? formatMessage(expanded ? messages.collapse : messages.expand)
      }
      onPress={props.onToggleExpanded}
      disabled={!expandable}
      testID={`${testID}-toggle`}
    />
  );
  return (
    <View style={styles.row} testID={testID}>
      {menuAction && <ChromeButton Icon={IconMore} {...menuAction} testID={`${testID}-menu`} />}
      {fades ? (
        <Fade visible={expandable} durationMs={expandTransitionMs} testID={`${testID}-toggle-fade`}>
          {toggle}
        </Fade>
      ) : (
        expandable && toggle
      )}
      {onDismiss && (
        <ChromeButton
          Icon={IconClose}
          accessibilityLabel={props.dismissAccessibilityLabel ?? formatMessage(messages.dismiss)}
          onPress={onDismiss}
          testID={`${testID}-dismiss`}
        />
      )}
    </View>
  );
}

interface ChromeButtonProps {
  Icon: IconComponent;
  accessibilityLabel: string;
  onPress: (() => void) | undefined;
  disabled?: boolean;
  testID: string;
}

// No sideways slop: it would reach into the neighbouring button.
const HIT_SLOP = { top: 8, bottom: 8 };

const ChromeButton = ({ Icon, onPress, ...rest }: ChromeButtonProps) => (
  <IconButton
    {...rest}
    size="small"
    hitSlop={HIT_SLOP}
    icon={<Icon size={20} />}
    onPress={() => onPress?.()}
  />
);

interface FadeProps {
  visible: boolean;
  durationMs: number;
  testID: string;
  children: ReactNode;
}

function Fade({ visible, durationMs, testID, children }: FadeProps) {
  const opacity = useSharedValue(visible ? 1 : 0);
  useEffect(() => {
    opacity.set(withTiming(visible ? 1 : 0, { duration: durationMs, easing: Easing.inOut(Easing.ease) }));
  }, [visible, durationMs, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View style={[fade, !visible && styles.inert]} aria-hidden={!visible} testID={testID}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', pointerEvents: 'box-none' },
  inert: { pointerEvents: 'none' },
});
