import { createContext, useContext } from 'react';
import type { FirstViewportTracker } from './first-viewport';

/** What the impression tracking reads of a layout event. */
export interface RowLayoutEvent {
  nativeEvent: { layout: { y: number; height: number } };
}

/** Reports each row of the tab once. Inside a list cell, positions are relative to that cell. */
export interface FollowingImpressionApi {
  registerItem(id: string, event: RowLayoutEvent, threshold: number): void;
  registerRect(id: string, y: number, height: number, threshold: number): void;
  /** Calls the handler once `y` is at most `lookahead` below the viewport. */
  registerProximity(id: string, y: number, lookahead: number): void;
  /** An id that has fired stays fired, unless `forgetFired` is set. */
  unregister(id: string, options?: { forgetFired?: boolean }): void;
  /** Marks an id as fired without running its handler. Returns false if it already was. */
  claimDisplay(id: string): boolean;
  hasDisplayed(id: string): boolean;
  setImpressionHandler(id: string, handler: (() => void) | null): void;
}

const ImpressionContext = createContext<FollowingImpressionApi | null>(null);
export const FollowingImpressionProvider = ImpressionContext.Provider;
export const useFollowingImpressionApi = () => useContext(ImpressionContext);

const FirstViewportContext = createContext<FirstViewportTracker | null>(null);
export const FollowingFirstViewportProvider = FirstViewportContext.Provider;
export const useFollowingFirstViewport = () => useContext(FirstViewportContext);

const RowsVisibleContext = createContext(true);
export const FollowingRowsVisibleProvider = RowsVisibleContext.Provider;
/** False while the tab is mounted but off screen. */
export const useFollowingRowsVisible = () => useContext(RowsVisibleContext);

const WatchStreakVisibleContext = createContext(true);
export const FollowingWatchStreakVisibleProvider = WatchStreakVisibleContext.Provider;
export const useFollowingWatchStreakVisible = () => useContext(WatchStreakVisibleContext);
