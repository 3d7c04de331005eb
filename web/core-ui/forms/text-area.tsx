/*
 * Wraps a native textarea in the shared input frame. Layout props are split from the rest and
 * handed to the injector around the element, while the field hook turns the remaining props,
 * `error` and `status` into one status that drives both the frame and the error class.
 */
import { clsx } from 'clsx';
import type { ComponentProps } from 'react';
import { LayoutInjector, type Length, splitLayoutProps, type WithLayoutProps } from '../layout';
import { type DataAttributes, overlayAware, toCssLength } from '../theme';
import { type FieldStatusProps, useTextField } from './form-group-context';
import styles from './input.module.css';
import { InputBase, type InputSize } from './input-base';

export interface TextAreaProps
  extends WithLayoutProps<Omit<ComponentProps<'textarea'>, 'className' | 'style'>>,
    FieldStatusProps,
    DataAttributes {
  size?: InputSize;
  noResize?: boolean;
  paddingInlineStart?: Length;
  paddingInlineEnd?: Length;
  /** The older name of `paddingInlineStart`. */
  paddingLeft?: Length;
  /** The older name of `paddingInlineEnd`. */
  paddingRight?: Length;
}

/**
 * The older padding names must be destructured before the newer ones, whose defaults read them. An
 * older name counts only while the newer one is undefined, so `paddingLeft` 4 with
 * `paddingInlineStart` 0 gives 0.
 */
export const TextArea = overlayAware(function TextArea({
  size,
  error,
  status: ownStatus,
  noResize,
  paddingLeft,
  paddingRight,
  paddingInlineStart = paddingLeft,
  paddingInlineEnd = paddingRight,
  ...props
}: TextAreaProps) {
  const [layout, rest] = splitLayoutProps(props);
  // The caller's own `status` goes in as `ownStatus`; what is rendered is the hook's resolved one.
  const { status, attributes } = useTextField<HTMLTextAreaElement>({ ...rest, error, status: ownStatus });
  return (
    <InputBase size={size} status={status}>
      <LayoutInjector borderRadius={size === 'small' ? 'large' : '8px'} {...layout}>
        <textarea
          {...rest}
          {...attributes}
          className={clsx(
            'vx-textarea',
            status === 'error' && 'vx-textarea--error',
            noResize && ['vx-textarea--no-resize', styles.noResize],
            styles.field,
            styles.textArea,
          )}
          style={{
            ...(paddingInlineStart !== undefined && { paddingInlineStart: toCssLength(paddingInlineStart) }),
            ...(paddingInlineEnd !== undefined && { paddingInlineEnd: toCssLength(paddingInlineEnd) }),
          }}
        />
      </LayoutInjector>
    </InputBase>
  );
});
