const UNCOVERING = 'shell-uncovering';
/** How long the screens stay uncovered after a drag: longer than the theatre takes to spring back. */
const LINGER_MS = 500;

/**
 * Shows the screens beneath the theatre while a pointer drags on it, as a phone's host does all the time. The
 * theatre's own backdrop decides how much of them comes through.
 */
export function uncoverWhileDragged(findLayer: () => HTMLElement | undefined): void {
  let dragged: HTMLElement | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const onMove = ({ buttons, target }: PointerEvent) => {
    const layer = findLayer();
    if (buttons === 0 || !layer?.contains(target as Node)) return;
    clearTimeout(timer);
    dragged = layer;
    layer.classList.add(UNCOVERING);
  };
  const onEnd = () => {
    const layer = dragged;
    dragged = undefined;
    if (layer) timer = setTimeout(() => layer.classList.remove(UNCOVERING), LINGER_MS);
  };
  addEventListener('pointermove', onMove, true);
  addEventListener('pointerup', onEnd, true);
  addEventListener('pointercancel', onEnd, true);
}
