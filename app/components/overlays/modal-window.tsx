import type { ReactNode } from 'react';
import { Modal, type ModalProps, Platform, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { OverlayProvider } from './overlay-portal';
import { SnackbarSurface } from './snackbar-provider';
import { closeTopLayer, useTopLayer } from './top-layer';

const ORIENTATIONS: ModalProps['supportedOrientations'] = ['portrait', 'landscape'];

const styles = StyleSheet.create({ fill: { flex: 1 } });

// Drawn before the content, so that what opens in there lies above the window.
function WindowLayer({ onRequestClose }: { onRequestClose?: () => void }) {
  useTopLayer(true, onRequestClose);
  return null;
}

export interface ModalWindowProps {
  accessibilityLabel: string;
  /** The system's back action. */
  onRequestClose?: () => void;
  testID?: string;
  children?: ReactNode;
}

/**
 * A window over the whole screen, for as long as it is drawn. It is transparent and does not move; its content keeps
 * the contexts of the place where it stands.
 */
export function ModalWindow({ accessibilityLabel, onRequestClose, testID, children }: ModalWindowProps) {
  return (
    <Modal
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      supportedOrientations={ORIENTATIONS}
      // The browser's back action comes by its port; the toolkit's own listener would close a second layer.
      onRequestClose={Platform.OS === 'web' ? undefined : closeTopLayer}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
    >
      <GestureHandlerRootView style={styles.fill}>
        <SafeAreaProvider>
          <WindowLayer onRequestClose={onRequestClose} />
          <SnackbarSurface>
            <OverlayProvider>{children}</OverlayProvider>
          </SnackbarSurface>
        </SafeAreaProvider>
      </GestureHandlerRootView>
    </Modal>
  );
}
