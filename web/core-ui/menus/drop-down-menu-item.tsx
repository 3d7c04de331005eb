/*
 * Draws a menu row as one clickable area with an optional figure, a label, a trailing value and a
 * closing icon. `DropDownMenuItemFigure` is the icon slot at both ends, and is exported for other
 * kinds of row. Props that the row doesn't use itself go on to `ClickableArea`.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { DecorativeIcon, ICONS_BY_TYPE, type IconSource, type IconType } from '../icons';
import { ClickableArea, type ClickableAreaProps, LayoutBox, type Spacing, TextElement } from '../layout';
import styles from './menus.module.css';

export interface DropDownMenuFigure {
  icon: IconSource;
}

const ICON_SIZE = 20;

/**
 * `flexShrink` is 0 so that a long label can't squeeze the icon.
 */
export function DropDownMenuItemFigure({ icon, margin }: DropDownMenuFigure & { margin?: Spacing }) {
  return (
    <LayoutBox
      as="span"
      className="vx-drop-down-menu-item-figure"
      display="flex"
      flexShrink={0}
      margin={margin}
    >
      <DecorativeIcon icon={icon} size={ICON_SIZE} />
    </LayoutBox>
  );
}

/**
 * `value` is left out of the inherited props because here it is content to show, not a button's
 * form value.
 */
export interface DropDownMenuItemProps extends Omit<ClickableAreaProps, 'type' | 'value'> {
  label?: ReactNode;
  figure?: DropDownMenuFigure;
  /** Trailing text, such as a count. */
  value?: ReactNode;
  /**
   * A name looked up in `ICONS_BY_TYPE`, whereas `figure` carries the icon itself.
   */
  actionIcon?: IconType;
}

/** A menu row that is a button, or a link with `linkTo`. */
export function DropDownMenuItem({
  label,
  figure,
  value,
  actionIcon,
  className,
  children,
  ...rest
}: DropDownMenuItemProps) {
  // The parts are spans because a button may not contain block elements such as `<div>`. `value`
  // is compared with undefined, so a count of 0 is still shown. A caller's `borderRadius` arrives
  // in `rest` and replaces `medium`.
  return (
    <ClickableArea
      borderRadius="medium"
      {...rest}
      className={clsx('vx-drop-down-menu-item', styles.item, className)}
    >
      <span className={styles.line}>
        {figure && <DropDownMenuItemFigure {...figure} />}
        <span className={styles.label}>
          {label}
          {children}
        </span>
        {value !== undefined && (
          <TextElement as="span" color="alt-2" fontSize="font-size-6" flexShrink={0}>
            {value}
          </TextElement>
        )}
        {actionIcon && <DropDownMenuItemFigure icon={ICONS_BY_TYPE[actionIcon]} />}
      </span>
    </ClickableArea>
  );
}
