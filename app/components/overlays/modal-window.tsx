import { Fragment, type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { Modal, type ModalProps, Platform, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { clock, lifecycle, useReduceMotion } from '#app/platform';
import { borrowFocus, SafeAreaProvider, windowFocus } from '../core';
import { ThemeProvider, useTheme } from '../theme';
import { OverlayProvider, useOverlayPortal, useTopWindow } from './overlay-portal';
import { SnackbarSurface } from './snackbar-provider';
import { closeTopWindow, useTopLayer } from './top-layer';

/** An iPad is held upside down, too. Where the host fills the screen, a window that refused that would turn all of it. */
const ORIENTATIONS: ModalProps['supportedOrientations'] =
  Platform.OS === 'ios' && Platform.isPad
    ? ['portrait', 'portrait-upside-down', 'landscape']
    : ['portrait', 'landscape'];

const styles = StyleSheet.create({ fill: { flex: 1 }, unseen: { flex: 1, opacity: 0 } });

/** A browser would measure the insets while the window slides in. There, those of the surface hold. */
const WindowInsets = Platform.OS === 'web' ? Fragment : SafeAreaProvider;

// Rendered before the content, so that layers opened by the content lie above the window.
function WindowLayer({ onRequestClose }: { onRequestClose?: () => void }) {
  useTopLayer(true, onRequestClose);
  useLayoutEffect(borrowFocus, []);
  return null;
}

/** By then, a window that was hidden for picture-in-picture shows again. */
const RETURN_MS = 1000;

/** Calls back once the app has been in front for `RETURN_MS`. */
function afterReturn(run: () => void): void {
  const wait = () =>
    clock().setTimeout(() => {
      if (lifecycle().getState() !== 'active') return;
      subscription.remove();
      run();
    }, RETURN_MS);
  let timer = wait();
  const subscription = lifecycle().subscribe(() => {
    clock().clearTimeout(timer);
    timer = wait();
  });
}

/**
 * What becomes of a window in a hidden `Activity`. Android hides the views around it, but never the window: it would lie
 * over the app, and take all taps. In picture-in-picture nobody can tap, so there it stays, unseen, with all that was typed
 * in it. In front of the app it goes.
 */
function usePresence(): 'shown' | 'unseen' | 'gone' {
  const [presence, setPresence] = useState<'shown' | 'unseen' | 'gone'>('shown');
  useLayoutEffect(() => {
    setPresence('shown');
    return () => {
      if (Platform.OS !== 'android') return;
      setPresence('unseen');
      // No effect of a hidden component runs, so it can't subscribe by itself.
      afterReturn(() => setPresence((latest) => (latest === 'unseen' ? 'gone' : latest)));
    };
  }, []);
  return presence;
}

/** A window that hasn't opened after this time never will. */
const REFUSED_MS = 2000;

/**
 * iOS opens no window where another screen is, or is still on its way out: the host's, the system's or the navigator's. React
 * Native doesn't try again, so this asks until the window shows.
 */
function useOpening() {
  const [isShown, setShown] = useState(Platform.OS !== 'ios');
  const [isAsked, setAsked] = useState(true);
  useEffect(() => {
    if (isShown) return;
    const ask = () => lifecycle().getState() === 'active' && setAsked(!isAsked);
    const timer = clock().setInterval(ask, isAsked ? REFUSED_MS : 0);
    return () => clock().clearInterval(timer);
  }, [isShown, isAsked]);
  return { visible: isShown || isAsked, onShow: () => setShown(true) };
}

export interface ModalWindowProps {
  accessibilityLabel: string;
  /** Called for the system's back action. */
  onRequestClose?: () => void;
  /** How the window enters. With reduced motion it fades instead of sliding. */
  animation?: 'none' | 'fade' | 'slide';
  /** Whether it may open while another window is open that it isn't part of. */
  opensByItself?: boolean;
  testID?: string;
  children?: ReactNode;
}

function PlainWindow(props: ModalWindowProps) {
  const { accessibilityLabel, onRequestClose, animation = 'none', testID, children } = props;
  const reduceMotion = useReduceMotion();
  const presence = usePresence();
  const opening = useOpening();
  const [focusProps] = useState(windowFocus);
  if (presence === 'gone') return null;
  return (
    <Modal
      {...focusProps}
      {...opening}
      transparent
      animationType={reduceMotion && animation === 'slide' ? 'fade' : animation}
      statusBarTranslucent
      navigationBarTranslucent
      supportedOrientations={ORIENTATIONS}
      // In a browser the back action comes through its port; Modal's own listener would close a second layer.
      onRequestClose={Platform.OS === 'web' ? undefined : closeTopWindow}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
    >
      <GestureHandlerRootView
        style={presence === 'shown' ? styles.fill : styles.unseen}
        // React Native makes no view of one that has only this handler.
        collapsable={false}
        onAccessibilityEscape={closeTopWindow}
      >
        <WindowInsets>
          <WindowLayer onRequestClose={onRequestClose} />
          <SnackbarSurface>
            <OverlayProvider isWindow>{children}</OverlayProvider>
          </SnackbarSurface>
        </WindowInsets>
      </GestureHandlerRootView>
    </Modal>
  );
}

/**
 * iOS opens a window only from within the top one, and never tries again. So the window moves there, and starts again
 * elsewhere once that one has closed.
 */
function WindowInTopWindow(props: ModalWindowProps) {
  const top = useTopWindow();
  const theme = useTheme();
  const element = (
    <ThemeProvider theme={theme}>
      {/* iOS can't close the outer window while this one still animates. */}
      <PlainWindow {...props} animation={top ? 'none' : props.animation} />
    </ThemeProvider>
  );
  useOverlayPortal(top && element, top);
  return top ? null : element;
}

/**
 * A transparent full-screen modal, shown while mounted. Its content keeps the caller's contexts; with `opensByItself`, only
 * its theme and those of the app's root.
 */
export const ModalWindow = (props: ModalWindowProps) =>
  props.opensByItself && Platform.OS === 'ios' ? (
    <WindowInTopWindow {...props} />
  ) : (
    <PlainWindow {...props} />
  );
