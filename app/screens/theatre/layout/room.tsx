import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react';
import { type LayoutChangeEvent, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStore, useStore } from 'zustand';
import { isInCarousel, useMaybeHighlightSelector } from '#app/community/highlights';
import { useTextScale } from '#app/components';
import { useTheatreStageSize } from './geometry';
import { leastChatHeight, NOTHING_TAKEN, planRoom, type RoomPlan, type TakenRoom } from './room-plan';

const createRoom = (height?: number) => ({ taken: createStore<TakenRoom>(() => NOTHING_TAKEN), height });

const Context = createContext(createRoom());

const useTakenStore = () => useContext(Context).taken;

interface TheatreRoomProviderProps {
  /** The height that there is, for a chat that fills only a part of its screen. Otherwise the stage's. */
  height?: number;
  children?: ReactNode;
}

export function TheatreRoomProvider({ height, children }: TheatreRoomProviderProps) {
  const [{ taken }] = useState(createRoom);
  return <Context value={useMemo(() => ({ taken, height }), [taken, height])}>{children}</Context>;
}

/** Tells the theatre how much of its height a part takes: zero while it is hidden, and once the caller unmounts. */
export function useTakenRoom(part: keyof TakenRoom, height = 0): void {
  const room = useTakenStore();
  useLayoutEffect(() => room.setState({ [part]: Math.round(height) }), [room, part, height]);
  useLayoutEffect(() => () => room.setState({ [part]: 0 }), [room, part]);
}

/**
 * Counts the height of the view that gets this `onLayout` as taken by `part`, until the caller unmounts. The caller doesn't
 * render again.
 */
export function useMeasuredRoom(part: keyof TakenRoom): (event: LayoutChangeEvent) => void {
  const room = useTakenStore();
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

/** Whether an ad, a banner or an offer lies below the video. */
export const useHasStrip = (): boolean => useStore(useTakenStore(), ({ ads, offer }) => ads + offer > 0);

/** Whether the window is upright. The stage can't tell: on a small phone, the keyboard makes it wider than high. */
function useIsUpright(): boolean {
  const { width, height } = useWindowDimensions();
  return height >= width;
}

/**
 * What the theatre's one plan says about `part`. The caller renders again when its part of the plan changes.
 */
export function useRoomFor<Part extends keyof RoomPlan>(part: Part): RoomPlan[Part] {
  const { taken, height: ownHeight } = useContext(Context);
  const stage = useTheatreStageSize();
  const { top, bottom } = useSafeAreaInsets();
  const height = ownHeight ?? stage.height - top - bottom;
  const isColumn = !useIsUpright() && ownHeight === undefined;
  // The keyboard has made the stage smaller. While it and a tray change places, only the higher one counts.
  const keyboardHeight = useWindowDimensions().height - stage.height;
  const textScale = useTextScale();
  return useStore(taken, (state) => {
    const tray = Math.max(0, state.tray - keyboardHeight);
    return planRoom(height, { ...state, tray }, textScale, isColumn)[part];
  });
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
export const useIsCalloutShown = (): boolean => useStore(useTakenStore(), ({ callout }) => callout > 0);

/** Whether a callout or the thanks for a gift is on screen. Each has its close button at the end side, above the composer. */
export const useIsCardAboveComposer = (): boolean =>
  useStore(useTakenStore(), ({ callout, giftThanks }) => callout + giftThanks > 0);

/** The height of the composer, with the reply or cheer above its text field. Zero until it has been measured. */
export const useComposerHeight = (): number => useStore(useTakenStore(), ({ composer }) => composer);

/** The height of the callout that lies above the composer. On a stage in landscape, it lies over the video. */
export function useCalloutAboveComposer(): number {
  const callout = useStore(useTakenStore(), (taken) => taken.callout);
  return useIsUpright() ? callout : 0;
}

/** Changes whenever something in the theatre takes more or less room. A `remeasureToken` for what points at a part of it. */
export const useRoomChanges = (): string =>
  useStore(useTakenStore(), (taken) => Object.values(taken).join(' '));

/** The transcript's height when everything else takes as much as it may. */
export function useLeastChatHeight(): number {
  const { height } = useTheatreStageSize();
  return leastChatHeight(height, useTextScale());
}
