import { FloatingPortal } from '@floating-ui/react';
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { ThemeScope } from '../theme';
import styles from './layers.module.css';

export interface CorePortalLayerProps {
  level: 'dialog' | 'tooltip';
  className?: string;
  children?: ReactNode;
}

/**
 * Renders its content at the end of the page, in the theme of the place where it is written. It covers the viewport,
 * but only its content takes the pointer.
 */
export function CorePortalLayer({ level, className, children }: CorePortalLayerProps) {
  return (
    <FloatingPortal>
      <ThemeScope
        disableDefaultLayoutProps
        className={clsx(styles.portal, styles[level], className)}
        data-portal-layer=""
      >
        {children}
      </ThemeScope>
    </FloatingPortal>
  );
}

/** Whether `target` is in the portal of `layer` or in one that opened later, such as a submenu's. */
export function isInOrAboveLayer(target: EventTarget | null, layer: Element): boolean {
  const portal = target instanceof Element && target.closest('[data-portal-layer]');
  if (!portal) return false;
  return (
    portal.contains(layer) ||
    Boolean(layer.compareDocumentPosition(portal) & Node.DOCUMENT_POSITION_FOLLOWING)
  );
}
