/*
 * Sets an input and a button side by side in one flex row, rounded only on their outer sides. The
 * input takes the free width and the button keeps its own. One `size` serves both, so their
 * heights are chosen together, while `buttonProps` holds what concerns the button alone.
 */
import { clsx } from 'clsx';
import {
  ButtonIcon,
  ButtonLabelLayout,
  CoreButton,
  type CoreButtonProps,
  type CoreButtonVariant,
} from '../buttons';
import type { IconSource } from '../icons';
import { LayoutBox, LayoutInjector, splitLayoutProps } from '../layout';
import { Input, type InputProps } from './input';

export interface ComboInputProps extends InputProps {
  /** The joined button; `type` is its variant. */
  buttonProps: Omit<CoreButtonProps, 'type' | 'variant'> & { type?: CoreButtonVariant; icon?: IconSource };
}

/**
 * Side paddings for a button with only an icon, by size; a missing size uses `default`.
 */
const ICON_PADDINGS = { small: '0.3rem', default: '0.4rem', large: '0.5rem' };

/** An input joined to a button. */
export function ComboInput({ buttonProps, size, padding, textAlign, ...props }: ComboInputProps) {
  const [layout, inputProps] = splitLayoutProps(props);
  // `type` is a variant here. Taking it out keeps it from reaching `CoreButton` as the HTML type.
  const { type: variant = 'primary', icon, children, className, ...button } = buttonProps;
  // Empty children count as no label, and the button then needs an `aria-label` from the caller.
  const iconOnly = icon && !children;
  // A missing size counts as not small and gets '8px'.
  const radius = size === 'small' ? 'large' : '8px';
  // An icon button of size `small` gets the base icon class and the one ending in `--small`; with
  // the default size it gets the base class alone.
  return (
    <LayoutBox className="vx-combo-input" display="flex" fullWidth {...layout}>
      <LayoutBox className="vx-combo-input__input" flexGrow={1} minWidth={0}>
        <Input {...inputProps} size={size} padding={padding} textAlign={textAlign} rounding="left" />
      </LayoutBox>
      <LayoutBox display="flex" flexShrink={0}>
        <LayoutInjector
          borderRadius={{ topRight: radius, bottomRight: radius }}
          minWidth="var(--button-height)"
        >
          <CoreButton
            {...button}
            variant={variant}
            size={size}
            rounding="right"
            className={clsx(
              iconOnly && 'vx-combo-input__button-icon',
              iconOnly && size && size !== 'default' && `vx-combo-input__button-icon--${size}`,
              className,
            )}
          >
            {iconOnly ? (
              <LayoutBox
                as="span"
                display="flex"
                justifyContent="center"
                padding={{ x: ICON_PADDINGS[size ?? 'default'] }}
              >
                <ButtonIcon icon={icon} size={size} />
              </LayoutBox>
            ) : (
              <ButtonLabelLayout icon={icon} size={size}>
                {children}
              </ButtonLabelLayout>
            )}
          </CoreButton>
        </LayoutInjector>
      </LayoutBox>
    </LayoutBox>
  );
}
