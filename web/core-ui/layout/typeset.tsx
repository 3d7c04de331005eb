import { clsx } from 'clsx';
import { FontSize } from './enums';
import { LayoutBox, type LayoutBoxProps } from './layout-box';
import styles from './typeset.module.css';

export interface TypesetProps extends LayoutBoxProps {
  baseFontSize?: FontSize;
}

/** Styles the plain elements of the rich text inside it. */
export function Typeset({ baseFontSize = FontSize.Size4, className = 'vx-typeset', ...rest }: TypesetProps) {
  return <LayoutBox fontSize={baseFontSize} {...rest} className={clsx(styles.typeset, className)} />;
}
