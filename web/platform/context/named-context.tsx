import { type ComponentType, type Context, createContext, useContext } from 'react';

export interface NamedContext<Value> {
  Context: Context<Value>;
  /** Wraps a component so that it receives, as props, what `mapToProps` picks from the context's value. */
  withContext<Extra extends object>(
    mapToProps: (value: Value) => Extra,
  ): <Props extends Extra>(Component: ComponentType<Props>) => ComponentType<Omit<Props, keyof Extra>>;
}

/** A component's name for the display name of its wrapper. */
export const displayNameOf = (Component: { displayName?: string; name: string }): string =>
  Component.displayName || Component.name;

/** A context with a display name. A reader without a provider above it sees `defaultValue`. */
export function createNamedContext<Value>(displayName: string, defaultValue: Value): NamedContext<Value> {
  const Context = createContext(defaultValue);
  Context.displayName = displayName;
  return {
    Context,
    withContext:
      <Extra extends object>(mapToProps: (value: Value) => Extra) =>
      <Props extends Extra>(Component: ComponentType<Props>) => {
        function WithContext(props: Omit<Props, keyof Extra>) {
          return <Component {...({ ...props, ...mapToProps(useContext(Context)) } as Props)} />;
        }
        WithContext.displayName = `with${displayName}(${displayNameOf(Component)})`;
        return WithContext;
      },
  };
}
