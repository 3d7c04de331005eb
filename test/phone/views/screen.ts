import type { Device } from '../runtime/device';
import { layOut } from './layout';
import { NativeView, type Props, ShadowNode } from './tree';

export const ROOT_TAG = 11;

/** What a kind of view does by itself. `send` delivers one of its events, in a later task. */
export interface ViewBehaviour {
  onMount?(view: NativeView, send: Send): void;
  /** Called after every commit that changed the view's props, and after the one that mounted it. */
  onProps?(view: NativeView, send: Send, before: Props): void;
  /** Called before each commit. What it returns is called once the commit is laid out. */
  beforeCommit?(view: NativeView): ((send: Send) => void) | undefined;
  onCommand?(view: NativeView, send: Send, command: string, args: unknown[]): void;
}

export type Send = (event: string, payload?: object) => void;

/** Receives events such as "topLayout". */
export type EventListener = (view: NativeView, event: string, payload: object) => void;

/** Receives the views that a commit adds or gives other props. React's commands to them follow later. */
export type CommitListener = (changed: NativeView[]) => void;

/** The mounted views: takes React's commits, lays them out, and sends the views' events. */
export function createScreen(device: Device, behaviours: ViewBehaviour[]) {
  const root = new NativeView(ROOT_TAG, 'Root', null);
  const listeners = new Set<EventListener>();
  const reportedBoxes = new WeakMap<NativeView, string>();
  const commitListeners = new Set<CommitListener>();
  const adjusting = behaviours.filter(({ beforeCommit }) => beforeCommit);
  let mounted = new Map<number, NativeView>();
  let isLayoutDue = false;

  function dispatch(view: NativeView, event: string, payload: object = {}): void {
    if (!view.node) return;
    for (const listener of listeners) {
      device.loop.run(() => listener(view, event, { target: view.tag, ...payload }));
    }
  }

  const senderOf =
    (view: NativeView): Send =>
    (event, payload) =>
      device.loop.later(() => dispatch(view, event, payload));

  function updateLayout(): void {
    isLayoutDue = false;
    layOut(root, device);
    for (const view of mounted.values()) {
      if (!view.node?.props.onLayout) continue;
      const box = JSON.stringify(view.box);
      if (reportedBoxes.get(view) !== box) senderOf(view)('topLayout', { layout: view.box });
      reportedBoxes.set(view, box);
    }
  }

  function commit(children: ShadowNode[]): void {
    const before = mounted;
    // Without a loop: in the phone's engine, closures from a loop share its variables.
    const adjustments = [...before.values()].flatMap((view) =>
      adjusting.flatMap(({ beforeCommit }) => {
        const adjust = beforeCommit?.(view);
        return adjust ? [() => adjust(senderOf(view))] : [];
      }),
    );
    const changed = new Map<NativeView, Props | undefined>();
    mounted = new Map();
    (function mount(node: ShadowNode, parent?: NativeView) {
      const { view } = node;
      if (view.node?.props !== node.props) changed.set(view, view.node?.props);
      view.node = node;
      view.parent = parent;
      mounted.set(view.tag, view);
      for (const child of node.children) mount(child, view);
    })(new ShadowNode(root, {}, children));
    for (const [tag, view] of before) if (!mounted.has(tag)) view.node = undefined;

    // Within the commit, as on a phone: layout effects measure at once.
    updateLayout();
    for (const adjust of adjustments) adjust();
    for (const [view, props] of changed) {
      for (const behaviour of behaviours) {
        if (!props) behaviour.onMount?.(view, senderOf(view));
        behaviour.onProps?.(view, senderOf(view), props ?? {});
      }
    }
    for (const listener of commitListeners) listener([...changed.keys()]);
  }

  return {
    root,
    commit,
    /** Lays everything out again, once the native side has changed the room for it. */
    resize: updateLayout,
    dispatch,
    viewOf: (tag: number) => mounted.get(tag),
    onCommit: (listener: CommitListener): void => void commitListeners.add(listener),
    onEvent: (listener: EventListener): void => void listeners.add(listener),
    command(view: NativeView, command: string, args: unknown[]): void {
      view.commands.push([command, ...args]);
      for (const behaviour of behaviours) behaviour.onCommand?.(view, senderOf(view), command, args);
    },
    /** Sets props past React, as an animation does. */
    setDirectProps(view: NativeView, props: Props): void {
      Object.assign(view.directProps, props);
      const movesNothing = Object.keys(props).every((name) => name === 'opacity' || name === 'transform');
      if (movesNothing || isLayoutDue) return;
      isLayoutDue = true;
      device.loop.later(updateLayout);
    },
  };
}

export type Screen = ReturnType<typeof createScreen>;
