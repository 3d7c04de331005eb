/*
 * Picks one of four button components from the props it gets and hands the shared props on to it.
 * The checks run in a fixed order: a price, then a status alert, then a `state` prop, and last a
 * plain `CoreButton`. An earlier match hides a later one, so `purchase: '$5'` with `state:
 * 'loading'` shows the price and no spinner.
 */
import type { ReactNode } from 'react';
import type { IconSource } from '../icons';
import type { ValueOf } from '../theme';
import { ButtonContent } from './button-layout';
import { CoreButton, type CoreButtonProps } from './core-button';
import { LoadingButton } from './loading-button';
import { PurchaseButton } from './purchase-button';
import { StatusAlertButton, type StatusAlertProps } from './status-alert-button';

export const ButtonType = {
  Primary: 'primary',
  Secondary: 'secondary',
  Text: 'text',
  Alert: 'alert',
  Success: 'success',
} as const;
export type ButtonType = ValueOf<typeof ButtonType>;

export const ButtonSize = { Default: 'default', Small: 'small', Large: 'large' } as const;
export type ButtonSize = ValueOf<typeof ButtonSize>;

export const ButtonState = { Default: 'default', Loading: 'loading', Success: 'success' } as const;
export type ButtonState = ValueOf<typeof ButtonState>;

export interface ButtonProps extends Omit<CoreButtonProps, 'variant'>, StatusAlertProps {
  variant?: ButtonType;
  /** Pass it on every render, even as undefined: adding the prop later remounts the button, which loses focus. */
  state?: ButtonState;
  /** A price, which makes this a `PurchaseButton`. */
  purchase?: ReactNode;
  icon?: IconSource;
  dropdown?: boolean;
}

/** The general button. With an icon and no label it needs an `aria-label`. */
export function Button(props: ButtonProps) {
  const { variant, state, purchase, statusAlertIcon, statusAlertText, icon, dropdown, ...rest } = props;
  // `alert` is the one variant that `CoreButton` knows by another name. The fallback matters
  // because `CoreButton` paints no colours without a variant.
  const core = { ...rest, variant: variant === 'alert' ? 'destructive' : (variant ?? 'primary') } as const;

  // Compared with undefined, not tested for truth, so that a price of 0 still shows.
  if (purchase !== undefined) return <PurchaseButton {...core} icon={icon} price={purchase} />;
  // Tested for truth, so a numeric count of 0 brings no badge.
  if (statusAlertIcon || statusAlertText) {
    return <StatusAlertButton {...core} {...{ icon, dropdown, statusAlertIcon, statusAlertText }} />;
  }
  // Looks for the key, not its value: `state={undefined}` already renders a `LoadingButton`, and a
  // later `loading` then updates the same element.
  if ('state' in props)
    return <LoadingButton {...core} icon={icon} dropdown={dropdown} loadingStatus={state} />;
  return (
    <CoreButton {...core}>
      <ButtonContent icon={icon} dropdown={dropdown} size={rest.size}>
        {rest.children}
      </ButtonContent>
    </CoreButton>
  );
}
