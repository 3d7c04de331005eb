import type { Root } from 'react-dom/client';
import { AppRegistry, type RootTag } from 'react-native';
import { getDevice } from './device';

export type SurfaceProps = Record<string, unknown>;

/** Starts a registered surface in an element, with the host's launch inputs. Returns what unmounts it. */
export function startSurface(name: string, props: SurfaceProps, rootTag: HTMLElement): () => void {
  const initialProps = {
    userAgent: navigator.userAgent,
    colorScheme: getDevice().colorScheme,
    isRecapsCurationEnabled: true,
    ...props,
  };
  // In a browser, `runApplication` returns the React root.
  const root = AppRegistry.runApplication(name, {
    initialProps,
    rootTag: rootTag as unknown as RootTag,
  }) as unknown as Root;
  return () => root.unmount();
}
