import { type CSSProperties, useEffect, useRef } from 'react';
import { type TranscriptTopFade, topFadeOpacity } from './top-fade';
import type { TranscriptTopFadeRowProps } from './top-fade-row';

/** The animation library numbers its own listeners from 10,000. */
const LISTENER_ID = 1;

/** Sets the opacity of a transcript's rows, once in each frame in which something moved. */
function createRowFader({ listRef, contentInset, scrollOffset, length }: TranscriptTopFade) {
  // Read once, because reading the list's state makes the browser lay out the page.
  const list = listRef.current?.getState();
  const rows = new Map<string, { element: HTMLElement; opacity: number }>();
  let isScheduled = false;

  function fadeRows(): void {
    isScheduled = false;
    const origin = contentInset.value - scrollOffset.value;
    for (const [key, row] of rows) {
      const top = origin + (list?.positionByKey(key) ?? Number.NaN);
      const opacity = topFadeOpacity(top, list?.sizes.get(key) ?? 0, length.value);
      if (opacity !== row.opacity) row.element.style.opacity = String(opacity);
      row.opacity = opacity;
    }
  }

  function schedule(): void {
    if (!isScheduled) requestAnimationFrame(fadeRows);
    isScheduled = true;
  }

  function subscribe(): () => void {
    const values = [contentInset, scrollOffset, length];
    for (const value of values) value.addListener(LISTENER_ID, schedule);
    const unsubscribe = list?.listen('totalSize', schedule);
    return () => {
      for (const value of values) value.removeListener(LISTENER_ID);
      unsubscribe?.();
    };
  }

  let unsubscribeAll: (() => void) | undefined;
  return {
    add(key: string, element: HTMLElement): () => void {
      if (rows.size === 0) unsubscribeAll = subscribe();
      rows.set(key, { element, opacity: 1 });
      schedule();
      return () => {
        rows.delete(key);
        if (rows.size === 0) unsubscribeAll?.();
      };
    },
  };
}

const faders = new WeakMap<TranscriptTopFade, ReturnType<typeof createRowFader>>();

function faderOf(fade: TranscriptTopFade) {
  let fader = faders.get(fade);
  if (!fader) {
    fader = createRowFader(fade);
    faders.set(fade, fader);
  }
  return fader;
}

const COLUMN: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  // Otherwise the browser lays a row out again when it starts to fade.
  isolation: 'isolate',
};

/**
 * In a browser the animation library works on the main thread, and an animated view for each line makes a fast chat a
 * quarter slower. So there the app sets the opacity itself, on a plain element.
 */
export function TranscriptTopFadeRow({ fade, rowKey, children }: TranscriptTopFadeRowProps) {
  const row = useRef<HTMLDivElement>(null);
  useEffect(() => (row.current ? faderOf(fade).add(rowKey, row.current) : undefined), [fade, rowKey]);
  return (
    <div ref={row} style={COLUMN} data-testid="chat-message-row-top-fade">
      {children}
    </div>
  );
}
