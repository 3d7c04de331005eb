import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import type { ValueOf } from '../theme';
import type { FieldStatus } from './form-group-context';
import styles from './input.module.css';

export const InputSize = { Small: 'small', Default: 'default', Large: 'large' } as const;
export type InputSize = ValueOf<typeof InputSize>;

export interface InputBaseProps {
  size?: InputSize;
  status?: FieldStatus;
  children?: ReactNode;
}

/** The wrapper of every input. It has no box: it sets the custom properties that the `field` class reads. */
export function InputBase({ size = 'default', status, children }: InputBaseProps) {
  return <div className={clsx(styles.base, styles[size], status && styles[status])}>{children}</div>;
}
