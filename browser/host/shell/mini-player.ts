import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from '#app/host';
import { clamp } from '#app/platform';
import { element } from '../../element';
import { emitHostEvent, playHostModule } from '../registry';
import { followDrags } from './drag';

const MIN_LONG_SIDE = 160;

/**
 * The mini player's window, which the viewer can move and resize. The theatre's layer is styled into the window's
 * place, because a video that is moved in the DOM stops.
 */
export function createMiniPlayer(container: HTMLElement) {
  /** The position is in percent of the room that the window leaves free. */
  let layout = { longSide: 232, x: 100, y: 100 };
  /** The stream's width, divided by its height. */
  let aspectRatio = 16 / 9;
  let docked: { layer: HTMLElement; listeners: AbortController } | null = null;
  const grip = element('div', { className: 'shell-grip', title: 'Drag to resize' });
  const area = element('div', { className: 'shell-mini-area' }, grip);

  /** The window's size, and the room that it leaves free. */
  function measure(longSide: number) {
    const widthShare = Math.min(1, aspectRatio);
    const heightShare = Math.min(1, 1 / aspectRatio);
    const longest = Math.min(area.clientWidth / widthShare, area.clientHeight / heightShare);
    const side = clamp(longSide, MIN_LONG_SIDE, longest);
    const width = Math.round(side * widthShare);
    const height = Math.round(side * heightShare);
    return {
      width,
      height,
      across: Math.max(1, area.clientWidth - width),
      down: Math.max(1, area.clientHeight - height),
    };
  }

  /** The window's box inside the area. */
  function box() {
    const { width, height, across, down } = measure(layout.longSide);
    return { width, height, left: (across * layout.x) / 100, top: (down * layout.y) / 100 };
  }

  function draw(): void {
    const { width, height, left, top } = box();
    const lengths = { width, height, left: area.offsetLeft + left, top: area.offsetTop + top };
    for (const [name, length] of Object.entries(lengths)) {
      docked?.layer.style.setProperty(`--mini-${name}`, `${length}px`);
    }
    grip.style.translate = `${left}px ${top}px`;
  }

  function reportSize(): void {
    const { width, height } = box();
    emitHostEvent(HOST_EVENTS.theatreMiniSize, { width, height });
  }

  function place(longSide: number, left: number, top: number): void {
    const { across, down } = measure(longSide);
    layout = { longSide, x: clamp((left / across) * 100, 0, 100), y: clamp((top / down) * 100, 0, 100) };
    draw();
    emitHostEvent(HOST_EVENTS.theatreMiniPosition, { x: layout.x, y: layout.y });
  }

  function startMove() {
    const { left, top } = box();
    return (dx: number, dy: number) => place(layout.longSide, left + dx, top + dy);
  }

  /** The corner opposite the grip stays where it is. */
  function startResize() {
    const from = box();
    return (dx: number, dy: number) => {
      const wanted = from.width - (dx + dy * aspectRatio) / 2;
      const { width, height } = measure(wanted / Math.min(1, aspectRatio));
      place(Math.max(width, height), from.left + from.width - width, from.top + from.height - height);
      reportSize();
    };
  }

  function refit(): void {
    draw();
    reportSize();
  }

  playHostModule(HOST_NAVIGATION_MODULE, {
    setSavedMiniLayout(width: number, height: number, x: number, y: number) {
      // An open window is more recent than what the app saved a second ago.
      if (!docked) layout = { longSide: Math.max(width, height), x: clamp(x, 0, 100), y: clamp(y, 0, 100) };
    },
  });

  return {
    /** Gives the window the stream's shape. Its longer side and its corner stay. */
    setAspectRatio(ratio: number): void {
      aspectRatio = ratio;
      if (docked) refit();
    },
    open(layer: HTMLElement): void {
      docked = { layer, listeners: new AbortController() };
      const { signal } = docked.listeners;
      layer.classList.add('shell-mini');
      container.append(area);
      followDrags(layer, signal, startMove);
      followDrags(grip, signal, startResize);
      // The keyboard shrinks the area, too.
      const observer = new ResizeObserver(refit);
      observer.observe(area);
      signal.addEventListener('abort', () => observer.disconnect());
      refit();
    },
    close(): void {
      docked?.listeners.abort();
      docked?.layer.classList.remove('shell-mini');
      docked = null;
      area.remove();
    },
  };
}
