import type { Device } from '../runtime/device';
import { idOfWindow, isWithin } from './reading';
import type { Screen } from './screen';
import { MODAL, type NativeView } from './tree';

/** How long iOS takes to slide or fade a window away. */
const LEAVES_MS = 500;

interface Window {
  view: NativeView;
  name: string;
  isAnimated: boolean;
}

const read = (view: NativeView): Window => ({
  view,
  name: String(idOfWindow(view)),
  isAnimated: view.props.animationType !== 'none',
});

const windowAround = ({ parent }: NativeView) => parent?.closest(({ name }) => name === MODAL);

/**
 * Opens and closes windows as iOS does. It closes a window by closing what has opened from there, if anything has: the window
 * then stays over the app for good. It opens nothing where a window is still on its way out.
 */
export function createWindows({ platform, loop, faults }: Device, screen: Screen) {
  /** An outer window before those in it. */
  let windows: Window[] = [];
  const leaving = new Set<Window>();
  /** The open screens of the system or the host, by the windows that they have opened from. */
  const screens = new Map<NativeView, string>();

  function open(name: string, from: NativeView | undefined): void {
    const other = [...leaving].find(({ view }) => windowAround(view) === from);
    if (other) faults.add("window that doesn't open", `${name}, while ${other.name} is on its way out`);
  }

  function close(window: Window): void {
    const inner = [...leaving].find(({ view }) => isWithin(view, window.view));
    const above = screens.get(window.view) ?? inner?.name;
    if (above) faults.add('window that stays', `${window.name}: iOS closes ${above} in its place`);
    if (!window.isAnimated) return;
    leaving.add(window);
    loop.after(LEAVES_MS, () => leaving.delete(window));
  }

  function update(): void {
    const before = windows;
    windows = [...screen.root.subtree()].filter(({ name }) => name === MODAL).map(read);
    for (const window of [...before].reverse()) if (!window.view.node) close(window);
    for (const { view, name } of windows)
      if (!before.some((other) => other.view === view)) open(name, windowAround(view));
  }
  // React Native changes the views at the end of the task in which React has.
  if (platform === 'ios') screen.onCommit(() => loop.afterTask(update));

  /** Opens a screen of the system or the host over the top window. Returns the function that closes it. */
  return function present(name: string): () => void {
    const from = windows.at(-1)?.view;
    open(name, from);
    if (from) screens.set(from, name);
    return () => void (from && screens.delete(from));
  };
}
