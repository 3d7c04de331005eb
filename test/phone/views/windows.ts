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
  /** What the app asks for. */
  isWanted: boolean;
}

/** The navigator's modal screens are windows, too, which always slide or fade. */
const isWindow = ({ name }: NativeView) => name === MODAL || name === 'RNSModalScreen';

const read = (view: NativeView): Window => ({
  view,
  name: String(idOfWindow(view)),
  isAnimated: view.props.animationType !== 'none',
  isWanted: view.props.visible !== false,
});

const windowAround = ({ parent }: NativeView) => parent?.closest(isWindow);

/**
 * Opens and closes windows as iOS does. It closes a window by closing what has opened from there, if anything has: the window
 * then stays over the app for good. It opens nothing where another window is, or is still on its way out.
 */
export function createWindows({ platform, loop, faults }: Device, screen: Screen) {
  /** An outer window before those in it. */
  let windows: Window[] = [];
  const leaving = new Set<Window>();
  /** The open screens of the system or the host, by the windows that they have opened from. */
  const screens = new Map<NativeView | undefined, string>();

  function open({ view }: Window): void {
    const others = [...windows, ...leaving].filter((other) => other.view !== view && !other.view.isRefused);
    const from = windowAround(view);
    view.isRefused = screens.has(from) || others.some((other) => windowAround(other.view) === from);
    if (!view.isRefused) screen.dispatch(view, 'topShow');
  }

  function close(window: Window): void {
    if (window.view.isRefused) return;
    const inner = [...leaving].find(({ view }) => isWithin(view, window.view));
    const above = screens.get(window.view) ?? inner?.name;
    if (above) faults.add('window that stays', `${window.name}: iOS closes ${above} in its place`);
    if (!window.isAnimated) return;
    leaving.add(window);
    loop.after(LEAVES_MS, () => leaving.delete(window));
  }

  function update(): void {
    const before = new Map(windows.map((window) => [window.view, window]));
    for (const window of [...windows].reverse()) if (!window.view.node) close(window);
    windows = [...screen.root.subtree()].filter(isWindow).map(read);
    for (const window of windows)
      if (window.isWanted && !before.get(window.view)?.isWanted && window.view.name === MODAL) open(window);
  }
  // React Native changes the views at the end of the task in which React has.
  if (platform === 'ios') screen.onCommit(() => loop.afterTask(update));

  /** Opens a screen of the system or the host over the top window. Returns the function that closes it. */
  return function present(name: string): () => void {
    const from = windows.findLast(({ view }) => !view.isRefused)?.view;
    screens.set(from, name);
    return () => void screens.delete(from);
  };
}
