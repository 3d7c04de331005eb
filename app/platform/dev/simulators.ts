import type { ComponentType } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useCanReachDevTools } from '../flag-hooks';

/** Headless components that inject made-up events into a theatre session. */
export type DevSimulators = ComponentType<{ channelID: string; channelLogin: string }>;

const slot = createStore<{ Simulators: DevSimulators | null }>(() => ({ Simulators: null }));

/** Fills the slot that each theatre session mounts. The theatre can't import the tools, which lie above it. */
export const setDevSimulators = (Simulators: DevSimulators | null): void => slot.setState({ Simulators });

/** The simulators, if the slot is filled and the viewer can reach the developer tools. */
export function useDevSimulators(): DevSimulators | null {
  const { Simulators } = useStore(slot);
  return useCanReachDevTools() ? Simulators : null;
}
