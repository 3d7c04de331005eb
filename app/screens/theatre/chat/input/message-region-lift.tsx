import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { resolveMessageRegionKeyboardInset } from '#app/chat-lines';
import { useInputSurfaceSelector } from './input-surface';
import { useSettledKeyboardOverlap } from './keyboard-room';

export interface MessageRegionLiftProps {
  enabled: boolean;
  bottomInset: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** Moves the messages up with the composer when the keyboard lifts it. */
export function MessageRegionLift({ enabled, bottomInset, style, testID, children }: MessageRegionLiftProps) {
  const keyboardOverlap = useSettledKeyboardOverlap(enabled);
  const lift = resolveMessageRegionKeyboardInset({
    enabled,
    keyboardOverlap,
    composerBottomInset: bottomInset,
  });
  return (
    <View
      testID={testID}
      pointerEvents="box-none"
      style={[style, lift > 0 && { transform: [{ translateY: -lift }] }]}
    >
      {children}
    </View>
  );
}

export interface ChatBackdropProps {
  enabled: boolean;
  composerBottomInset: number;
  /** Whether the backdrop moves with the composer. */
  ridesComposerLift: boolean;
  children?: ReactNode;
}

/** What lies behind the messages. */
export function ChatBackdrop({
  enabled,
  composerBottomInset,
  ridesComposerLift,
  children,
}: ChatBackdropProps) {
  const keyboardRoom = useInputSurfaceSelector((state) => state.keyboardRoom);
  return (
    <View testID="chat-backdrop" pointerEvents="none" style={StyleSheet.absoluteFill}>
      <MessageRegionLift
        enabled={enabled && ridesComposerLift}
        bottomInset={composerBottomInset}
        style={StyleSheet.absoluteFill}
        testID="chat-backdrop-lift"
      >
        <View
          testID="chat-backdrop-box"
          style={[StyleSheet.absoluteFill, { top: ridesComposerLift ? keyboardRoom : 0 }]}
        >
          {children}
        </View>
      </MessageRegionLift>
    </View>
  );
}
