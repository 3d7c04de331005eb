import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, Interactable, type InteractableProps } from '../core';
import type { IconComponent } from '../icons';
import { spacing } from '../theme';

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0150,
    minHeight: spacing.s0600,
    paddingVertical: spacing.s0100,
  },
  content: { flexGrow: 1, flexShrink: 1 },
});

export interface BottomSheetItemProps
  extends Pick<
    InteractableProps,
    'onPress' | 'accessibilityLabel' | 'accessibilityRole' | 'accessibilityState' | 'testID' | 'style'
  > {
  icon?: IconComponent;
  color?: 'base' | 'error';
  /** A plain text is the row's label. */
  children?: ReactNode;
}

/** One row of a sheet that can be tapped. */
export function BottomSheetItem({
  icon: Icon,
  color = 'base',
  style,
  children,
  ...rest
}: BottomSheetItemProps) {
  return (
    <Interactable
      {...rest}
      meaning={typeof children === 'string' ? children : undefined}
      style={(state) => [styles.row, typeof style === 'function' ? style(state) : style]}
    >
      {Icon && <Icon size={24} fillColor={color === 'error' ? 'textError' : 'textBase'} />}
      <View style={styles.content}>
        {typeof children === 'string' ? <CoreText color={color}>{children}</CoreText> : children}
      </View>
    </Interactable>
  );
}
