/*
 * Draws the shared box of floating content, whose size picks a style class and also the shadow
 * depth, unless `elevation` is given.
 */
import { clsx } from 'clsx';
import { LayoutBox, type LayoutBoxProps } from '../layout';
import { type OverlayProps, overlayAware, type ValueOf } from '../theme';
import styles from './balloon.module.css';

export const BalloonSize = {
  Auto: 'auto',
  ExtraSmall: 'xs',
  Small: 'sm',
  Medium: 'md',
  Large: 'lg',
  ExtraLarge: 'xl',
} as const;
export type BalloonSize = ValueOf<typeof BalloonSize>;

const ELEVATIONS = { auto: 2, xs: 2, sm: 2, md: 3, lg: 4, xl: 5 } as const;

export interface BalloonWrapperProps extends LayoutBoxProps, OverlayProps {
  size?: BalloonSize;
}

/** The bordered, raised box of balloons, popovers and menus. */
export const BalloonWrapperComponent = overlayAware(function BalloonWrapperComponent({
  size,
  background = 'float',
  elevation = size ? ELEVATIONS[size] : 2,
  className = 'vx-balloon',
  ...rest
}: BalloonWrapperProps) {
  // Radius and text color stand before `rest`, so callers can replace them. A passed `className`
  // takes the place of 'vx-balloon', as in `Popover`, but the module's own classes stay.
  return (
    <LayoutBox
      borderRadius="large"
      color="inherit"
      {...rest}
      background={background}
      elevation={elevation}
      className={clsx(styles.balloon, size && styles[size], className)}
    />
  );
});
