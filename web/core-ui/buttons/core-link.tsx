/*
 * Renders an interactive element as text and builds its classes from the props and the
 * notification around it. The surrounding theme decides only whether the overlay variant needs a
 * scope of its own. The link element is built first, then returned bare or wrapped.
 */
import { clsx } from 'clsx';
import { use } from 'react';
import { ExternalLinkIcon } from '../icons';
import { InteractiveBase, type InteractiveBaseProps } from '../layout';
import { NotificationTypeContext, ThemeScope, useIsOverlay, type ValueOf } from '../theme';
import styles from './core-link.module.css';

export const CoreLinkVariant = { Default: 'default', Inherit: 'inherit', Overlay: 'overlay' } as const;
export type CoreLinkVariant = ValueOf<typeof CoreLinkVariant>;

export interface CoreLinkProps extends InteractiveBaseProps {
  variant?: CoreLinkVariant;
  underline?: boolean;
  /**
   * Drops the hover underline class, which is otherwise added whatever `underline` says.
   */
  hoverUnderlineNone?: boolean;
  hoverColorInherit?: boolean;
  /**
   * Adds an icon after the children. It is hidden from assistive technology, so it does not change
   * the link's name.
   */
  externalLinkIcon?: boolean;
}

/** A text link, or a button that looks like one. Inside a notification it takes the notification's colour. */
export function CoreLink({
  variant = 'default',
  underline = true,
  hoverUnderlineNone,
  hoverColorInherit,
  externalLinkIcon,
  className,
  children,
  ...rest
}: CoreLinkProps) {
  // Read before the early return, so the hooks run in the same order on each render.
  const isOverlay = useIsOverlay();
  const notificationType = use(NotificationTypeContext);
  const link = (
    <InteractiveBase
      {...rest}
      className={clsx(
        'vx-link',
        styles.link,
        underline && styles.underline,
        !hoverUnderlineNone && styles.hoverUnderline,
        variant === 'inherit' && styles.inherit,
        hoverColorInherit && styles.hoverInherit,
        notificationType && [styles.inNotification, styles[notificationType]],
        className,
      )}
    >
      {children}
      {externalLinkIcon && <ExternalLinkIcon className={styles.externalIcon} aria-hidden />}
    </InteractiveBase>
  );
  // Within an overlay theme the colours already apply, so a second scope would only nest one in
  // another.
  if (variant !== 'overlay' || isOverlay) return link;
  return (
    <ThemeScope theme="overlay" display="inline" disableDefaultLayoutProps>
      {link}
    </ThemeScope>
  );
}
