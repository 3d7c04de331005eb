import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from '#app/host';
import { clamp } from '#app/platform';
import { element } from '../../element';
import { emitHostEvent, playHostModule } from '../registry';
import { followDrags } from './drag';

const ASPECT_RATIO = 16 / 9;
const MIN_WIDTH = 160;

/**
 * The mini player's window, which the viewer can move and resize. The theatre's layer is styled into the window's
 * place, because a video that is moved in the DOM stops.
 */
export function createMiniPlayer(container: HTMLElement) {
  /** The position is in percent of the room that the window leaves free. */
  let layout = { width: 232, x: 100, y: 100 };
  let docked: { layer: HTMLElement; listeners: AbortController } | null = null;
  const grip = element('div', { className: 'shell-grip', title: 'Drag to resize' });
  const area = element('div', { className: 'shell-mini-area' }, grip);

  const allowedWidth = (width: number) =>
    Math.round(clamp(width, MIN_WIDTH, Math.min(area.clientWidth, area.clientHeight * ASPECT_RATIO)));
  const heightOf = (width: number) => Math.round(width / ASPECT_RATIO);
  const roomAround = (width: number) => ({
    across: Math.max(1, area.clientWidth - width),
    down: Math.max(1, area.clientHeight - heightOf(width)),
  });

  /** The window's box inside the area. */
  function box() {
    const width = allowedWidth(layout.width);
    const { across, down } = roomAround(width);
    return { width, height: heightOf(width), left: (across * layout.x) / 100, top: (down * layout.y) / 100 };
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

  function place(width: number, left: number, top: number): void {
    const { across, down } = roomAround(width);
    layout = { width, x: clamp((left / across) * 100, 0, 100), y: clamp((top / down) * 100, 0, 100) };
    draw();
    emitHostEvent(HOST_EVENTS.theatreMiniPosition, { x: layout.x, y: layout.y });
  }

  function startMove() {
    const { width, left, top } = box();
    return (dx: number, dy: number) => place(width, left + dx, top + dy);
  }

  /** The corner opposite the grip stays where it is. */
  function startResize() {
    const from = box();
    return (dx: number, dy: number) => {
      const width = allowedWidth(from.width - (dx + dy * ASPECT_RATIO) / 2);
      place(width, from.left + from.width - width, from.top + from.height - heightOf(width));
      reportSize();
    };
  }

  function refit(): void {
    draw();
    reportSize();
  }

  playHostModule(HOST_NAVIGATION_MODULE, {
    setSavedMiniLayout(width: number, _height: number, x: number, y: number) {
      // An open window is more recent than what the app saved a second ago.
      if (!docked) layout = { width, x: clamp(x, 0, 100), y: clamp(y, 0, 100) };
    },
  });

  return {
    open(layer: HTMLElement): void {
      docked = { layer, listeners: new AbortController() };
      const { signal } = docked.listeners;
      layer.classList.add('shell-mini');
      container.append(area);
      followDrags(layer, signal, startMove);
      followDrags(grip, signal, startResize);
      addEventListener('resize', refit, { signal });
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
