import type { ReactNode, Ref } from 'react';
import {
  type HostInstance,
  type Insets,
  Pressable,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { ariaOf } from './accessibility';
import { SpokenLabel, spokenLabelProps } from './spoken-label';

export type PressStyle = StyleProp<ViewStyle> | ((state: { pressed: boolean }) => StyleProp<ViewStyle>);

export interface CoreInteractiveProps
  extends Pick<
    PressableProps,
    | 'accessibilityRole'
    | 'accessibilityState'
    | 'accessibilityLabel'
    | 'accessibilityHint'
    | 'accessibilityValue'
    | 'onLayout'
    | 'testID'
  > {
  children?: ReactNode;
  onPress?: PressableProps['onPress'];
  onPressIn?: PressableProps['onPressIn'];
  onPressOut?: PressableProps['onPressOut'];
  disabled?: boolean;
  style?: PressStyle;
  hitSlop?: number | Insets;
  /** The label words the visible texts in another way, or leaves some of them out. No effect without a label. */
  labelReplacesText?: boolean;
  /** Where the element stands in a list, for the phone's screen reader. */
  accessibilityCollectionItem?: object;
  /** Whether it ignores taps for a moment. Marks the element in a browser, where tests wait for the end. */
  isSettling?: boolean;
  ref?: Ref<HostInstance>;
}

/** The base of every pressable. Has no styling and no press feedback of its own. */
export function CoreInteractive({
  children,
  onPress,
  onPressIn,
  onPressOut,
  disabled = false,
  style,
  hitSlop,
  accessibilityRole = 'button',
  accessibilityState,
  accessibilityLabel,
  labelReplacesText = false,
  accessibilityHint,
  accessibilityValue,
  accessibilityCollectionItem,
  isSettling = false,
  testID,
  ref,
  onLayout,
}: CoreInteractiveProps) {
  const replacesText = labelReplacesText && accessibilityLabel !== undefined;
  const reportsDisabled = accessibilityState?.disabled ?? disabled;
  const collectionItem = accessibilityCollectionItem && { accessibilityCollectionItem };
  return (
    <Pressable
      {...collectionItem}
      {...(isSettling && { dataSet: { settling: true } })}
      {...ariaOf(accessibilityRole, accessibilityState, accessibilityValue)}
      ref={ref}
      // Pressable announces `disabled` to screen readers. Where that is wrong, only the callbacks are
      // removed.
      disabled={(disabled && reportsDisabled) || undefined}
      accessibilityState={{ disabled: reportsDisabled }}
      onPress={disabled ? undefined : onPress}
      onPressIn={disabled ? undefined : onPressIn}
      onPressOut={disabled ? undefined : onPressOut}
      style={typeof style === 'function' ? ({ pressed }) => style({ pressed }) : style}
      hitSlop={hitSlop}
      accessibilityRole={accessibilityRole}
      {...(replacesText ? spokenLabelProps(accessibilityLabel) : { accessibilityLabel })}
      accessibilityHint={accessibilityHint}
      testID={testID}
      onLayout={onLayout}
    >
      {replacesText ? (
        <SpokenLabel label={accessibilityLabel} value={accessibilityValue?.text}>
          {children}
        </SpokenLabel>
      ) : (
        children
      )}
    </Pressable>
  );
}
