import { clsx } from 'clsx';
import { InteractiveBase, type InteractiveBaseProps } from '../layout';
import type { ValueOf } from '../theme';
import styles from './core-button.module.css';

export const CoreButtonVariant = {
  Primary: 'primary',
  Secondary: 'secondary',
  Text: 'text',
  Destructive: 'destructive',
  Success: 'success',
} as const;
export type CoreButtonVariant = ValueOf<typeof CoreButtonVariant>;

export const CoreButtonSize = { Small: 'small', Default: 'default', Large: 'large' } as const;
export type CoreButtonSize = ValueOf<typeof CoreButtonSize>;

export const CoreButtonRounding = { Left: 'left', Right: 'right' } as const;
export type CoreButtonRounding = ValueOf<typeof CoreButtonRounding>;

export interface CoreButtonProps extends InteractiveBaseProps {
  /** Without a variant the button has no colours of its own: the caller's class sets the `--button-…` properties. */
  variant?: CoreButtonVariant;
  size?: CoreButtonSize;
  /** Rounds only one side, for joined buttons. The sides swap in right-to-left pages. */
  rounding?: CoreButtonRounding;
  fullWidth?: boolean;
}

/** The shape, colours and states that all buttons share. Its content brings the padding. */
export function CoreButton({
  variant,
  size = 'default',
  rounding,
  fullWidth,
  className,
  ...rest
}: CoreButtonProps) {
  return (
    <InteractiveBase
      {...rest}
      className={clsx(
        'vx-core-button',
        styles.button,
        styles[size],
        variant && styles[variant],
        rounding && styles[rounding],
        fullWidth && styles.fullWidth,
        className,
      )}
    />
  );
}
