import { useState } from 'react';
import { clock } from '#app/platform';

/** Keeps an action until a sheet is gone: on its way out a sheet takes the focus with it. */
export function useAfterSheet() {
  const [after] = useState(() => {
    let held: (() => void) | null = null;
    return {
      hold(action: (() => void) | null) {
        held = action;
      },
      /** For the sheet. */
      onClosed() {
        const action = held;
        held = null;
        if (action) clock().requestFrame(action);
      },
    };
  });
  return after;
}
