import { useEffect } from 'react';
import { type Sight, useBackButton, useLatestRef, useSight } from '#app/platform';
import { useShown } from '../attention';

interface Layer {
  close(): void;
  sight: Sight;
}

const layers: Layer[] = [];

/** Closes the topmost open layer where the viewer is, for the system's back action. Returns whether there is one. */
export function closeTopLayer(): boolean {
  const layer = layers.findLast(({ sight }) => sight.isInFront());
  layer?.close();
  return layer !== undefined;
}

/** Does the same for an action that a native window got. Such a window can also lie over a screen of the host. */
export function closeTopWindow(): void {
  if (!closeTopLayer()) layers.at(-1)?.close();
}

/**
 * Registers an open layer, so that the back action closes it unless another has opened above it. One that leaves the rest of
 * the screen in view, such as a popover or a tray's page, is of the kind "opened": an ad beside it still counts.
 */
export function useTopLayer(
  open: boolean,
  onRequestClose: (() => void) | undefined,
  kind: 'layer' | 'opened' = 'layer',
): void {
  useShown(kind, open);
  const request = useLatestRef(onRequestClose);
  const sight = useSight();
  const backButton = useBackButton();
  useEffect(() => {
    if (!open) return;
    const layer = { close: () => request.current?.(), sight };
    layers.push(layer);
    const subscription = backButton.subscribe(closeTopLayer);
    return () => {
      layers.splice(layers.lastIndexOf(layer), 1);
      subscription.remove();
    };
  }, [open, request, sight, backButton]);
}
