/*
 * Shares one `useActiveMods` result with a whole subtree, so that its consumers see the same list
 * and the same edits. Outside a provider they get the empty defaults.
 */
import type { ReactNode } from 'react';
import { noop } from '#app/platform';
import { createNamedContext } from '#web/platform';
import { type ActiveMods, type ActiveModsOptions, useActiveMods } from './use-active-mods';

export const { Context: ActiveModsContext } = createNamedContext<ActiveMods>('ActiveModsContext', {
  mods: [],
  activeMods: [],
  inactiveMods: [],
  loading: false,
  hasFailed: false,
  hasNextPage: false,
  // This promise never settles, so code that awaits it without a provider doesn't go on.
  loadMore: () => new Promise(noop),
  removeMod: noop,
  addMod: noop,
});

export function ActiveModsProvider({ children, ...options }: ActiveModsOptions & { children: ReactNode }) {
  return <ActiveModsContext value={useActiveMods(options)}>{children}</ActiveModsContext>;
}
