import { useEffect, useState } from 'react';
import { clock, type TimerHandle, useLatestRef } from '#app/platform';

export interface SimulatorProps {
  channelID?: string;
  channelLogin?: string;
}

export interface Simulation {
  channelID: string;
  /** Runs a step after a delay; without a delay, before it returns. */
  schedule(delayMs: number, step: () => void): void;
}

export type RegisterSimulator = (
  token: object,
  handler: (name: string) => boolean,
  channelID: string,
) => () => void;

/**
 * Keeps a simulator registered while it has a channel, and cancels its pending steps when the channel changes or the
 * simulator unmounts. `register` must be stable; `play` may change on every render. The result is stable.
 */
export function useSimulator(
  register: RegisterSimulator,
  channelID: string | undefined,
  play: (name: string, simulation: Simulation) => boolean,
) {
  const latest = useLatestRef({ channelID, play });
  const [simulator] = useState(() => {
    const timers = new Set<TimerHandle>();
    function schedule(delayMs: number, step: () => void): void {
      if (delayMs <= 0) {
        step();
        return;
      }
      const timer = clock().setTimeout(() => {
        timers.delete(timer);
        step();
      }, delayMs);
      timers.add(timer);
    }
    return {
      request(name: string): boolean {
        const { channelID, play } = latest.current;
        return channelID ? play(name, { channelID, schedule }) : false;
      },
      cancelPending(): void {
        for (const timer of timers) clock().clearTimeout(timer);
        timers.clear();
      },
    };
  });

  useEffect(() => {
    if (!channelID) return;
    const unregister = register(simulator, simulator.request, channelID);
    return () => {
      unregister();
      simulator.cancelPending();
    };
  }, [register, simulator, channelID]);
  return simulator;
}
