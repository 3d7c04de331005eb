import { clsx } from 'clsx';
import {
  type CSSProperties,
  cloneElement,
  createElement,
  type HTMLAttributes,
  type HTMLElementType,
  type ReactElement,
  type Ref,
} from 'react';
import type { DataAttributes } from '../theme';
import { type LayoutProps, resolveLayoutProps, type WithLayoutProps } from './layout-props';

export interface LayoutBoxProps extends WithLayoutProps<HTMLAttributes<HTMLElement>>, DataAttributes {
  as?: HTMLElementType;
  htmlFor?: string;
  ref?: Ref<HTMLElement> | Ref<HTMLDivElement>;
}

/** The general element. Layout props become inline styles, so they win over a class; `style` wins over them. */
export function LayoutBox({ as = 'div', style, ...props }: LayoutBoxProps) {
  const [layout, attributes] = resolveLayoutProps(props);
  return createElement(as, { ...attributes, style: Object.assign(layout, style) });
}

export interface LayoutInjectorProps extends LayoutProps {
  className?: string;
  /** One element that takes `className` and `style`. Its own style wins. */
  children: ReactElement<{ className?: string; style?: CSSProperties }>;
}

/** Applies layout props and a class to its child, without an element of its own. */
export function LayoutInjector({ className, children, ...props }: LayoutInjectorProps) {
  const [layout] = resolveLayoutProps(props);
  return cloneElement(children, {
    className: clsx(children.props.className, className) || undefined,
    style: Object.assign(layout, children.props.style),
  });
}
