import { clsx } from 'clsx';
import { type ChangeEvent, type ComponentProps, useState } from 'react';
import type { DataAttributes, StyleWithVariables } from '../theme';
import { useFieldAttributes } from './form-group-context';
import styles from './range-input.module.css';

export type RangeInputProps = Omit<ComponentProps<'input'>, 'type' | 'style'> & DataAttributes;

/** The browser's own slider, filled up to its handle. */
export function RangeInput({
  min = 0,
  max = 100,
  value,
  defaultValue,
  onChange,
  className,
  ...rest
}: RangeInputProps) {
  const attributes = useFieldAttributes(rest, undefined);
  const [ownValue, setOwnValue] = useState(defaultValue ?? min);
  const shown = value ?? ownValue;
  const share = (Number(shown) - Number(min)) / (Number(max) - Number(min)) || 0;
  const style: StyleWithVariables = { '--range-share': Math.min(1, Math.max(0, share)) };

  function handleChange(event: ChangeEvent<HTMLInputElement>) {
    if (value === undefined) setOwnValue(event.target.value);
    onChange?.(event);
  }

  return (
    <input
      {...rest}
      {...attributes}
      type="range"
      min={min}
      max={max}
      value={shown}
      onChange={handleChange}
      className={clsx('vx-range', styles.range, className)}
      style={style}
    />
  );
}
