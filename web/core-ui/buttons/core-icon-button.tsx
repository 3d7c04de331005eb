import { clsx } from 'clsx';
import { CloseIcon, type IconSource } from '../icons';
import { type OverlayProps, overlayAware, type ValueOf } from '../theme';
import { ButtonIconLayout } from './button-layout';
import { CoreButton, type CoreButtonProps } from './core-button';
import styles from './variants.module.css';

export const CoreIconButtonSize = { Small: 'small', Default: 'default', Large: 'large' } as const;
export type CoreIconButtonSize = ValueOf<typeof CoreIconButtonSize>;

/** Primary has the base text colour, Secondary a quieter one. Neither has a background at rest. */
export const CoreIconButtonVariant = { Primary: 'primary', Secondary: 'secondary' } as const;
export type CoreIconButtonVariant = ValueOf<typeof CoreIconButtonVariant>;

export interface CoreIconButtonProps
  extends Omit<CoreButtonProps, 'variant' | 'fullWidth' | 'rounding' | 'children'>,
    OverlayProps {
  icon: IconSource;
  'aria-label': string;
  variant?: CoreIconButtonVariant;
}

export const CoreIconButton = overlayAware(function CoreIconButton({
  icon,
  variant,
  className,
  ...rest
}: CoreIconButtonProps) {
  return (
    <CoreButton {...rest} className={clsx(styles.icon, variant === 'secondary' && styles.quiet, className)}>
      <ButtonIconLayout icon={icon} size={rest.size} />
    </CoreButton>
  );
});

/** What a caller says about the close button of a callout, a modal header or a notification. */
export type CloseButtonProps = Pick<CoreIconButtonProps, 'aria-label' | 'onClick'>;

/** The close button of callouts, modal headers and notifications. */
export function CoreDismissible(props: Omit<CoreIconButtonProps, 'icon'>) {
  return <CoreIconButton {...props} icon={CloseIcon} />;
}
