/*
 * Builds menus from a data list, from JSX children, or from both. Entries in `items` become rows
 * first and `children` follow, all inside one scrolling box within a popover. `DropDownMenu` is
 * the same body passed through `withDialogLayer`, so an anchored menu and a menu in a caller's
 * layer share their markup.
 */
import { pickDataAttributes } from '#web/platform';
import { Popover, type PopoverProps, withDialogLayer } from '../layers';
import { LayoutBox, type LayoutBoxProps, type LayoutProps, splitLayoutProps } from '../layout';
import { type DataAttributes, overlayAware } from '../theme';
import { DropDownMenuInputItem, type DropDownMenuInputItemProps } from './drop-down-menu-input-item';
import { DropDownMenuItem, type DropDownMenuItemProps } from './drop-down-menu-item';
import styles from './menus.module.css';

type Row = DropDownMenuItemProps | DropDownMenuInputItemProps;

/**
 * The presence of the `type` key decides, not its value: `{ label: 'One' }` gives a plain item, `{
 * type: 'toggle', label: 'Two' }` an input item. Keys are positions, so state kept inside a row
 * stays with the position when the list is reordered.
 */
const renderRow = (row: Row, position: number) =>
  'type' in row ? (
    <DropDownMenuInputItem key={position} {...row} />
  ) : (
    <DropDownMenuItem key={position} {...row} />
  );

export interface DropDownMenuWrapperProps extends Omit<PopoverProps, 'header'>, LayoutProps {
  /** The rows before `children`. One with a `type` has a control. */
  items?: readonly Row[];
}

/** The body of a menu, for a layer that the caller brings, such as `ToggleDialogLayerWrapper`'s. */
export function DropDownMenuWrapper({
  items = [],
  elevation,
  size = 'sm',
  background,
  popoverId = 'drop-down-menu-popover',
  maxHeight,
  children,
  ...rest
}: DropDownMenuWrapperProps) {
  // Layout props go to the scrolling box, where a caller's `padding` replaces the default of 1.
  const [layout] = splitLayoutProps(rest);
  return (
    <Popover
      {...(pickDataAttributes(rest) as DataAttributes)}
      {...{ elevation, size, background, popoverId }}
    >
      <LayoutBox className={styles.column} display="flex" flexDirection="column" maxHeight={maxHeight}>
        <LayoutBox className={styles.rows} overflow="auto" padding={1} {...layout}>
          {items.map(renderRow)}
          {children}
        </LayoutBox>
      </LayoutBox>
    </Popover>
  );
}

/** A menu at an anchor. Open it with the `dialogProps` of `useDialogState`. */
export const DropDownMenu = withDialogLayer(DropDownMenuWrapper, {
  keyboardArrowFocus: true,
  focusableCloseAtEnd: true,
  role: 'dialog',
  'aria-modal': false,
});

/**
 * The caller's props come last and replace whole values: `margin={{ top: 2 }}` also drops the `x`
 * of 0.5.
 */
export const DropDownMenuSeparatorComponent = overlayAware(function DropDownMenuSeparatorComponent(
  props: LayoutBoxProps,
) {
  return (
    <LayoutBox role="separator" borderTop margin={{ top: 1, x: 0.5 }} padding={{ bottom: 1 }} {...props} />
  );
});
