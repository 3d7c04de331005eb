import { useEffect } from 'react';
import { backButton, useLatestRef } from '#app/platform';

const layers: (() => void)[] = [];

/** The system's back action while something of ours is open. A window of the phone asks here by itself. */
export function closeTopLayer(): boolean {
  const layer = layers.at(-1);
  layer?.();
  return layer !== undefined;
}

/** While it is open, the caller is what the back action closes, unless something has opened above it. */
export function useTopLayer(open: boolean, onRequestClose: (() => void) | undefined): void {
  const request = useLatestRef(onRequestClose);
  useEffect(() => {
    if (!open) return;
    const layer = () => request.current?.();
    layers.push(layer);
    const subscription = backButton().subscribe(closeTopLayer);
    return () => {
      layers.splice(layers.lastIndexOf(layer), 1);
      subscription.remove();
    };
  }, [open, request]);
}
