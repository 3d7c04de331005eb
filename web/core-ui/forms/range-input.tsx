import { clsx } from 'clsx';
import { type ChangeEvent, type ComponentProps, type PointerEvent, useRef, useState } from 'react';
import type { DataAttributes, StyleWithVariables } from '../theme';
import { useFieldAttributes } from './form-group-context';
import styles from './range-input.module.css';

export type RangeInputProps = Omit<ComponentProps<'input'>, 'type' | 'style'> & DataAttributes;

/** How far a finger moves sideways before it slides. */
const SLIDE_PX = 8;

/**
 * Browsers move a slider as soon as a finger touches it, also if the finger then scrolls the page. This holds back what a
 * touch has chosen until it proves to be a tap or a sideways drag. `holds` takes each change, and returns whether to
 * ignore it.
 */
function useDeliberateTouch() {
  const touch = useRef<{ startX: number; isSliding: boolean; held?: string }>(undefined);
  return {
    holds({ target }: ChangeEvent<HTMLInputElement>): boolean {
      if (!touch.current || touch.current.isSliding) return false;
      touch.current.held = target.value;
      return true;
    },
    handlers: {
      onPointerDown({ pointerType, clientX }: PointerEvent) {
        touch.current = pointerType === 'touch' ? { startX: clientX, isSliding: false } : undefined;
      },
      onPointerMove({ clientX }: PointerEvent) {
        if (touch.current && Math.abs(clientX - touch.current.startX) > SLIDE_PX)
          touch.current.isSliding = true;
      },
      onPointerUp({ currentTarget: input }: PointerEvent<HTMLInputElement>) {
        const { held, isSliding } = touch.current ?? {};
        touch.current = undefined;
        if (held === undefined || isSliding) return;
        // React misses a change of `value` by a script, but not this one.
        input.valueAsNumber = Number(held);
        input.dispatchEvent(new Event('input', { bubbles: true }));
      },
      /** The browser scrolls the page. */
      onPointerCancel() {
        touch.current = undefined;
      },
    },
  };
}

/** The browser's own slider, filled up to its handle. A finger that scrolls the page over it changes nothing. */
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
  const { holds, handlers } = useDeliberateTouch();
  const style: StyleWithVariables = { '--range-share': Math.min(1, Math.max(0, share)) };

  function handleChange(event: ChangeEvent<HTMLInputElement>) {
    if (holds(event)) return;
    if (value === undefined) setOwnValue(event.target.value);
    onChange?.(event);
  }

  return (
    <input
      {...rest}
      {...attributes}
      {...handlers}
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
