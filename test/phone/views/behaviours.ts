import type { Device } from '../runtime/device';
import { idOfWindow, windowsBeside } from './reading';
import type { Send, ViewBehaviour } from './screen';
import { MODAL, type NativeView, type Point } from './tree';

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/** What a scroll view's events say. */
export function scrollEventOf(view: NativeView) {
  const { width, height } = view.children[0]?.box ?? view.box;
  return {
    contentOffset: view.scrollOffset,
    contentSize: { width, height },
    layoutMeasurement: { width: view.box.width, height: view.box.height },
    contentInset: NO_INSETS,
    velocity: { x: 0, y: 0 },
    zoomScale: 1,
    // As on Android: a scroll that no finger makes doesn't cancel a press.
    responderIgnoreScroll: true,
  };
}

function scrollTo(view: NativeView, send: Send, { x = 0, y = 0 }: Partial<Point>): void {
  const content = view.children[0]?.box ?? view.box;
  const clamp = (offset: number, side: 'width' | 'height') =>
    Math.max(0, Math.min(offset, content[side] - view.box[side]));
  view.scrollOffset = { x: clamp(x, 'width'), y: clamp(y, 'height') };
  send('topScroll', scrollEventOf(view));
}

const scrollViews: ViewBehaviour = {
  // As on a phone, a commit that sets or removes `maintainVisibleContentPosition` doesn't hold the place.
  beforeCommit(view) {
    const holdOf = () =>
      view.node?.props.maintainVisibleContentPosition as { minIndexForVisible: number } | undefined;
    const hold = holdOf();
    if (!hold) return undefined;
    const { x, y } = view.scrollOffset;
    const rows = (view.children[0]?.children ?? []).slice(hold.minIndexForVisible);
    const first = rows.find(({ box }) => box.y + box.height > y) ?? rows.at(-1);
    const top = first?.box.y ?? 0;
    return (send) => {
      if (holdOf() && first?.node && first.box.y !== top)
        scrollTo(view, send, { x, y: y + first.box.y - top });
    };
  },
  onProps(view, send, before) {
    const offset = view.props.contentOffset as Point | undefined;
    if (offset && offset !== before.contentOffset) scrollTo(view, send, offset);
  },
  onCommand(view, send, command, [x, y]) {
    const end = Number.POSITIVE_INFINITY;
    if (command === 'scrollTo') scrollTo(view, send, { x: Number(x), y: Number(y) });
    if (command === 'scrollToEnd') scrollTo(view, send, { x: end, y: end });
  },
};

const textInputs: ViewBehaviour = {
  onMount(view, send) {
    if (view.isTextInput && view.props.autoFocus) send('topFocus');
  },
  onCommand(_view, send, command) {
    if (command === 'focus') send('topFocus');
    if (command === 'blur') send('topBlur');
  },
};

export const SAFE_AREA_PROVIDER = 'RNCSafeAreaProvider';

/** The insets of a surface or a window. A surface has none at the keyboard, above which the host keeps it. */
export function insetsEventOf(view: NativeView, { window, insets, keyboardHeight }: Device) {
  const isAboveKeyboard = keyboardHeight > 0 && !view.closest(({ name }) => name === MODAL);
  return {
    insets: isAboveKeyboard ? { ...insets, bottom: 0 } : insets,
    frame: { x: 0, y: 0, ...window },
  };
}

const containers = (device: Device): ViewBehaviour => ({
  onMount(view, send) {
    const { name } = view;
    // The provider renders nothing until it knows the insets.
    if (name === SAFE_AREA_PROVIDER) send('topInsetsChange', insetsEventOf(view, device));
    if (name === 'RNSScreen' || name === 'RNSModalScreen') {
      send('topWillAppear');
      send('topAppear');
    }
    if (name !== MODAL) return;
    // iOS opens a window only from within the top one, and never tries again.
    const [open] = device.platform === 'ios' ? windowsBeside(view) : [];
    if (open)
      device.faults.add(
        'window beside a window',
        `${idOfWindow(view)} can't open beside ${idOfWindow(open)}`,
      );
    else send('topShow');
  },
});

/** What the views of React Native and of the libraries do by themselves. */
export const createViewBehaviours = (device: Device) => [scrollViews, textInputs, containers(device)];
