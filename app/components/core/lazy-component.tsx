import { type ComponentType, useLayoutEffect, useState } from 'react';

/**
 * A screen whose code is loaded when it is first shown. React's own `lazy` would hold the app's first picture back for
 * 300 ms, and keep a failure for good; this one tries again when it is drawn anew.
 */
export function lazyComponent<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | null = null;

  return function LazyComponent(props: Props) {
    const [state, setState] = useState<{ Screen: ComponentType<Props> | null; error?: unknown }>({
      Screen: loaded,
    });
    useLayoutEffect(() => {
      if (loaded) return;
      let isMounted = true;
      load().then(
        (Screen) => {
          loaded = Screen;
          if (isMounted) setState({ Screen });
        },
        (error) => {
          if (isMounted) setState({ Screen: null, error });
        },
      );
      return () => {
        isMounted = false;
      };
    }, []);
    if (state.error) throw state.error;
    return state.Screen && <state.Screen {...props} />;
  };
}
