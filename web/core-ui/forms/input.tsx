/*
 * Renders a one-line input with an optional icon inside a positioned box. The props are parted on
 * the way: layout props go to the box, `padding` and `textAlign` to the text, and the rest to the
 * native input. `useTextField` joins that rest with the enclosing group, and the status it returns
 * colours the wrapper and sets the error class.
 */
import { clsx } from 'clsx';
import type { ComponentProps, FocusEvent } from 'react';
import { DecorativeIcon, type IconSource } from '../icons';
import { LayoutBox, resolveLayoutProps, splitLayoutProps, type WithLayoutProps } from '../layout';
import { type DataAttributes, useTheme, type ValueOf } from '../theme';
import { type FieldStatusProps, useTextField } from './form-group-context';
import styles from './input.module.css';
import { InputBase, type InputSize } from './input-base';

export const InputType = {
  Text: 'text',
  Date: 'date',
  Email: 'email',
  Number: 'number',
  Password: 'password',
  Search: 'search',
  Tel: 'tel',
  Url: 'url',
} as const;
export type InputType = ValueOf<typeof InputType>;

export const InputRounding = { Left: 'left', Right: 'right' } as const;
export type InputRounding = ValueOf<typeof InputRounding>;

/**
 * `size`, `autoCapitalize` and `autoCorrect` return below with other types. `className` and
 * `style` are left out because the component sets both itself.
 */
type NativeProps = Omit<
  ComponentProps<'input'>,
  'size' | 'autoCapitalize' | 'autoCorrect' | 'className' | 'style'
>;

export interface InputProps extends WithLayoutProps<NativeProps>, FieldStatusProps, DataAttributes {
  size?: InputSize;
  type?: InputType;
  icon?: IconSource;
  /**
   * Has an effect only together with `icon`.
   */
  iconRight?: boolean;
  /** Colours the icon for an overlay background. */
  overlay?: boolean;
  /** Rounds only one side, for a joined button. */
  rounding?: InputRounding;
  /**
   * Like `autoCorrect`, off unless set: leaving it out writes 'off' and not the browser's default.
   */
  autoCapitalize?: boolean;
  autoCorrect?: boolean;
  /** Selects the whole text on focus. */
  onFocusSelectContent?: boolean;
}

/** A one-line text input. `padding` and `textAlign` style the text; other layout props place the whole control. */
export function Input({
  size = 'default',
  type = 'text',
  error,
  status: ownStatus,
  icon,
  iconRight,
  overlay,
  rounding,
  padding,
  textAlign,
  autoCapitalize,
  autoCorrect,
  onFocusSelectContent,
  onFocus,
  ...props
}: InputProps) {
  const theme = useTheme();
  // `padding` and `textAlign` were already taken out of `props`, so they can't end up on the box.
  const [layout, rest] = splitLayoutProps(props);
  const [textStyle] = resolveLayoutProps({ padding, textAlign });
  // The attributes must be spread after `rest` below. They carry the merged id and the `onChange`
  // that also reports to the group, and in the other order the field's own props would replace
  // them.
  const { status, attributes } = useTextField<HTMLInputElement>({ ...rest, error, status: ownStatus });

  // Selects first, so that the owner's handler sees the selection and can still change it.
  function handleFocus(event: FocusEvent<HTMLInputElement>) {
    if (onFocusSelectContent) event.currentTarget.select();
    onFocus?.(event);
  }

  return (
    <InputBase size={size} status={status}>
      <LayoutBox position="relative" {...layout}>
        {icon && (
          <span
            className={clsx(
              'vx-input__icon',
              styles.icon,
              iconRight && styles.iconRight,
              overlay && ['vx-input__icon--overlay', styles.iconOverlay],
              rest.disabled && styles.iconDisabled,
            )}
          >
            <DecorativeIcon icon={icon} size={theme.numericToken(`input-icon-size-${size}`)} />
          </span>
        )}
        <input
          data-a-target="vx-input"
          {...rest}
          {...attributes}
          type={type}
          autoCapitalize={autoCapitalize ? 'on' : 'off'}
          autoCorrect={autoCorrect ? 'on' : 'off'}
          onFocus={handleFocus}
          className={clsx(
            'vx-input',
            size !== 'default' && `vx-input--${size}`,
            status === 'error' && 'vx-input--error',
            type === 'password' && 'vx-input--password',
            styles.field,
            icon && (iconRight ? styles.beforeIcon : styles.afterIcon),
            rounding && (rounding === 'left' ? styles.roundedLeft : styles.roundedRight),
          )}
          style={{ ...textStyle, colorScheme: theme.colorScheme }}
        />
      </LayoutBox>
    </InputBase>
  );
}
