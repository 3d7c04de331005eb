import { createContext, type ReactNode, useContext, useState } from 'react';
import { createListeners } from '#app/platform';

export interface Point {
  x: number;
  y: number;
}

/** Where the coordinates of a surface begin in the window, and when that changes. */
export interface MeasurementRoot {
  origin(): Point;
  subscribe(listener: () => void): () => void;
}

const WINDOW_ORIGIN: Point = { x: 0, y: 0 };

export const WINDOW_ROOT: MeasurementRoot = { origin: () => WINDOW_ORIGIN, subscribe: () => () => {} };

const MeasurementRootContext = createContext(WINDOW_ROOT);

export function MeasurementRootProvider({ root, children }: { root: MeasurementRoot; children?: ReactNode }) {
  return <MeasurementRootContext value={root}>{children}</MeasurementRootContext>;
}

export const useMeasurementRoot = (): MeasurementRoot => useContext(MeasurementRootContext);

function createMovableRoot() {
  let origin = WINDOW_ORIGIN;
  const listeners = createListeners();
  const root: MeasurementRoot = {
    origin: () => origin,
    subscribe(listener) {
      const subscription = listeners.add(listener);
      return () => subscription.remove();
    },
  };
  const move = (point: Point) => {
    if (point.x === origin.x && point.y === origin.y) return;
    origin = point;
    listeners.notify();
  };
  return [root, move] as const;
}

/** A measurement root for a surface that moves, and the callback that reports its new origin. */
export function useMovableMeasurementRoot(): readonly [MeasurementRoot, (point: Point) => void] {
  return useState(createMovableRoot)[0];
}
