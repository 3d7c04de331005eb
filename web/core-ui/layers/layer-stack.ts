import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';

export interface LayerCloseRequest {
  isOpen: boolean;
  /** Called on Escape. Without it, the layer ignores the key, and still keeps it from the layers below. */
  close?: () => void;
}

/** The close functions of the open layers, in the order of opening. */
const openLayers: { readonly current: LayerCloseRequest['close'] }[] = [];

export const hasOpenLayer = () => openLayers.length > 0;

/** True for an Escape that nothing has used yet. An input method uses the key to cancel a word. */
export const isUnusedEscape = (event: KeyboardEvent) =>
  event.key === 'Escape' && !event.defaultPrevented && !event.isComposing;

function closeTopLayer(event: KeyboardEvent) {
  const close = openLayers.at(-1)?.current;
  if (!close || !isUnusedEscape(event)) return;
  event.preventDefault();
  close();
}

/** Joins the page's stack of open layers. Escape asks only the layer that opened last to close. */
export function useLayerCloseRequest({ isOpen, close }: LayerCloseRequest): void {
  const layer = useLatestRef(close);
  useEffect(() => {
    if (!isOpen) return;
    if (!hasOpenLayer()) document.addEventListener('keydown', closeTopLayer);
    openLayers.push(layer);
    return () => {
      openLayers.splice(openLayers.indexOf(layer), 1);
      if (!hasOpenLayer()) document.removeEventListener('keydown', closeTopLayer);
    };
  }, [isOpen, layer]);
}
