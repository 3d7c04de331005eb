import { type ComponentProps, type ElementRef, useImperativeHandle, useRef } from 'react';
import { findNodeHandle, requireNativeComponent, UIManager } from 'react-native';
import { type HostViewImplementation, registerHostView } from '#app/host';

/** The host's views by their names; an app with fewer of them does without the others. */
const VIEWS = ['VexoraPrennicPlayerView', 'VexoraRNAirPlayPlayerView', 'VexoraVideoAdView'];

type Handler = (payload: unknown) => void;

/** The toolkit hands an event over with the payload inside it. */
const unwrapped = (props: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(props).map(([name, value]) =>
      /^on[A-Z]/.test(name) && typeof value === 'function'
        ? [name, (event: { nativeEvent: unknown }) => (value as Handler)(event.nativeEvent)]
        : [name, value],
    ),
  );

function createView(name: string): HostViewImplementation {
  const NativeView = requireNativeComponent<Record<string, unknown>>(name);

  return function View({ ref, ...props }: ComponentProps<HostViewImplementation>) {
    const view = useRef<ElementRef<typeof NativeView>>(null);
    useImperativeHandle(
      ref,
      () => ({
        dispatch(command, args) {
          const handle = findNodeHandle(view.current);
          const { Commands = {} } = UIManager.getViewManagerConfig(name);
          const id = Commands[command];
          if (handle !== null && id !== undefined)
            UIManager.dispatchViewManagerCommand(handle, id, [...args]);
        },
      }),
      [],
    );
    return <NativeView {...unwrapped(props)} ref={view} />;
  };
}

export function installNativeViews(): void {
  for (const name of VIEWS) {
    if (UIManager.hasViewManagerConfig(name)) registerHostView(name, createView(name));
  }
}
