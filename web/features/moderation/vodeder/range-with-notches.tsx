import { clsx } from 'clsx';
import { type ChangeEvent, useEffect, useState } from 'react';
import { RangeInput, type RangeInputProps } from '#web/core-ui/forms';
import type { StyleWithVariables } from '#web/core-ui/theme';
import styles from './range-with-notches.module.css';

const NOTCHES = ['notch-level-one', 'notch-level-two', 'notch-level-three'];

const notchStyle = (index: number): StyleWithVariables => ({
  '--notch-share': (index + 1) / (NOTCHES.length + 1),
});

interface RangeWithNotchesProps extends Omit<RangeInputProps, 'value' | 'onChange'> {
  value: number;
  onChange?(value: number): void;
  /** How long a choice stays on screen while `value` hasn't changed. */
  pendingValueSettleMs?: number;
}

/** A slider for a value that is saved remotely: it shows a choice at once, and springs back if that isn't saved. */
export function RangeWithNotches({
  value,
  onChange,
  min = 0,
  max = 4,
  step = 1,
  pendingValueSettleMs = 2000,
  ...rest
}: RangeWithNotchesProps) {
  const [pending, setPending] = useState<{ value: number; staleValue: number } | null>(null);
  if (pending && pending.staleValue !== value) setPending(null);

  useEffect(() => {
    if (!pending) return;
    const timer = setTimeout(() => setPending(null), pendingValueSettleMs);
    return () => clearTimeout(timer);
  }, [pending, pendingValueSettleMs]);

  function handleChange(event: ChangeEvent<HTMLInputElement>) {
    event.preventDefault();
    if (!onChange) return;
    const chosen = Number(event.target.value);
    // Sliding back to the saved value ends the wait, or the handle would stick to the earlier choice.
    setPending(chosen === value ? null : { value: chosen, staleValue: value });
    onChange(chosen);
  }

  const shown = pending?.value ?? value;
  return (
    <div className={clsx('range-with-notches', styles.container)} data-value={shown}>
      {NOTCHES.map((name, index) => (
        <span key={name} className={clsx(name, styles.notch)} style={notchStyle(index)} />
      ))}
      <RangeInput {...rest} {...{ min, max, step }} value={String(shown)} onChange={handleChange} />
    </div>
  );
}
