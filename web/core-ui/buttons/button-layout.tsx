import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { DecorativeIcon, ICONS_BY_TYPE, type IconSource, type IconType } from '../icons';
import styles from './button-layout.module.css';
import type { CoreButtonSize } from './core-button';

const ICON_SIZES: Record<CoreButtonSize, number> = { small: 16, default: 20, large: 24 };

/** An icon at the size that suits a button size. */
export function ButtonIcon({ icon, size = 'default' }: { icon: IconSource; size?: CoreButtonSize }) {
  return <DecorativeIcon icon={icon} size={ICON_SIZES[size]} />;
}

export interface ButtonLabelLayoutProps {
  icon?: IconSource;
  /** The trailing mark: true for the standard arrow. */
  dropdown?: boolean | IconType;
  size?: CoreButtonSize;
  fullWidth?: boolean;
  labelAlign?: 'start' | 'center';
  children?: ReactNode;
}

function DropDownMark({ dropdown, size }: Pick<ButtonLabelLayoutProps, 'dropdown' | 'size'>) {
  if (!dropdown) return null;
  return <ButtonIcon icon={ICONS_BY_TYPE[dropdown === true ? 'ArrowDown' : dropdown]} size={size} />;
}

/** The content of a button with a label. */
export function ButtonLabelLayout({
  icon,
  dropdown,
  size = 'default',
  fullWidth,
  labelAlign = 'center',
  children,
}: ButtonLabelLayoutProps) {
  return (
    <span className={clsx(styles.layout, size === 'small' && styles.small, fullWidth && styles.fullWidth)}>
      {icon && <ButtonIcon icon={icon} size={size} />}
      <span className={clsx(styles.label, labelAlign === 'start' && styles.start)}>{children}</span>
      <DropDownMark dropdown={dropdown} size={size} />
    </span>
  );
}

/** The content of a button without a label: a square, or wider with the drop-down mark. */
export function ButtonIconLayout({
  icon,
  dropdown,
  size,
}: Pick<ButtonLabelLayoutProps, 'dropdown' | 'size'> & { icon: IconSource }) {
  return (
    <span className={clsx(styles.square, dropdown && styles.withMark)}>
      <ButtonIcon icon={icon} size={size} />
      <DropDownMark dropdown={dropdown} size={size} />
    </span>
  );
}

export type ButtonContentProps = Pick<ButtonLabelLayoutProps, 'icon' | 'dropdown' | 'size' | 'children'>;

/** The icon-only layout for an icon without children, else the label layout. */
export function ButtonContent({ icon, children, ...rest }: ButtonContentProps) {
  if (icon && !children && children !== 0) return <ButtonIconLayout icon={icon} {...rest} />;
  return (
    <ButtonLabelLayout icon={icon} {...rest}>
      {children}
    </ButtonLabelLayout>
  );
}
