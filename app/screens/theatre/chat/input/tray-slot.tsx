import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTrayRoom } from './tray-keyboard-handoff';

interface TraySlotProps {
  surfaceHeight: number;
  /** The keyboard belongs to a field in the tray, and must not cover it. */
  isAboveKeyboard: boolean;
  children?: ReactNode;
}

/** A tray's place below the composer. It gives up what the keyboard takes, so that the composer stands still. */
export function TraySlot({ surfaceHeight, isAboveKeyboard, children }: TraySlotProps) {
  const room = useTrayRoom(surfaceHeight);
  if (surfaceHeight === 0) return null;
  return (
    <View style={[styles.slot, { height: isAboveKeyboard ? surfaceHeight : room }]} testID="chat-tray-slot">
      <View style={{ height: isAboveKeyboard ? '100%' : surfaceHeight }}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ slot: { flexShrink: 1, overflow: 'hidden' } });
