import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useInputSurfaceSelector } from './input-surface';
import { MessageRegionLift } from './message-region-lift';

export interface ChatBackdropProps {
  enabled: boolean;
  composerBottomInset: number;
  /** Whether the backdrop moves up with the composer. */
  ridesComposerLift: boolean;
  children?: ReactNode;
}

/** A layer behind the messages that fills its parent and takes no touches. */
export function ChatBackdrop({
  enabled,
  composerBottomInset,
  ridesComposerLift,
  children,
}: ChatBackdropProps) {
  const top = useInputSurfaceSelector((state) => (ridesComposerLift ? state.keyboardRoom : 0));
  return (
    <View testID="chat-backdrop" pointerEvents="none" style={StyleSheet.absoluteFill}>
      <MessageRegionLift
        enabled={enabled && ridesComposerLift}
        bottomInset={composerBottomInset}
        style={StyleSheet.absoluteFill}
        testID="chat-backdrop-lift"
      >
        <View testID="chat-backdrop-box" style={[StyleSheet.absoluteFill, { top }]}>
          {children}
        </View>
      </MessageRegionLift>
    </View>
  );
}
