import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { LayoutBox, type LayoutBoxProps } from './layout-box';
import styles from './text-row.module.css';

interface TextRowProps extends LayoutBoxProps {
  /** Before the text, such as a picture. */
  start?: ReactNode;
  /** At the end of the line, such as a button. */
  end?: ReactNode;
  /** Whether the two take more than half of a phone's width. */
  isCrowded?: boolean;
}

/** A text between controls. On a narrow screen, or with large text, it gets a line of its own below them. */
export function TextRow({ start, end, isCrowded, className, children, ...rest }: TextRowProps) {
  return (
    <LayoutBox {...rest} className={clsx(styles.row, isCrowded && styles.crowded, className)}>
      {start}
      <div className={styles.text}>{children}</div>
      {end && <div className={styles.end}>{end}</div>}
    </LayoutBox>
  );
}
