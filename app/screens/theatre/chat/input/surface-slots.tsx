import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { resolveMessageRegionKeyboardInset } from '#app/chat-lines';
import { useInputSurfaceSelector, useSettledKeyboardOverlap } from './input-surface';

interface MessageRegionLiftProps {
  enabled: boolean;
  bottomInset: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** Moves the messages up with the composer when the keyboard lifts it. */
function MessageRegionLift({ enabled, bottomInset, style, testID, children }: MessageRegionLiftProps) {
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

export interface MessageRegionResizeBoxProps {
  enabled: boolean;
  composerBottomInset: number;
  /** Wraps the box in a lift. Keep it constant: a change remounts the children. */
  mountsOnComposerLift?: boolean;
  /** Moves up with the composer, where it would otherwise shrink from the bottom. */
  ridesComposerLift?: boolean;
  /** The height that the box has, or grows from, while neither the keyboard nor a tray is open. */
  restHeight: number;
  /** The box's height while the keyboard or a tray is open. */
  inputSurfaceHeight?: number | null;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** The box of the messages, which makes room for the keyboard. */
export function MessageRegionResizeBox(props: MessageRegionResizeBoxProps) {
  const { mountsOnComposerLift = false, ridesComposerLift = false, restHeight, inputSurfaceHeight } = props;
  const keyboardRoom = useInputSurfaceSelector((state) => state.keyboardRoom);
  const height = useInputSurfaceSelector((state) =>
    state.inputSurfaceOpen ? inputSurfaceHeight : restHeight,
  );
  const rides = mountsOnComposerLift && ridesComposerLift;
  const margin = rides ? { marginTop: keyboardRoom } : { marginBottom: keyboardRoom };
  const box = (
    // A phone ignores the basis in a parent that hugs its content: there the height counts.
    <View
      style={[props.style, height != null && { flexBasis: height, height }, margin]}
      testID={props.testID}
    >
      {props.children}
    </View>
  );
  if (!mountsOnComposerLift) return box;
  return (
    <MessageRegionLift
      enabled={props.enabled && rides}
      bottomInset={props.composerBottomInset}
      style={rides ? styles.shrinking : styles.filling}
    >
      {box}
    </MessageRegionLift>
  );
}

interface InputSurfaceSlotProps {
  hidesForInputSurface?: boolean;
  hidden?: boolean;
  collapsable?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** Hides its children, without unmounting them, while the keyboard or a tray is open. */
export function InputSurfaceSlot({ hidesForInputSurface = false, hidden, ...view }: InputSurfaceSlotProps) {
  const isCovered = useInputSurfaceSelector((state) => hidesForInputSurface && state.inputSurfaceOpen);
  const isHidden = hidden === true || isCovered;
  return <View {...view} style={[view.style, isHidden && styles.hidden]} aria-hidden={isHidden} />;
}

interface ChatBackdropProps {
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

const styles = StyleSheet.create({
  shrinking: { flexShrink: 1, minHeight: 0 },
  filling: { flex: 1, minHeight: 0 },
  hidden: { display: 'none' },
});
