import type { ReactNode } from 'react';
import { type OverlayProps, ThemeScope } from '../theme';
import { type LayoutProps, resolveLayoutProps } from './layout-props';

export interface OverlayRegionProps extends LayoutProps, OverlayProps {
  children?: ReactNode;
}

/** A box whose content uses the overlay colours while `overlay` is set, and the surrounding theme otherwise. */
export function OverlayRegion({ overlay, children, ...layoutProps }: OverlayRegionProps) {
  const [style] = resolveLayoutProps(layoutProps);
  return (
    <ThemeScope theme={overlay ? 'overlay' : undefined} disableDefaultLayoutProps style={style}>
      {children}
    </ThemeScope>
  );
}
