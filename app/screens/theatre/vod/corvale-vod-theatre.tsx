/*
 * Decides whether a past broadcast plays here or in the host's classic screen, and gathers what
 * the stage needs to start. Settings and flags are read first and may settle the matter before
 * anything loads. Otherwise the start is worked out, the video's data is loaded for that start,
 * and the route is decided again with the renditions known. Until model and start are ready, a
 * waiting surface with a close button is shown.
 */
import { useState } from 'react';
import { useFlags } from '#app/platform';
import { CORVALE_FLAG } from '#app/player';
import { corvalePrefersClassicStageSetting, readNativeSetting } from '#app/settings';
import { isTabletDevice } from '#app/telemetry';
import { CaptionBridge, TheatreStoreProvider } from '#app/theatre-session';
import { useLeaveByBackButton } from '../state';
import { useCorvaleVodData } from './data';
import { VOD_ADS_WORKAROUND_FLAG } from './flags';
import { Handoff, WaitingSurface } from './host-handoff';
import { resolveResumeReplayStart } from './resume';
import { isVodClassicBeforeLoad, resolveVodRouteFork } from './route-fork';
import { useVodStart } from './use-vod-start';
import { VodCloseButton } from './vod-chrome';
import { VodStage } from './vod-stage';

export interface CorvaleVodTheatreProps {
  videoId: string;
  hasVodCapability: boolean;
  startSeconds?: number;
  linkedCommentId?: string;
  explicitClassicRequest?: boolean;
  /** Opens the host's video screen. Returns whether the host took it. */
  onSwitchToClassic(offsetSeconds: number | undefined): boolean;
}

function WaitingVod() {
  const leave = useLeaveByBackButton();
  return (
    <>
      <WaitingSurface testID="corvale-vod-waiting" />
      <VodCloseButton onPress={leave} />
    </>
  );
}

/** Shows a portrait past broadcast, and hands any other to the host. Give each video its own `key`. */
export function CorvaleVodTheatre(props: CorvaleVodTheatreProps) {
  const { videoId, hasVodCapability, startSeconds, linkedCommentId, explicitClassicRequest } = props;
  const flags = useFlags();
  // Read once, so that a change doesn't move a playing video to the other screen.
  const [{ adsWorkaroundEnabled, ...viewer }] = useState(() => ({
    hasVodCapability,
    explicitClassicRequest,
    corvaleEnabled: flags?.getBoolean(CORVALE_FLAG, false) ?? false,
    isPhone: !isTabletDevice(),
    storedPrefersClassic: readNativeSetting(corvalePrefersClassicStageSetting),
    adsWorkaroundEnabled: flags?.getBoolean(VOD_ADS_WORKAROUND_FLAG, false) ?? false,
  }));
  // Hooks can't be called conditionally, so the two below still run and are told to skip instead.
  const skip = isVodClassicBeforeLoad(viewer);
  const [isLoaded, setLoaded] = useState(false);
  const start = useVodStart({
    videoId,
    startSeconds,
    linkedCommentId,
    adsWorkaroundEnabled,
    isLoaded,
    skip,
  });
  // 0 both while the start is unknown and when it is known but has no seconds.
  const asked = start?.seconds ?? 0;
  // `start && asked` holds the number back until the start is known, so an unready start isn't
  // taken for 0.
  const { model, loading, errored, ...page } = useCorvaleVodData(videoId, {
    startSeconds: start && asked,
    skip,
  });
  // Set during render and never reset; the `!isLoaded` check keeps it from looping. `useVodStart`
  // sees it on the next render.
  if (!loading && !isLoaded) setLoaded(true);
  // A model that is already there counts as loaded, so a later reload doesn't bring back the
  // waiting state.
  const kind = resolveVodRouteFork({
    ...viewer,
    loading: !start || (!model && loading),
    errored,
    renditions: model?.renditions,
  });

  if (kind === 'classic') {
    // A linked comment's offset comes before the start that was passed in.
    const open = () => props.onSwitchToClassic(start?.linkedOffset ?? startSeconds);
    return <Handoff videoId={videoId} open={open} />;
  }
  // `begins` may differ from `asked`. The page of comments and the linked offset were fetched for
  // `asked`, so the stage gets them only when the two agree.
  const begins = resolveResumeReplayStart(asked, model?.durationSeconds ?? 0);
  const isAsAsked = begins === asked;
  // A start beyond the end may only be beyond the length that was known on an earlier visit.
  if (!model || !start || !(isAsAsked || isLoaded))
    return (
      <TheatreStoreProvider>
        <WaitingVod />
      </TheatreStoreProvider>
    );

  // A null start is passed on as null to the stage, while the replay needs a number and gets
  // `begins`. The provider has the same type and place as in the waiting branch, so React keeps it
  // mounted when the stage takes over.
  return (
    <TheatreStoreProvider>
      <CaptionBridge />
      <VodStage
        model={model}
        startSeconds={start.seconds === null ? null : begins}
        replaySource={{
          videoId,
          startSeconds: begins,
          firstPage: isAsAsked && page.replayComments.length > 0 ? page : undefined,
          linkedOffset: isAsAsked ? start.linkedOffset : null,
        }}
        adsWorkaroundEnabled={adsWorkaroundEnabled}
        hasSeen={start.hasSeen}
      />
    </TheatreStoreProvider>
  );
}
