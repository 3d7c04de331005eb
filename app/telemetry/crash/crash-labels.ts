import { type RefCallback, useMemo } from 'react';
import { findNodeHandle, type HostInstance, Platform } from 'react-native';
import { setCrashUiState } from './ui-state';

/** Which labelled views are on the screen, by the tags that a crash of the host names. */
const labels = new Map<number, string>();

export const currentWrapperTagMap = (): string =>
  [...labels]
    .sort(([a], [b]) => a - b)
    .map(([tag, label]) => `${tag}=${label}`)
    .join(',');

const publish = () => setCrashUiState({ mountedWrappers: currentWrapperTagMap() });

/** Labels the view with this native tag. A label consists of letters, digits, underscores and dots. */
export function registerWrapperTag(tag: number, label: string): void {
  if (labels.get(tag) === label) return;
  labels.set(tag, label);
  publish();
}

export function unregisterWrapperTag(tag: number): void {
  if (labels.delete(tag)) publish();
}

export const resetWrapperTagRegistry = (): void => labels.clear();

/** A view's native tag. Null on the web, where views have none. */
export const nativeTagOf = (view: HostInstance): number | null =>
  Platform.OS === 'web' ? null : (findNodeHandle(view) ?? null);

/** A ref that labels its view in crash reports: with letters, digits, underscores and dots only. */
export function useCrashLabeledRef(label: string, tagOf = nativeTagOf): { ref: RefCallback<HostInstance> } {
  return useMemo(() => {
    let registered: number | null = null;
    const forget = () => {
      if (registered !== null) unregisterWrapperTag(registered);
      registered = null;
    };
    return {
      ref(view) {
        const tag = view && tagOf(view);
        if (view && (tag === null || tag === registered)) return;
        forget();
        registered = tag;
        if (tag !== null) registerWrapperTag(tag, label);
      },
    };
  }, [label, tagOf]);
}
