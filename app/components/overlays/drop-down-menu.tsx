import { memo, type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useOnChange } from '#app/platform';
import { DoubleTapShield } from '../core';
import { radii, spacing, useTheme } from '../theme';
import { type AnchorRef, useAnchoredPosition } from './anchored-position';
import { Scrim, useAppear } from './appear';
import { DropDownMenuItem, type DropDownMenuItemProps, RowCountContext } from './menu-rows';
import { ModalWindow } from './modal-window';
import { useFloating } from './placement';
import { ScreenReaderClose } from './screen-reader-close';

const WIDTHS = { sm: 200, md: 300, lg: 400 } as const;
const GAP = spacing.s0050;

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    minWidth: 160,
    maxWidth: '100%',
    maxHeight: '80%',
    borderWidth: 1,
    borderRadius: radii.large,
    overflow: 'hidden',
  },
  list: { flexGrow: 0, flexShrink: 1 },
  rows: { padding: spacing.s0050 },
  unplaced: { opacity: 0 },
});

interface DropDownMenuContentProps {
  visible: boolean;
  /** The element that the menu opens next to. */
  anchorRef: AnchorRef;
  onRequestClose: () => void;
  items?: readonly DropDownMenuItemProps[];
  /** Rendered below `items`: headings, or rows that are components of their own. */
  children?: ReactNode;
  /**
   * Whether the content is a menu. False if `children` hold choices in groups of their own, which a menu can't contain.
   */
  isMenu?: boolean;
  size?: keyof typeof WIDTHS;
  accessibilityLabel: string;
  testID?: string;
}

function DropDownMenuContent({
  visible,
  anchorRef,
  onRequestClose,
  items = [],
  children,
  isMenu = true,
  size: width = 'sm',
  accessibilityLabel,
  testID,
}: DropDownMenuContentProps) {
  const { colors, shadows } = useTheme();
  const appear = useAppear();
  const anchor = useAnchoredPosition({ visible, anchorRef });
  const { layerRef, onLayerLayout, onLayout, place } = useFloating({
    anchor,
    placement: 'bottom-end',
    gap: GAP,
    mayCoverAnchor: true,
  });
  const [rowCount, setRowCount] = useState(0);
  const hasChoices = items.some(({ selected }) => selected !== undefined);
  return (
    <ModalWindow accessibilityLabel={accessibilityLabel} onRequestClose={onRequestClose} testID={testID}>
      <View ref={layerRef} onLayout={onLayerLayout} style={StyleSheet.absoluteFill}>
        <Scrim isClear onPress={onRequestClose} testID={testID && `${testID}-backdrop`} />
        <Animated.View
          {...(isMenu && { accessibilityRole: hasChoices ? 'radiogroup' : 'menu', accessibilityLabel })}
          onLayout={onLayout}
          style={[
            styles.box,
            {
              width: WIDTHS[width],
              backgroundColor: colors.backgroundFloat,
              borderColor: colors.borderBase,
              boxShadow: shadows.elevation4,
            },
            place ? [{ left: place.left, top: place.top }, appear] : styles.unplaced,
          ]}
        >
          <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
            <RowCountContext value={setRowCount}>
              {items.map(({ id, ...item }, at) => (
                <DropDownMenuItem key={id ?? at} {...item} />
              ))}
              {children}
            </RowCountContext>
          </ScrollView>
          {/* A row that comes or goes puts another one under the finger. */}
          {rowCount > 0 && <DoubleTapShield content={rowCount} />}
          <ScreenReaderClose onPress={onRequestClose} />
        </Animated.View>
      </View>
    </ModalWindow>
  );
}

/** Calls `onDismiss` once each time an open menu closes. */
export function useMenuDismissal({ show, onDismiss }: { show: boolean; onDismiss?: () => void }): void {
  useOnChange(show, () => {
    if (!show) onDismiss?.();
  });
}

export interface DropDownMenuProps extends Omit<DropDownMenuContentProps, 'visible'> {
  show: boolean;
  /** Called after the menu has closed. */
  onDismiss?: () => void;
}

/** A list of actions or choices beside the element that opened it. */
export const DropDownMenu = memo(function DropDownMenu({ show, onDismiss, ...content }: DropDownMenuProps) {
  useMenuDismissal({ show, onDismiss });
  return show ? <DropDownMenuContent {...content} visible={show} /> : null;
});
DropDownMenu.displayName = 'DropDownMenu';
