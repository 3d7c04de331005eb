import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useInputSurfaceSelector } from './input-surface';
import { MessageRegionLift } from './message-region-lift';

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
  const flexBasis = useInputSurfaceSelector((state) =>
    state.inputSurfaceOpen ? inputSurfaceHeight : restHeight,
  );
  const rides = mountsOnComposerLift && ridesComposerLift;
  const margin = rides ? { marginTop: keyboardRoom } : { marginBottom: keyboardRoom };
  const box = (
    <View style={[props.style, flexBasis != null && { flexBasis }, margin]} testID={props.testID}>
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

export interface InputSurfaceSlotProps {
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

const styles = StyleSheet.create({
  shrinking: { flexShrink: 1, minHeight: 0 },
  filling: { flex: 1, minHeight: 0 },
  hidden: { display: 'none' },
});
