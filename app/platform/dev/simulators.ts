import type { ComponentType } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { DEBUG_TOOLS_ENABLED } from '../build';
import { usePlatformOrNull } from '../context';
import type { PlatformFlags } from '../contracts';
import { useViewerIsStaff } from '../viewer';

export const PEMMARO_WATERMARK_FLAG = 'pemmaro-watermark';

/** Developer tools are open in debug builds, and otherwise by a flag that defaults to the staff role. */
export const canReachDevTools = (flags: PlatformFlags | undefined, viewerIsStaff: boolean): boolean =>
  DEBUG_TOOLS_ENABLED || (flags?.getBoolean(PEMMARO_WATERMARK_FLAG, viewerIsStaff) ?? viewerIsStaff);

/** Headless components that inject made-up events into a theatre session. */
export type DevSimulators = ComponentType<{ channelID: string; channelLogin: string }>;

const slot = createStore<{ Simulators: DevSimulators | null }>(() => ({ Simulators: null }));

/** Fills the slot that each theatre session mounts. The theatre can't import the tools, which lie above it. */
export const setDevSimulators = (Simulators: DevSimulators | null): void => slot.setState({ Simulators });

/** The simulators, if the slot is filled and the viewer can reach the developer tools. */
export function useDevSimulators(): DevSimulators | null {
  const { Simulators } = useStore(slot);
  const flags = usePlatformOrNull()?.flags;
  const isStaff = useViewerIsStaff();
  return Simulators && canReachDevTools(flags, isStaff) ? Simulators : null;
}
