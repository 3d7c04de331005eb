import { clsx } from 'clsx';
import styles from './interactive.module.css';
import { InteractiveBase, type InteractiveBaseProps } from './interactive-base';
import { type LayoutProps, resolveLayoutProps } from './layout-props';

export interface ClickableAreaProps extends InteractiveBaseProps, Pick<LayoutProps, 'borderRadius'> {
  /** False turns the hover look off. */
  hover?: boolean;
}

/** Makes a block of content one link or one button. */
export function ClickableArea({ hover = true, borderRadius, className, style, ...rest }: ClickableAreaProps) {
  const [layout] = resolveLayoutProps({ borderRadius });
  return (
    <InteractiveBase
      {...rest}
      className={clsx('vx-clickable-area', styles.area, hover && styles.hoverable, className)}
      style={{ ...layout, ...style }}
    />
  );
}
