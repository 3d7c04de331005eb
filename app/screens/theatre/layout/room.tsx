import { createContext, type ReactNode, useCallback, useContext, useLayoutEffect, useState } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStore, useStore } from 'zustand';
import { isInCarousel, useMaybeHighlightSelector } from '#app/community/highlights';
import { useTextScale } from '#app/components';
import { useTheatreStageSize } from './geometry';
import { leastChatHeight, NOTHING_TAKEN, planRoom, type RoomPlan, type TakenRoom } from './room-plan';

const createRoom = () => createStore<TakenRoom>(() => NOTHING_TAKEN);

const Context = createContext(createRoom());

export function TheatreRoomProvider({ children }: { children?: ReactNode }) {
  const [room] = useState(createRoom);
  return <Context value={room}>{children}</Context>;
}

/** Tells the theatre how much of its height a part takes: zero while it is hidden, and once the caller unmounts. */
export function useTakenRoom(part: keyof TakenRoom, height = 0): void {
  const room = useContext(Context);
  useLayoutEffect(() => room.setState({ [part]: Math.round(height) }), [room, part, height]);
  useLayoutEffect(() => () => room.setState({ [part]: 0 }), [room, part]);
}

/**
 * Counts the height of the view that gets this `onLayout` as taken by `part`, until the caller unmounts. The caller doesn't
 * render again.
 */
export function useMeasuredRoom(part: keyof TakenRoom): (event: LayoutChangeEvent) => void {
  const room = useContext(Context);
  useLayoutEffect(() => () => room.setState({ [part]: 0 }), [room, part]);
  return useCallback(
    ({ nativeEvent }) => room.setState({ [part]: Math.round(nativeEvent.layout.height) }),
    [room, part],
  );
}

/** Measures its children, and counts their height as taken by `part`. */
export const TakesRoom = ({ part, children }: { part: keyof TakenRoom; children?: ReactNode }) => (
  <View onLayout={useMeasuredRoom(part)}>{children}</View>
);

/**
 * What the theatre's one plan says about `part`. It only limits an upright stage; the caller renders again when its part
 * of the plan changes.
 */
export function useRoomFor<Part extends keyof RoomPlan>(part: Part): RoomPlan[Part] {
  const { width, height } = useTheatreStageSize();
  const { top, bottom } = useSafeAreaInsets();
  const textScale = useTextScale();
  const isUpright = height > width;
  return useStore(
    useContext(Context),
    (taken) => planRoom(isUpright ? height - top - bottom : Number.POSITIVE_INFINITY, taken, textScale)[part],
  );
}

/**
 * Where the leaderboard shows under an upright video. It shares its strip above chat with the highlights: while there is
 * one, a button of the channel's card opens the leaderboard.
 */
export function useLeaderboardPlace(): 'strip' | 'card' {
  const hasHighlight = useMaybeHighlightSelector(({ highlights }) => highlights.some(isInCarousel));
  const hasStrip = useRoomFor('highlight') !== 'none';
  return hasStrip && !hasHighlight ? 'strip' : 'card';
}

/** Whether a callout is on screen. One that waits for its turn isn't. */
export const useIsCalloutShown = (): boolean => useStore(useContext(Context), ({ callout }) => callout > 0);

/** The height of the callout that lies above the composer. On a stage in landscape, it lies over the video. */
export function useCalloutAboveComposer(): number {
  const { width, height } = useTheatreStageSize();
  const callout = useStore(useContext(Context), (taken) => taken.callout);
  return height > width ? callout : 0;
}

/** Changes whenever something in the theatre takes more or less room. A `remeasureToken` for what points at a part of it. */
export const useRoomChanges = (): string =>
  useStore(useContext(Context), (taken) => Object.values(taken).join(' '));

/** The transcript's height when everything else takes as much as it may. */
export function useLeastChatHeight(): number {
  const { height } = useTheatreStageSize();
  return leastChatHeight(height, useTextScale());
}
