import { backButton, createListeners, type Subscription } from '#app/platform';
import { element } from '../../element';
import { linkHistory } from './history';
import type { Screen } from './screens';

/** Fills a layer with a screen, and returns what empties it. */
type MountScreen = (screen: Screen, layer: HTMLElement) => () => void;

interface Entry {
  screen: Screen;
  layer: HTMLElement;
  unmount(): void;
  back: Subscription;
  /** What had the focus before the screen opened. */
  opener: Element | null;
}

/** A screen that has left the stack and stays mounted. */
export interface LiftedScreen {
  screen: Screen;
  layer: HTMLElement;
  /** Puts the screen back, on top. */
  restore(): void;
  close(): void;
}

/** The screens above the tabs, each in a layer of its own. Only the top one is shown. */
export function createStack(container: HTMLElement, mount: MountScreen) {
  let entries: Entry[] = [];
  const changes = createListeners();
  const screens = () => entries.map(({ screen }) => screen);
  const saveInHistory = linkHistory((depth) => show(screens().slice(0, depth)));

  const handleBack = (screen: Screen) =>
    backButton().subscribe(() => {
      show(screens().filter((other) => other !== screen));
      return true;
    });

  function open(screen: Screen): Entry {
    const layer = element('div', { className: 'shell-layer' });
    layer.dataset.surface = screen.name;
    container.append(layer);
    // Subscribed before the screen mounts: its own handlers are asked first, those of covered screens never.
    const back = handleBack(screen);
    return { screen, layer, back, opener: document.activeElement, unmount: mount(screen, layer) };
  }

  function close({ layer, back, unmount }: Entry): void {
    back.remove();
    layer.remove();
    // The call may come from the surface's own effect, where React can't unmount it.
    queueMicrotask(unmount);
  }

  /** Makes these the stack. A screen that is in it already stays mounted. */
  function show(next: readonly Screen[]): void {
    const closed = entries.filter(({ screen }) => !next.includes(screen));
    closed.forEach(close);
    entries = next.map((screen) => entries.find((entry) => entry.screen === screen) ?? open(screen));
    for (const entry of entries) entry.layer.inert = entry !== entries.at(-1);
    saveInHistory(next);
    changes.notify();
    const opener = closed[0]?.opener;
    if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
  }

  const without = (name: string) => screens().filter((screen) => screen.name !== name);

  const find = (name: string) => entries.find(({ screen }) => screen.name === name);

  function lift(name: string): LiftedScreen | undefined {
    const entry = find(name);
    if (!entry) return undefined;
    const { screen, layer } = entry;
    entry.back.remove();
    layer.inert = false;
    entries = entries.filter((other) => other !== entry);
    show(screens());
    return {
      screen,
      layer,
      restore() {
        entries = [...entries, { ...entry, back: handleBack(screen) }];
        show(screens());
      },
      close: () => close(entry),
    };
  }

  return {
    screens,
    lift,
    layerOf: (name: string) => find(name)?.layer,
    show,
    /** Opens a screen on top, in place of any other of that name. */
    present: (screen: Screen) => show([...without(screen.name), screen]),
    /** Opens a screen on top, and keeps others of that name beneath it. */
    push: (screen: Screen) => show([...screens(), screen]),
    remove: (screen: Screen) => show(screens().filter((other) => other !== screen)),
    dismiss: (name: string) => show(without(name)),
    subscribe: changes.add,
  };
}

export type Stack = ReturnType<typeof createStack>;
