/*
 * Wraps a native select in the shared input frame and paints its own arrows. Layout props are
 * split off into the inline style, the field hook derives attributes from the remaining props and
 * the error flag, and the arrows become a background image in a colour from the current theme.
 */
import { clsx } from 'clsx';
import type { ComponentProps } from 'react';
import { resolveLayoutProps, type WithLayoutProps } from '../layout';
import { type DataAttributes, overlayAware, useTheme } from '../theme';
import { useFieldAttributes } from './form-group-context';
import styles from './input.module.css';
import { InputBase, type InputSize } from './input-base';

export interface SelectProps
  extends WithLayoutProps<Omit<ComponentProps<'select'>, 'size' | 'className' | 'style'>>,
    DataAttributes {
  size?: InputSize;
  error?: boolean;
}

/** A double chevron as a CSS image. It can't read custom properties, so the colour is written into it. */
function doubleChevron(color: string): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="${color}" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"><path d="m8 9 4-4 4 4M8 15l4 4 4-4"/></svg>`;
  // Encoding is needed because a `#` in a hex colour would start a URL fragment, and the SVG's
  // double quotes would close the `url()` string.
  return `url("data:image/svg+xml,${encodeURIComponent(svg)}")`;
}

/** The browser's own choice list, in the look of the inputs. */
export const Select = overlayAware(function Select({ size = 'default', error, ...props }: SelectProps) {
  const { tokens } = useTheme();
  const [layout, rest] = resolveLayoutProps(props);
  // Spread after `rest` on the element, so these values win over the caller's for the same keys.
  const attributes = useFieldAttributes(rest, error);
  return (
    <InputBase size={size} status={error ? 'error' : undefined}>
      <select
        {...rest}
        {...attributes}
        className={clsx(
          'vx-select',
          size !== 'default' && `vx-select--${size}`,
          rest.disabled && 'vx-select--disabled',
          error && 'vx-select--error',
          styles.field,
          styles.select,
        )}
        style={{ ...layout, backgroundImage: doubleChevron(tokens['color-fill-input']) }}
      />
    </InputBase>
  );
});
