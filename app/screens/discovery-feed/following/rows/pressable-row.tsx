import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { type LayoutChangeEvent, Platform, Pressable, StyleSheet } from 'react-native';
import { useTheme } from '#app/components';
import { FOLLOWING_HORIZONTAL_PADDING, FOLLOWING_ROW_VERTICAL_PADDING } from '../layout';
import { channelMenuA11yAction } from '../menu';
import { rowMessages } from './messages';

export interface RowAction {
  name: string;
  label: string;
  run(): void;
}

interface PressableRowProps {
  /** The parts of the row's accessibility label; empty ones are left out. */
  labelParts: readonly (string | false | null | undefined)[];
  /** The row's inner links. A screen reader sees the row as one element, and offers these as its actions. */
  actions: readonly RowAction[];
  onPress(): void;
  onOpenMenu?: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  testID?: string;
  children: ReactNode;
}

/** A row that reaches the screen's edges. A tap opens its stream or video, a long press its menu. */
export function PressableRow(props: PressableRowProps) {
  const { labelParts, onPress, onOpenMenu, onLayout, testID, children } = props;
  const intl = useIntl();
  const { colors } = useTheme();
  const actions: RowAction[] = [
    { name: 'activate', label: intl.formatMessage(rowMessages.watch), run: onPress },
    ...(onOpenMenu ? [{ ...channelMenuA11yAction(intl), run: onOpenMenu }] : []),
    ...props.actions,
  ];
  return (
    <Pressable
      // A link, because in a browser a button may not contain other buttons.
      accessibilityRole="link"
      // Without a label, a browser names the row by the texts in it, which it also reads one by one.
      accessibilityLabel={Platform.OS === 'web' ? undefined : labelParts.filter(Boolean).join(', ')}
      accessibilityActions={actions.map(({ name, label }) => ({ name, label }))}
      onAccessibilityAction={({ nativeEvent }) =>
        actions.find(({ name }) => name === nativeEvent.actionName)?.run()
      }
      onPress={onPress}
      onLongPress={onOpenMenu}
      onLayout={onLayout}
      style={({ pressed }) => [
        styles.row,
        pressed && { backgroundColor: colors.backgroundInteractableActive },
      ]}
      testID={testID}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    marginHorizontal: -FOLLOWING_HORIZONTAL_PADDING,
    paddingHorizontal: FOLLOWING_HORIZONTAL_PADDING,
    paddingVertical: FOLLOWING_ROW_VERTICAL_PADDING,
    userSelect: 'none',
  },
});
