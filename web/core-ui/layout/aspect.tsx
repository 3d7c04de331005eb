import { clsx } from 'clsx';
import type { ComponentProps } from 'react';
import type { ValueOf } from '../theme';
import styles from './aspect.module.css';

export const AspectRatio = {
  Aspect21x9: 'vx-aspect--21x9',
  Aspect16x9: 'vx-aspect--16x9',
  Aspect9x16: 'vx-aspect--9x16',
  Aspect4x3: 'vx-aspect--4x3',
  Aspect1x1: 'vx-aspect--1x1',
  Aspect3x4: 'vx-aspect--3x4',
  Aspect3x2: 'vx-aspect--3x2',
  BoxArt: 'vx-aspect--3x4',
} as const;
export type AspectRatio = ValueOf<typeof AspectRatio>;

export const AspectAlign = { Bottom: 'bottom', Center: 'center', Top: 'top' } as const;
export type AspectAlign = ValueOf<typeof AspectAlign>;

const RATIOS: Record<AspectRatio, number> = {
  'vx-aspect--21x9': 21 / 9,
  'vx-aspect--16x9': 16 / 9,
  'vx-aspect--9x16': 9 / 16,
  'vx-aspect--4x3': 4 / 3,
  'vx-aspect--1x1': 1,
  'vx-aspect--3x4': 3 / 4,
  'vx-aspect--3x2': 3 / 2,
};

export interface AspectProps extends ComponentProps<'div'> {
  /** Width divided by height. */
  ratio?: AspectRatio | number;
  /** Where a child that is taller than the box is anchored. */
  align?: AspectAlign;
  allowOverflow?: boolean;
  /** The older name of `allowOverflow`. Any truthy value allows overflow. */
  overflow?: boolean | string;
}

/** A full-width box of fixed proportions, covered by its children. */
export function Aspect({
  ratio = AspectRatio.Aspect16x9,
  align = 'top',
  overflow,
  allowOverflow = Boolean(overflow),
  className = 'vx-aspect',
  children,
  ...rest
}: AspectProps) {
  const widthPerHeight = typeof ratio === 'number' ? Math.abs(ratio) : RATIOS[ratio];
  return (
    <div
      {...rest}
      className={clsx(styles.aspect, styles[align], !allowOverflow && styles.clipped, className)}
    >
      <div style={{ paddingBlockEnd: `${100 / widthPerHeight}%` }} />
      {children}
    </div>
  );
}
