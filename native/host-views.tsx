import { type ComponentProps, type ComponentRef, useImperativeHandle, useRef } from 'react';
import { findNodeHandle, requireNativeComponent, UIManager } from 'react-native';
import type { HostViewImplementation } from '#app/host';

type Handler = (payload: unknown) => void;

/** The view's own events. Those that every view has keep React Native's shape. */
const OWN_EVENT = /^on(?!Layout$|Accessibility|Touch|Pointer|\w*Responder)[A-Z]/;

/** Hands each handler of the view's own events the payload, not the event around it. */
const withPayloadHandlers = (props: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(props).map(([name, value]) =>
      typeof value === 'function' && OWN_EVENT.test(name)
        ? [name, (event: { nativeEvent: unknown }) => (value as Handler)(event.nativeEvent)]
        : [name, value],
    ),
  );

/** The host's view of this name. Null when it has no configuration: React Native would throw on rendering it. */
export function findNativeView(name: string): HostViewImplementation | null {
  const config = UIManager.getViewManagerConfig(name) as { Commands?: Record<string, unknown> } | null;
  if (!config) return null;
  const NativeView = requireNativeComponent<Record<string, unknown>>(name);

  return function View({ ref, ...props }: ComponentProps<HostViewImplementation>) {
    const view = useRef<ComponentRef<typeof NativeView>>(null);
    useImperativeHandle(
      ref,
      () => ({
        dispatch(command, args) {
          const handle = findNodeHandle(view.current);
          // By its name: a view made for the New Architecture ignores the number that the configuration gives it.
          if (typeof handle === 'number' && config.Commands?.[command] !== undefined)
            UIManager.dispatchViewManagerCommand(handle, command as never, [...args]);
        },
      }),
      [],
    );
    return <NativeView {...withPayloadHandlers(props)} ref={view} />;
  };
}
