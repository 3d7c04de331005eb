/*
 * Wraps native inputs so that the browser keeps handling the checked state, the keyboard and form
 * values. Layout props are turned into inline styles, and the remaining props go to the input.
 */
import { clsx } from 'clsx';
import type { ComponentProps, ReactNode } from 'react';
import { resolveLayoutProps, type WithLayoutProps } from '../layout';
import type { DataAttributes } from '../theme';
import styles from './choice-controls.module.css';

/**
 * The components set `type`, `className` and `style` themselves; a caller places a control through
 * layout props instead.
 */
export type ToggleProps = WithLayoutProps<
  Omit<ComponentProps<'input'>, 'type' | 'className' | 'style' | 'children'>
> &
  DataAttributes;

export interface ChoiceProps extends ToggleProps {
  /** The label beside the box. Pressing it presses the control. */
  label: ReactNode;
}

/**
 * The input sits inside its label, which ties the two together without an `id`. The layout styles
 * go on the label, so a margin moves box and text as one.
 */
function Choice({ type, label, ...props }: ChoiceProps & { type: 'checkbox' | 'radio' }) {
  const [layout, rest] = resolveLayoutProps(props);
  return (
    <label className={clsx(`vx-${type}`, styles.choice, rest.disabled && styles.disabled)} style={layout}>
      <input {...rest} type={type} className={clsx(styles.control, styles[type])} />
      <span className={styles.label}>{label}</span>
    </label>
  );
}

export function CheckBox(props: ChoiceProps) {
  return <Choice {...props} type="checkbox" />;
}

export function Radio(props: ChoiceProps) {
  return <Choice {...props} type="radio" />;
}

/** An on-off switch. Name it with a label element for its `id`, or with `aria-label`. */
export function Toggle({ role = 'switch', ...props }: ToggleProps) {
  const [layout, rest] = resolveLayoutProps(props);
  return (
    <input
      {...rest}
      type="checkbox"
      role={role}
      className={clsx('vx-toggle', styles.control, styles.toggle, rest.disabled && styles.disabled)}
      style={layout}
    />
  );
}
