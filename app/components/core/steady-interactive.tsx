import { useRef } from 'react';
import { CoreInteractive, type CoreInteractiveProps } from './core-interactive';
import { useSettled } from './double-tap-shield';

export interface SteadyInteractiveProps extends CoreInteractiveProps {
  /** What the control says it does. Undefined if that never changes. */
  meaning: string | undefined;
}

/**
 * A control whose meaning can change under the finger, as "Ban" does to "Unban" when a colleague is faster. A tap counts if
 * the control said the same when the finger came down, and had said so for a moment.
 */
export function SteadyInteractive({ meaning, onPress, onPressIn, ...rest }: SteadyInteractiveProps) {
  const isSettled = useSettled(meaning);
  /** What the finger came down on, if that had settled. Null for a press without a finger, such as a screen reader's. */
  const touched = useRef<{ meaning?: string }>(null);
  return (
    <CoreInteractive
      {...rest}
      isSettling={!isSettled}
      onPressIn={(event) => {
        touched.current = isSettled ? { meaning } : {};
        onPressIn?.(event);
      }}
      onPress={
        onPress &&
        ((event) => {
          const touch = touched.current;
          touched.current = null;
          if (!touch || touch.meaning === meaning) onPress(event);
        })
      }
    />
  );
}
