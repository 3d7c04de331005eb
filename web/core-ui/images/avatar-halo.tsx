import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { Aspect, AspectRatio, InteractiveBase, type InteractiveBaseProps, LayoutBox } from '../layout';
import { colorToken, type StyleWithVariables, toCssLength, type ValueOf } from '../theme';
import styles from './images.module.css';

export const AvatarHaloStatus = { Offline: 'offline', Live: 'live' } as const;
export type AvatarHaloStatus = ValueOf<typeof AvatarHaloStatus>;

export interface AvatarHaloProps extends InteractiveBaseProps {
  /** The outer width of the ring, in CSS pixels. */
  size: number;
  status?: AvatarHaloStatus;
  /** A badge over the bottom of the ring. */
  indicator?: ReactNode;
  /** The CSS colour behind the indicator. */
  background?: string;
}

const HOVER_GROWTH_PX = 3;

/** A ring in the colour of a status around a square picture. */
export function AvatarHalo({
  size,
  status,
  indicator,
  background = colorToken('color-background-body'),
  className,
  style,
  children,
  ...rest
}: AvatarHaloProps) {
  const ring: StyleWithVariables = {
    width: toCssLength(size),
    height: toCssLength(size),
    '--halo-color': colorToken(status === 'offline' ? 'color-fill-offline' : 'color-accent'),
    '--halo-scale': (size + HOVER_GROWTH_PX) / size,
    '--mask-background': background,
  };
  return (
    <InteractiveBase
      {...rest}
      className={clsx('vx-halo', styles.halo, className)}
      style={{ ...ring, ...style }}
    >
      <Aspect ratio={AspectRatio.Aspect1x1}>{children}</Aspect>
      {indicator && (
        <LayoutBox className={clsx('vx-halo__indicator', styles.indicator)}>{indicator}</LayoutBox>
      )}
    </InteractiveBase>
  );
}
