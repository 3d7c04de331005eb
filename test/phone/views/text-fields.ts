import type { Device } from '../runtime/device';
import type { Screen, Send, ViewBehaviour } from './screen';
import { type EditedText, MODAL, type NativeView, type Props } from './tree';

const textOf = ({ text }: Props) => String(text ?? '');

/** What a text field shows, and where its caret or selection is. The caret follows the text with which a field begins. */
export function editedIn(view: NativeView): EditedText {
  const text = textOf(view.props);
  view.edited ??= { text, start: text.length, end: text.length, eventCount: 0 };
  return view.edited;
}

/** Where the caret stands once the script has replaced the text: iOS counts from the end, Android keeps the share before it. */
function caretAfter({ text, start }: EditedText, next: string, platform: Device['platform']): number {
  if (platform === 'ios') return Math.max(0, next.length - (text.length - start));
  return text === '' ? next.length : Math.floor((start * next.length) / text.length);
}

/**
 * Puts a text in the place of what is selected, or of another `range`, as the keyboard and the edit menu do. Returns a function
 * that reports it. Until that is called, the script doesn't know, and the field ignores what the script sets.
 */
export function edit(
  screen: Screen,
  view: NativeView,
  text: string,
  range: Pick<EditedText, 'start' | 'end'> = editedIn(view),
): () => void {
  const edited = editedIn(view);
  const caret = range.start + text.length;
  const all = edited.text.slice(0, range.start) + text + edited.text.slice(range.end);
  const eventCount = edited.eventCount + 1;
  Object.assign(edited, { text: all, start: caret, end: caret, eventCount, composed: undefined });
  const timeStamp = performance.now();
  return () => {
    screen.dispatch(view, 'topChange', { text: all, eventCount, timeStamp });
    screen.dispatch(view, 'topSelectionChange', { selection: { start: caret, end: caret } });
  };
}

/** Puts a word that isn't committed yet in the place of the one before it. Reports it like `edit`. */
export function compose(screen: Screen, view: NativeView, word: string): () => void {
  const edited = editedIn(view);
  const { composed } = edited;
  const range = composed ? { start: composed.start, end: composed.start + composed.text.length } : edited;
  const { start } = range;
  const report = edit(screen, view, word, range);
  edited.composed = { text: word, start };
  return report;
}

/** Commits the composed word. An iPhone reports the text again, since the underline goes. */
export function commit(screen: Screen, view: NativeView, platform: Device['platform']): () => void {
  const edited = editedIn(view);
  if (edited.composed && platform === 'ios') return edit(screen, view, '');
  edited.composed = undefined;
  return () => {};
}

/** Selects a part of a field's text, or moves the caret. */
export function select(screen: Screen, view: NativeView, start: number, end = start): void {
  Object.assign(editedIn(view), { start, end, composed: undefined });
  screen.dispatch(view, 'topSelectionChange', { selection: { start, end } });
}

export const textFields = (device: Device): ViewBehaviour => {
  /** Sets what the script wants, unless the viewer has typed on since the script last heard of it. */
  function set(view: NativeView, send: Send, eventCount: number, text: string | null, start = -1, end = -1) {
    const edited = editedIn(view);
    if (eventCount < edited.eventCount) return;
    const before = { ...edited };
    if (text !== null && text !== edited.text) {
      const caret = caretAfter(edited, text, device.platform);
      Object.assign(edited, { text, start: caret, end: caret, composed: undefined });
    }
    if (start >= 0) {
      const { length } = edited.text;
      Object.assign(edited, { start: Math.min(start, length), end: Math.min(end, length) });
    }
    const { start: newStart, end: newEnd } = edited;
    // iOS keeps to itself what the script has set.
    const hasMoved = newStart !== before.start || newEnd !== before.end;
    if (device.platform === 'android' && hasMoved && view.hasFocus)
      send('topSelectionChange', { selection: { start: newStart, end: newEnd } });
  }

  return {
    onMount(view, send) {
      if (view.isTextInput && view.props.autoFocus) send('topFocus');
    },
    onProps(view, send, before) {
      if (!view.isTextInput || textOf(view.props) === textOf(before)) return;
      set(view, send, Number(view.props.mostRecentEventCount ?? 0), textOf(view.props));
    },
    onCommand(view, send, command, [eventCount, text, start, end]) {
      if (command === 'setTextAndSelection') {
        if (text !== null) view.correction = undefined;
        set(view, send, Number(eventCount), text as string | null, Number(start), Number(end));
      }
      // Android refuses the keyboard to a window without the focus, and isn't asked again.
      const isRefused = !device.hasWindowFocus && !view.closest(({ name }) => name === MODAL);
      if (command === 'focus') send('topFocus', { isRefused });
      if (command !== 'blur') return;
      if (device.platform === 'ios' && view.correction !== undefined) {
        const edited = editedIn(view);
        const { length } = view.correction;
        Object.assign(edited, { text: view.correction, start: length, end: length });
        send('topChange', { text: view.correction, eventCount: ++edited.eventCount });
      }
      send('topBlur');
    },
  };
};
