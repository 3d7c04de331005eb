import { StyleSheet, View } from 'react-native';
import { ModalWindow } from '#app/components';
import type { SheetWindowProps } from './sheet-window-props';

/**
 * The layer that holds the sheet. A native modal swallows every touch, so a lowered sheet moves into the
 * surface's own view, which remounts its content.
 */
export function SheetWindow({ isModal, ...window }: SheetWindowProps) {
  if (isModal) return <ModalWindow {...window} animation="fade" />;
  return <View style={styles.layer}>{window.children}</View>;
}

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
