import { useContext, useRef } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { spacing, zIndex } from '../theme';
import { useCoveredEdges } from './small-player';
import {
  SnackbarClaimContext,
  SnackbarQueueContext,
  useSnackbar,
  useSnackbarClaim,
} from './snackbar-context';
import { Toast } from './toast';

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    gap: spacing.s0100,
    zIndex: zIndex.notification,
  },
});

/** Renders the snackbars at the bottom of its surface, or where the small player doesn't cover them. */
export function SnackbarHost({
  isAppRoot = false,
  clearance = 0,
  testID = 'snackbar-host',
}: {
  /** Marks the root host, which yields to every other host. */
  isAppRoot?: boolean;
  /** The height left free below the snackbars. */
  clearance?: number;
  testID?: string;
}) {
  const queue = useContext(SnackbarQueueContext);
  const claimed = useContext(SnackbarClaimContext)?.claimed ?? false;
  const insets = useContext(SafeAreaInsetsContext) ?? NO_INSETS;
  const { removeSnackbar } = useSnackbar();
  useSnackbarClaim(!isAppRoot);
  const layer = useRef<HostInstance>(null);
  const isShown = queue.length > 0 && !(isAppRoot && claimed);
  const covered = useCoveredEdges(layer, insets, isShown);
  if (!isShown) return null;
  return (
    <View
      ref={layer}
      collapsable={false}
      pointerEvents="box-none"
      style={[
        styles.layer,
        {
          paddingBottom: spacing.s0100 + Math.max(insets.bottom + clearance, covered.bottom),
          paddingLeft: spacing.s0200 + Math.max(insets.left, covered.left),
          paddingRight: spacing.s0200 + Math.max(insets.right, covered.right),
        },
      ]}
      testID={testID}
    >
      {queue.map((entry) => (
        <Toast key={entry.id} entry={entry} onDismissed={removeSnackbar} />
      ))}
    </View>
  );
}

/** A snackbar host for a surface that covers the app's own host and isn't one of our sheets or dialogs. */
export const ModalSnackbarHost = ({ testID }: { testID?: string }) => <SnackbarHost testID={testID} />;
