import type { Device, NativeModule } from '../runtime/device';
import { commandNameOf } from './host-views';
import type { Screen } from './screen';
import { NativeView, type Props, ShadowNode } from './tree';

const PRIORITIES = { default: 0, discrete: 1, continuous: 2, idle: 3 };
const DISCRETE_EVENTS = new Set(['topTouchStart', 'topTouchEnd', 'topChange']);

type Measured = (...numbers: number[]) => void;

/** Merges changes into a view's props. React sends only the props that changed, and null for those it removed. */
function applyProps(view: NativeView, props: Props, changes: Props | null): Props {
  const next = { ...props, ...changes };
  for (const [name, value] of Object.entries(changes ?? {})) {
    if (value === null || value === undefined) delete next[name];
    delete view.directProps[name];
  }
  return next;
}

/** The native half of React Native's renderer: `nativeFabricUIManager`, and the module behind refs. */
export function createFabric({ engine, loop }: Device, screen: Screen) {
  let priority = PRIORITIES.default;

  const measuring = {
    measure({ view }: ShadowNode, done: Measured) {
      const { x, y, width, height } = view.boxInWindow;
      done(view.box.x, view.box.y, width, height, x, y);
    },
    measureInWindow({ view }: ShadowNode, done: Measured) {
      const { x, y, width, height } = view.boxInWindow;
      done(x, y, width, height);
    },
    measureLayout({ view }: ShadowNode, ancestor: ShadowNode, _fail: unknown, done: Measured) {
      const { x, y, width, height } = view.boxInWindow;
      const origin = ancestor.view.boxInWindow;
      done(x - origin.x, y - origin.y, width, height);
    },
    getBoundingClientRect({ view }: ShadowNode) {
      const { x, y, width, height } = view.boxInWindow;
      return [x, y, width, height];
    },
    setNativeProps: ({ view }: ShadowNode, props: Props) => screen.setDirectProps(view, props),
  };

  const uiManager = {
    ...measuring,
    createNode(tag: number, name: string, _rootTag: number, props: Props | null, instance: unknown) {
      const view = new NativeView(tag, name, instance);
      return new ShadowNode(view, applyProps(view, {}, props));
    },
    cloneNodeWithNewChildren: ({ view, props }: ShadowNode) => new ShadowNode(view, props),
    cloneNodeWithNewProps: ({ view, props, children }: ShadowNode, changes: Props) =>
      new ShadowNode(view, applyProps(view, props, changes), [...children]),
    cloneNodeWithNewChildrenAndProps: ({ view, props }: ShadowNode, changes: Props) =>
      new ShadowNode(view, applyProps(view, props, changes)),
    appendChild: (parent: ShadowNode, child: ShadowNode) => parent.children.push(child),
    createChildSet: (): ShadowNode[] => [],
    appendChildToSet: (set: ShadowNode[], child: ShadowNode) => set.push(child),
    completeRoot: (_rootTag: number, children: ShadowNode[]) => screen.commit(children),

    registerEventHandler(handle: (instance: unknown, event: string, payload: object) => void) {
      screen.onEvent((view, event, payload) => {
        // The gesture library addresses these to the UI runtime only.
        if (event.includes('Reanimated')) return;
        priority = DISCRETE_EVENTS.has(event) ? PRIORITIES.discrete : PRIORITIES.default;
        try {
          handle(view.instance, event, engine.adopt(payload));
        } finally {
          priority = PRIORITIES.default;
        }
      });
    },
    unstable_DefaultEventPriority: PRIORITIES.default,
    unstable_DiscreteEventPriority: PRIORITIES.discrete,
    unstable_ContinuousEventPriority: PRIORITIES.continuous,
    unstable_IdleEventPriority: PRIORITIES.idle,
    unstable_getCurrentEventPriority: () => priority,

    findShadowNodeByTag_DEPRECATED: (tag: number) => screen.viewOf(tag)?.node ?? null,
    dispatchCommand: ({ view }: ShadowNode, command: string, args: unknown[]) =>
      screen.command(view, commandNameOf(view.name, command), args),
    configureNextLayoutAnimation: (_config: unknown, done: () => void) => loop.later(done),
    setIsJSResponder() {},
    sendAccessibilityEvent() {},
  };

  // The document itself is passed as its root tag, which has no `view`.
  type DomNode = Partial<Pick<ShadowNode, 'view'>>;
  const dom: NativeModule = {
    ...measuring,
    linkRootNode: () => new ShadowNode(screen.root),
    isConnected: ({ view }: DomNode) => view?.node !== undefined,
    getParentNode: ({ view }: DomNode) => view?.parent?.instance,
    getChildNodes: ({ view }: DomNode) => view?.children.map((child) => child.instance) ?? [],
    getScrollPosition: ({ view }: ShadowNode) => [view.scrollOffset.x, view.scrollOffset.y],
    getTagName: ({ view }: ShadowNode) => `RN:${view.name}`,
  };

  return { uiManager, dom };
}
