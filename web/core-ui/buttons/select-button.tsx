/*
 * Dresses a `CoreButton` as an input field: the label starts at the inline start and a down arrow
 * is requested for the layout. It holds no open state or choice; the caller handles the press.
 */
import { clsx } from 'clsx';
import { type IconSource, IconType } from '../icons';
import { overlayAware } from '../theme';
import { ButtonLabelLayout } from './button-layout';
import { CoreButton, type CoreButtonProps } from './core-button';
import styles from './select-button.module.css';

export interface SelectButtonProps extends Omit<CoreButtonProps, 'variant'> {
  error?: boolean;
  icon?: IconSource;
}

/** A button that looks like an input and opens a choice. */
export const SelectButton = overlayAware(function SelectButton({
  error,
  icon,
  className,
  children,
  ...rest
}: SelectButtonProps) {
  // These stay in `rest` as well, because `CoreButton` needs them too.
  const { size, disabled, fullWidth } = rest;
  // No variant is passed, so the colours have to come from the `select` class and, on an error,
  // the `error` class.
  return (
    <CoreButton
      {...rest}
      className={clsx(
        'vx-select-button',
        styles.select,
        size === 'small' && styles.small,
        error && ['vx-select-button--error', styles.error],
        disabled && 'vx-select-button--disabled',
        className,
      )}
    >
      <ButtonLabelLayout
        fullWidth={fullWidth}
        icon={icon}
        size={size}
        dropdown={IconType.ArrowDown}
        labelAlign="start"
      >
        {children}
      </ButtonLabelLayout>
    </CoreButton>
  );
});
