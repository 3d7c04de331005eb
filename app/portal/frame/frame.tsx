import type { ReactNode } from 'react';
import { Platform, StyleSheet } from 'react-native';
import {
  IconButton,
  IconClose,
  SafeAreaView,
  useKeyboardHeight,
  useStatusBarOver,
  useTheme,
} from '#app/components';
import { FullScreenPage } from '#app/platform';

const styles = StyleSheet.create({ fill: { flex: 1 } });

// The keyboard covers the lower inset.
const EDGES = { top: 'additive', left: 'additive', right: 'additive', bottom: 'maximum' } as const;

interface PortalFrameProps {
  /** Whether the frame fills a window of its own. The host ends its surfaces at the keyboard, but not our windows. */
  isWindow?: boolean;
  children?: ReactNode;
}

/** A flow's opaque page over the whole screen. Keeps the content inside the safe area and above the keyboard. */
export function PortalFrame({ isWindow = true, children }: PortalFrameProps) {
  const { appearance, colors } = useTheme();
  useStatusBarOver(appearance);
  // Android doesn't resize an edge-to-edge window for the keyboard; the web view of iOS makes room by itself.
  const paddingBottom = useKeyboardHeight(Platform.OS === 'android' && isWindow);
  return (
    <FullScreenPage>
      <SafeAreaView
        edges={EDGES}
        accessibilityViewIsModal
        style={[styles.fill, { backgroundColor: colors.backgroundBody, paddingBottom }]}
      >
        {children}
      </SafeAreaView>
    </FullScreenPage>
  );
}

interface PortalCloseButtonProps {
  label: string;
  onPress(): void;
  testID: string;
}

export const PortalCloseButton = ({ label, onPress, testID }: PortalCloseButtonProps) => (
  <IconButton icon={<IconClose size={24} />} accessibilityLabel={label} onPress={onPress} testID={testID} />
);
