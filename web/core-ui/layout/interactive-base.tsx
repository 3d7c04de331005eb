import { clsx } from 'clsx';
import type { ButtonHTMLAttributes, Ref } from 'react';
import { Link, useInRouterContext } from 'react-router';
import type { DataAttributes } from '../theme';
import styles from './interactive.module.css';

export interface InteractiveBaseProps
  extends Omit<ButtonHTMLAttributes<HTMLElement>, 'color'>,
    DataAttributes {
  /** A path, or an http, https, mailto or tel address. Anything else makes no link. */
  linkTo?: string;
  targetBlank?: boolean;
  ref?: Ref<HTMLElement> | Ref<HTMLButtonElement>;
}

const LINK_PROTOCOLS = new Set(['http:', 'https:', 'mailto:', 'tel:']);

/** The path of the portal pages, which are the router's. Others need a real navigation, which the app can intercept. */
const PORTAL_PATH = '/wv/';

function isSafeLink(address: string): boolean {
  try {
    // The browser's own parser decides: it ignores the tabs and spaces that would fool a pattern.
    return LINK_PROTOCOLS.has(new URL(address, 'https://base.invalid').protocol);
  } catch {
    return false;
  }
}

/** An unstyled link (with `linkTo`) or button. A disabled link is rendered as a disabled button. */
export function InteractiveBase({
  linkTo,
  targetBlank,
  type = 'button',
  disabled,
  className,
  ref,
  ...rest
}: InteractiveBaseProps) {
  const hasRouter = useInRouterContext();
  const classes = clsx(styles.base, className);

  if (!linkTo || disabled || !isSafeLink(linkTo)) {
    return (
      <button
        {...rest}
        ref={ref as Ref<HTMLButtonElement>}
        type={type}
        disabled={disabled}
        className={classes}
      />
    );
  }
  const linkProps = {
    ...rest,
    ...(targetBlank && { target: '_blank', rel: 'noopener noreferrer' }),
    ref: ref as Ref<HTMLAnchorElement>,
    className: classes,
  };
  return hasRouter && linkTo.startsWith(PORTAL_PATH) ? (
    <Link {...linkProps} to={linkTo} />
  ) : (
    <a {...linkProps} href={linkTo} />
  );
}
