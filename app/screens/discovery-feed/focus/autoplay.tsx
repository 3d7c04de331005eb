/*
 * Decides whether feed cards may start by themselves, and handles the taps that start them when
 * they may not. Three sources can turn autoplay off, namely the viewer's setting, a memory
 * experiment and the sleep timer; the first two arrive through contexts and
 * useFeedAutoplayDisabled joins them all. The experiment provider reads the viewer's context, so
 * it has to sit inside FeedAutoplayProvider. Enrolment and the assigned arm live in module
 * variables and thus outlast a mount. A tap wakes the feed, marks its card and passes the row
 * index to the function in FeedTapToPlayContext.
 */
import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import {
  type AutoplayDisabledController,
  type FeedAutoplayExperimentController,
  feedAutoplayDisabled,
  feedAutoplayExperiment,
} from '#app/host';
import {
  devFlagOverridesController,
  getDevFlagOverride,
  type PlatformFlags,
  useLatestRef,
  useOnReturnFromBackground,
  usePlatformOrNull,
} from '#app/platform';
import { useIsFeedAsleep, wakeFeed } from './sleep';

export const FEED_DISABLE_AUTOPLAY_FLAG = 'android-discovery-feed-autoplay';
export const FEED_AUTOPLAY_MAX_MEMORY_FLAG = 'android-discovery-feed-autoplay-max-memory-gb';

const onPlatform = (flag: string) => (platform: string) =>
  platform === 'ios' ? flag.replace('android', 'ios') : flag;
export const feedDisableAutoplayFlagKey = onPlatform(FEED_DISABLE_AUTOPLAY_FLAG);
export const feedAutoplayMaxMemoryFlagKey = onPlatform(FEED_AUTOPLAY_MAX_MEMORY_FLAG);

const ViewerDisabledContext = createContext(false);
const ExperimentDisabledContext = createContext(false);

/** Whether autoplay is off: by the viewer's choice, because the device has little memory, or after the sleep timer. */
export function useFeedAutoplayDisabled(): boolean {
  const byViewer = useContext(ViewerDisabledContext);
  const byExperiment = useContext(ExperimentDisabledContext);
  // The hook stands first because `||` would skip it after a true value, and hooks must run on
  // every render.
  return useIsFeedAsleep() || byViewer || byExperiment;
}

export function FeedAutoplayProvider({
  disableAutoplay,
  controller = feedAutoplayDisabled,
  children,
}: {
  /** Whether autoplay is off at first; the controller reports later changes. */
  disableAutoplay: boolean;
  controller?: AutoplayDisabledController;
  children?: ReactNode;
}) {
  const [isDisabled, setDisabled] = useState(disableAutoplay);
  useEffect(() => {
    const changes = controller.subscribe(setDisabled);
    return () => changes.remove();
  }, [controller]);
  // A change made outside the app may not have been reported.
  useOnReturnFromBackground(() => setDisabled(controller.getDisableAutoplay()));
  return <ViewerDisabledContext.Provider value={isDisabled}>{children}</ViewerDisabledContext.Provider>;
}

type SessionArm = 'treatment' | 'control' | 'overCutoff';

// Both are decided once for the whole run, whichever screen comes first.
let isEnrolled: boolean | undefined;
let sessionArm: SessionArm | undefined;

export function __resetFeedAutoplayEnrollment(): void {
  isEnrolled = undefined;
}
export function __resetFeedAutoplaySessionArm(): void {
  sessionArm = undefined;
}

const sourceOf = (flags: PlatformFlags | undefined) => {
  const { source = 'none', startupPending = false } = flags?.getActiveConfigInfo?.() ?? {};
  return { isPending: startupPending === true, isKnown: source !== 'none' };
};

const isFlagOn = (flags?: PlatformFlags) => flags?.getBoolean(FEED_DISABLE_AUTOPLAY_FLAG, false) === true;
/**
 * The cutoff itself is still allowed: 4 GB with a cutoff of 4 is not over it. A missing cutoff
 * reads as 0, which puts every device with known memory over it.
 */
const isOverCutoff = (memoryGb: number, flags?: PlatformFlags) =>
  memoryGb > (flags?.getNumeric(FEED_AUTOPLAY_MAX_MEMORY_FLAG, 0) ?? 0);

/**
 * Records the arm once the config is known, and never while a developer override is set. 'control'
 * and 'overCutoff' are final, whereas 'treatment' can still fall back to control: a flag that goes
 * on, off and on again gives treatment, control, control.
 */
function commitSessionArm(flags: PlatformFlags | undefined, memoryGb: number): void {
  if (sessionArm === 'control' || sessionArm === 'overCutoff') return;
  if (getDevFlagOverride(FEED_DISABLE_AUTOPLAY_FLAG) !== undefined) return;
  const { isPending, isKnown } = sourceOf(flags);
  if (isPending || !isKnown) return;
  // The cutoff counts only for the first assignment, so a device already in treatment isn't moved
  // when the cutoff changes.
  if (!sessionArm && isOverCutoff(memoryGb, flags)) sessionArm = 'overCutoff';
  else if (!isFlagOn(flags)) sessionArm = 'control';
  else sessionArm ??= 'treatment';
}

/**
 * Works out the state without storing it, since it runs during render. An override beats a
 * recorded arm, and a recorded arm beats the flags. With nothing pending and no known source the
 * answer is control, but commitSessionArm records nothing then, so a later config can still bring
 * treatment.
 */
function experimentState(
  flags: PlatformFlags | undefined,
  memoryGb: number,
): 'treatment' | 'control' | 'deciding' {
  const override = getDevFlagOverride(FEED_DISABLE_AUTOPLAY_FLAG);
  if (typeof override === 'boolean') return override ? 'treatment' : 'control';
  if (sessionArm) return sessionArm === 'treatment' ? 'treatment' : 'control';
  const { isPending, isKnown } = sourceOf(flags);
  if (isPending) return 'deciding';
  return isKnown && !isOverCutoff(memoryGb, flags) && isFlagOn(flags) ? 'treatment' : 'control';
}

interface ExperimentProps {
  experimentController?: FeedAutoplayExperimentController;
  children?: ReactNode;
}

export function EnrolledFeedAutoplayExperiment({
  experimentController = feedAutoplayExperiment,
  children,
}: ExperimentProps) {
  const flags = usePlatformOrNull()?.flags;
  // Unknown memory becomes infinite, which is over any finite cutoff and so ends in control.
  const [memoryGb] = useState(() => experimentController.getDeviceMemoryGb() ?? Number.POSITIVE_INFINITY);
  const subscribe = useCallback(
    (onChange: () => void) => {
      // The arm is stored before React is told, so that the read that follows sees it.
      const follow = () => {
        commitSessionArm(flags, memoryGb);
        onChange();
      };
      // A config that was there before the subscription may send no event, so it is committed
      // here.
      commitSessionArm(flags, memoryGb);
      const subscriptions = [flags?.subscribe?.(follow), devFlagOverridesController.subscribe(follow)];
      return () => {
        for (const subscription of subscriptions) subscription?.remove();
      };
    },
    [flags, memoryGb],
  );
  const read = () => experimentState(flags, memoryGb);
  const state = useSyncExternalStore(subscribe, read, read);
  useEffect(() => {
    if (state !== 'deciding') experimentController.setTreatment(state === 'treatment');
  }, [state, experimentController]);

  // Within a mount an override can only switch on: a false reported by the controller is ignored.
  const [isOverridden, setOverridden] = useState(experimentController.getOverridden);
  useEffect(() => {
    const subscription = experimentController.subscribe((value) => {
      if (value) setOverridden(true);
    });
    return () => subscription.remove();
  }, [experimentController]);

  // 'deciding' counts as disabled too, so no video starts only to be stopped when treatment
  // arrives.
  return (
    <ExperimentDisabledContext.Provider value={!isOverridden && state !== 'control'}>
      {children}
    </ExperimentDisabledContext.Provider>
  );
}

export function FeedAutoplayExperimentProvider({
  experimentController = feedAutoplayExperiment,
  children,
}: ExperimentProps) {
  const isDisabledByViewer = useContext(ViewerDisabledContext);
  // The first mount's answer holds for the run, and state keeps it fixed for this mount. Viewers
  // whose setting isn't 'on' or is overridden, and devices that don't report their memory, stay
  // out.
  const [enrolled] = useState(
    () =>
      isEnrolled ??
      (!isDisabledByViewer &&
        experimentController.getAutoplaySetting() === 'on' &&
        !experimentController.getOverridden() &&
        experimentController.getDeviceMemoryGb() !== undefined),
  );
  // Written in an effect, so a render that React throws away enrols nobody; `??=` lets the first
  // mount win.
  useEffect(() => {
    isEnrolled ??= enrolled;
  }, [enrolled]);
  return enrolled ? (
    <EnrolledFeedAutoplayExperiment experimentController={experimentController}>
      {children}
    </EnrolledFeedAutoplayExperiment>
  ) : (
    children
  );
}

/** The index of the feed row around a card. */
export const FeedRowIndexContext = createContext<number | null>(null);
export const FeedTapToPlayContext = createContext<((rowIndex: number) => void) | null>(null);
export const FeedTabShownContext = createContext<(() => boolean) | null>(null);

/** Whether the viewer has started the card by a tap, and what the tap does. */
export function useTapToPlay(resetFlag: boolean): [isTapped: boolean, start: () => void] {
  const rowIndex = useContext(FeedRowIndexContext);
  const play = useContext(FeedTapToPlayContext);
  const [{ isTapped, lastFlag }, setState] = useState({ isTapped: false, lastFlag: resetFlag });
  // A change to true keeps the tap and a change to false ends it. Setting state while rendering
  // works only because the condition turns false once the update is applied.
  if (lastFlag !== resetFlag) setState({ isTapped: isTapped && resetFlag, lastFlag: resetFlag });
  if (useIsFeedAsleep() && isTapped) setState({ isTapped: false, lastFlag: resetFlag });
  const start = useCallback(() => {
    // Waking has to accompany the tap, or the sleep check above would clear it in the next render.
    wakeFeed();
    setState((state) => ({ ...state, isTapped: true }));
    if (rowIndex !== null) play?.(rowIndex);
  }, [rowIndex, play]);
  return [isTapped && (lastFlag === resetFlag || resetFlag), start];
}

type TrackItemClick = (
  clickSubsection: string,
  options?: { subsection?: string; itemPosition?: number },
) => void;

/** What a tap on a card of the list does: it is reported, and the card becomes the active one. */
export const useStartTapToPlay = (trackItemClick: TrackItemClick, playTappedCard: (index: number) => void) =>
  useCallback(
    (rowIndex: number) => {
      trackItemClick('tap_to_play', { itemPosition: rowIndex });
      playTappedCard(rowIndex);
    },
    [trackItemClick, playTappedCard],
  );

/** A getter for whether playback autoplayed, which the player calls when it loads. */
export function useAutoplayedGetter(isTapped: boolean): () => boolean {
  const latest = useLatestRef(isTapped);
  return useCallback(() => !latest.current, [latest]);
}

/** Returns true from the first render in which both conditions hold, until `epoch` changes. */
export function useFirstMountLatch(epoch: unknown, first: boolean, second: boolean): boolean {
  const [held, setHeld] = useState({ epoch, isLatched: false });
  const isSameEpoch = Object.is(held.epoch, epoch);
  const isLatched = (isSameEpoch && held.isLatched) || (first && second);
  // Stores only on a difference, since an unconditional update during render would loop. A new
  // epoch drops the latch, but if both conditions hold in that same render it is latched again at
  // once.
  if (!isSameEpoch || held.isLatched !== isLatched) setHeld({ epoch, isLatched });
  return isLatched;
}
