/*
 * Colours a `CoreButton` through inline custom properties instead of a variant class. The status
 * picks four colour tokens: text, background, hover and active. A disabled button gets none of
 * them and falls back to the primary variant.
 */
import type { IconSource } from '../icons';
import { colorToken, overlayAware, type StyleWithVariables, type ValueOf } from '../theme';
import { ButtonLabelLayout } from './button-layout';
import { CoreButton, type CoreButtonProps } from './core-button';

export const UtilityButtonVariant = {
  Info: 'info',
  Warning: 'warning',
  Success: 'success',
  Destructive: 'destructive',
} as const;
export type UtilityButtonVariant = ValueOf<typeof UtilityButtonVariant>;

export interface UtilityButtonProps extends Omit<CoreButtonProps, 'variant'> {
  variant: UtilityButtonVariant;
  icon?: IconSource;
}

/**
 * The token names differ from the variants in two cases: `warning` becomes `warn` and
 * `destructive` becomes `error`.
 */
const TOKEN_ROLES = { info: 'info', warning: 'warn', success: 'success', destructive: 'error' } as const;

function colorsOf(variant: UtilityButtonVariant): StyleWithVariables {
  const role = TOKEN_ROLES[variant];
  return {
    '--button-color': colorToken(`color-text-button-${role}`),
    '--button-background': colorToken(`color-background-button-${role}`),
    '--button-background-hover': colorToken(`color-background-button-${role}-hover`),
    '--button-background-active': colorToken(`color-background-button-${role}-active`),
  };
}

/** A button in the colour of a status. */
export const UtilityButton = overlayAware(function UtilityButton({
  variant,
  icon,
  style,
  children,
  ...rest
}: UtilityButtonProps) {
  // Inline properties beat those of a class, so they must be absent for the disabled look to show.
  // The caller's `style` is spread last and can replace a single colour.
  return (
    <CoreButton
      {...rest}
      variant={rest.disabled ? 'primary' : undefined}
      style={rest.disabled ? style : { ...colorsOf(variant), ...style }}
    >
      <ButtonLabelLayout icon={icon} size={rest.size}>
        {children}
      </ButtonLabelLayout>
    </CoreButton>
  );
});
