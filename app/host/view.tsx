import { type ComponentType, type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

/** The imperative handle of a host view. */
export interface HostViewDispatch {
  dispatch(command: string, args: readonly unknown[]): void;
}

export type HostViewImplementation = ComponentType<
  ViewProps & { ref?: Ref<HostViewDispatch>; children?: ReactNode } & Record<string, unknown>
>;

type HostViewFinder = (name: string) => HostViewImplementation | null;

/** The host views by name. Null marks a view that was looked for and is absent. */
const implementations = new Map<string, HostViewImplementation | null>();
let findView: HostViewFinder | undefined;

/** Supplies a view by hand: the browser's stand-ins, and views that a library provides on the phone. */
export function registerHostView(name: string, implementation: HostViewImplementation): void {
  implementations.set(name, implementation);
}

/** Sets where unregistered views come from. The finder is asked once per name, on the view's first use. */
export function installHostViewFinder(finder: HostViewFinder): void {
  findView = finder;
}

function implementationOf(name: string): HostViewImplementation | null {
  if (findView && !implementations.has(name)) implementations.set(name, findView(name));
  return implementations.get(name) ?? null;
}

export const hasHostView = (name: string): boolean => implementationOf(name) !== null;

// biome-ignore lint/suspicious/noExplicitAny: a command takes whatever its view says
type Commands = Record<string, (...args: any[]) => void>;

/**
 * Declares a host view: its props, and its commands as methods of the ref. Commands use our own dispatch,
 * because react-native-web drops them. Without an implementation it renders a plain view.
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
    const Implementation = implementationOf(name);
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
