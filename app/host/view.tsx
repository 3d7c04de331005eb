import { type ComponentType, type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

/** What a native view takes besides its properties. */
export interface HostViewDispatch {
  dispatch(command: string, args: readonly unknown[]): void;
}

export type HostViewImplementation = ComponentType<
  ViewProps & { ref?: Ref<HostViewDispatch>; children?: ReactNode } & Record<string, unknown>
>;

const implementations = new Map<string, HostViewImplementation>();

/** The phone registers its native views here, the browser the elements that play their part. */
export function registerHostView(name: string, implementation: HostViewImplementation): void {
  implementations.set(name, implementation);
}

export const hasHostView = (name: string): boolean => implementations.has(name);

// biome-ignore lint/suspicious/noExplicitAny: a command takes whatever its view says
type Commands = Record<string, (...args: any[]) => void>;

/**
 * Declares a view of the host: its properties, and its commands as methods of the ref. Commands go through our own
 * dispatch, since the toolkit's browser build drops them. Without an implementation it draws a plain box.
 */
export function defineHostView<Props extends object, C extends Commands = Record<never, never>>(
  name: string,
  commandNames: readonly (keyof C & string)[] = [],
) {
  function HostView({ ref, ...props }: Props & ViewProps & { ref?: Ref<C>; children?: ReactNode }) {
    const view = useRef<HostViewDispatch>(null);
    useImperativeHandle(ref, () => {
      const commands: Commands = {};
      for (const command of commandNames) {
        commands[command] = (...args) => view.current?.dispatch(command, args);
      }
      return commands as C;
    }, []);
    const Implementation = implementations.get(name);
    if (!Implementation) {
      const { style, testID, children } = props as ViewProps;
      return (
        <View style={style} testID={testID}>
          {children}
        </View>
      );
    }
    return <Implementation {...(props as ViewProps)} ref={view} />;
  }
  HostView.displayName = name;
  return HostView;
}
