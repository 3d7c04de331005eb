import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { resolveMessageRegionKeyboardInset } from '#app/chat-lines';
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
