import { type ComponentType, type ReactNode, useLayoutEffect, useState } from 'react';

export interface LazyComponent<Props> {
  (props: Props): ReactNode;
  /** Loads the code ahead, so that the first mount renders at once. Never rejects: a mount tries again. */
  preload(): Promise<void>;
}

/**
 * A component whose code loads when it first mounts; it renders nothing until then, and throws a failed load to the
 * nearest error boundary. `React.lazy` would delay the reveal by 300 ms and remember a failure for good; this one
 * tries again on the next mount.
 */
export function lazyComponent<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): LazyComponent<Props> {
  let loaded: ComponentType<Props> | null = null;

  async function loadOnce(): Promise<ComponentType<Props>> {
    loaded ??= await load();
    return loaded;
  }

  function Lazy(props: Props) {
    const [{ Loaded, error }, setState] = useState<{ Loaded: ComponentType<Props> | null; error?: unknown }>({
      Loaded: loaded,
    });
    useLayoutEffect(() => {
      if (Loaded) return;
      let isMounted = true;
      loadOnce().then(
        (Loaded) => isMounted && setState({ Loaded }),
        (error) => isMounted && setState({ Loaded: null, error }),
      );
      return () => {
        isMounted = false;
      };
    }, [Loaded]);
    if (error) throw error;
    return Loaded && <Loaded {...props} />;
  }

  Lazy.preload = async () => void (await loadOnce().catch(() => null));
  return Lazy;
}
