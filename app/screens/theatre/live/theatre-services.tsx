import { memo, type RefObject, useEffect } from 'react';
import type { Clipping } from '#app/clips/create';
import { useZibsBalanceSync } from '#app/commerce/cheermotes';
import { usePrefetchSubscriptionPricing } from '#app/commerce/subscriptions';
import { useChannelPointsSync } from '#app/community/channel-points';
import { lazyComponent } from '#app/components';
import { useEmoteEntitlementsSync } from '#app/emotes';
import type { AppRoutes } from '#app/navigation';
import { useControllerState, usePlatform } from '#app/platform';
import { castController, servedSourceGroups, useKeepAwakeWhilePlaying } from '#app/player';
import { useViewCount } from '#app/pubsub';
import { usePipAutoPopoutPreference } from '#app/settings';
import { setCrashUiState } from '#app/telemetry';
import {
  type TheatreLayoutMode,
  useChannel,
  usePostPurchaseSubscriptionRefresh,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';
import type { CorvaleEligibility } from '#app/theatre-session/entry';
import { DisplayAdsService } from '../ads/display';
import { ChannelSkinsService } from '../ads/ribbon';
import { CastTargetSync } from '../cast';
import { MentionService } from '../chat/autocomplete';
import { ChestServices } from '../chat/chests';
import { TheatreDrops, TheatreEventsBar, TheatreHighlightServices, TheatreLeaderboard } from '../community';
import { useDvrStreamEndHandoff } from '../dvr';
import { ExtensionsService } from '../extensions';
import type { TheatreArrangement } from '../layout';
import { CalloutServices } from '../panels/callouts';
import { PlaybackSettingsServices } from '../settings';
import { SmallPlayerServices } from '../small-player';
import { usePrefetchBenefitsMarquee } from '../support/marquee/data';
import { PromotionsService } from '../support/promotions';
import {
  AudienceReports,
  type TheatrePlayerHandle,
  theatreHoldsWakeLock,
  useArmOsPipWhileDocked,
  useArmOsPipWhileFullScreen,
  useCorvaleSprigTrigger,
  useReclaimPipLeaseOnExpand,
  useTheatrePresentationContent,
  useTheatreSprigTrigger,
} from '../video';
import { ChannelUpdates } from './channel-updates';
import { IsolatedServices } from './isolated-services';
import type { TheatreFacts } from './theatre-facts';
import { useBanRecheck } from './use-ban-recheck';
import { useLiveRecheck } from './use-live-recheck';
import { useSubscriberRecheck } from './use-subscriber-recheck';
import { CollaborationService } from './use-theatre-guests';

// The hint loads together with its card: a card that loaded after its turn could cover a sheet opened meanwhile.
const DvrFtueHint = lazyComponent(async () => (await import('../dvr/first-run')).DvrFtueHint);

export interface TheatreServicesProps extends Pick<TheatreFacts, 'channel' | 'playback'> {
  route: AppRoutes['Theatre'];
  eligibility: CorvaleEligibility;
  clipping: Clipping;
  playerRef: RefObject<TheatrePlayerHandle | null>;
  /** A ref, so that control changes don't re-render the services. */
  layoutRef: RefObject<TheatreArrangement>;
  /** Whether the theatre is usable: its chat and its stream have loaded. */
  isUsable: boolean;
  /** Whether a gate blocks the stream, or may still do so. */
  isGated: boolean;
  isOnCorvale: boolean;
  stageMode: TheatreLayoutMode;
  lowerThirdAdSlotAvailable: boolean;
  isDvrAvailable: boolean;
  /** Whether the stage still has first-run hints to show. */
  onboardingPending: boolean;
}

/** The theatre's headless services. They mount after the first picture. */
export const TheatreServices = memo(function TheatreServices(props: TheatreServicesProps) {
  const { channel, playback, isGated } = props;
  const { isLoggedIn } = usePlatform().session;
  const showChat = () => props.layoutRef.current.handoff.enterTempColumnChatForKeyboard();
  return (
    <IsolatedServices
      services={{
        ViewCount: <ViewCountService channelId={channel.channelId} />,
        ChannelUpdates: <ChannelUpdates refetch={channel.refetch} />,
        Collaboration: <CollaborationService />,
        Drops: <TheatreDrops />,
        HighlightServices: <TheatreHighlightServices />,
        // On both stages, so that rotating neither loses an event nor announces it again.
        EventsBar: props.eligibility.corvaleEligible && <TheatreEventsBar />,
        Leaderboard: <TheatreLeaderboard clipping={props.clipping} />,
        Playback: <PlaybackService {...props} />,
        PlaybackSettings: <PlaybackSettingsServices />,
        Extensions: <ExtensionsService isUsable={props.isUsable} />,
        AudienceReports: <AudienceReports streamId={channel.streamId} hasPlayed={playback.hasPlayed} />,
        Callouts: <CalloutServices showChat={showChat} />,
        Mentions: <MentionService showChat={showChat} />,
        Chests: <ChestServices />,
        Promotions: <PromotionsService />,
        DisplayAds: (
          <DisplayAdsService
            isPortrait={props.stageMode === 'portrait'}
            lowerThirdSlotAvailable={props.lowerThirdAdSlotAvailable}
            isGated={isGated}
          />
        ),
        ChannelSkins: <ChannelSkinsService stageMode={props.stageMode} isGated={isGated} />,
        CastTarget: <CastTargetSync isGated={isGated} asksBeforeStopping={props.isOnCorvale} />,
        DvrFtueHint: (
          <DvrFtueHint
            isDvrAvailable={props.isDvrAvailable && playback.hasPlayed}
            isLoggedIn={isLoggedIn}
            isBlocked={
              playback.adIsPlaying || isGated || playback.compactPlayer.isCompact || props.onboardingPending
            }
          />
        ),
        SmallPlayer: (
          <SmallPlayerServices
            playerMode={playback.playerMode}
            hasPlayed={playback.hasPlayed}
            isGated={isGated}
          />
        ),
        ChannelHooks: <ChannelHooks {...props} />,
      }}
    />
  );
});

/** The services that are a hook and no more. */
function ChannelHooks(props: TheatreServicesProps): null {
  const { channel } = props;
  useEffect(
    () => setCrashUiState({ theatreChannel: channel.login, theatreLayout: props.stageMode }),
    [channel.login, props.stageMode],
  );
  const { viewer } = useChannel();
  usePostPurchaseSubscriptionRefresh(viewer.id);
  useEmoteEntitlementsSync(viewer.id, channel.channelId);
  useZibsBalanceSync(viewer.id, viewer.isLoggedIn);
  useChannelPointsSync({ id: channel.channelId, login: channel.login, viewerId: viewer.id });
  usePrefetchSubscriptionPricing(channel.login, props.isUsable);
  usePrefetchBenefitsMarquee(channel.channelId, props.isUsable);
  useSubscriberRecheck();
  useLiveRecheck(channel);
  useBanRecheck();
  useDvrStreamEndHandoff({
    channelDisplayName: channel.displayName,
    streamEnded: channel.streamEnded.ended,
  });
  const stream = channel.channel?.stream;
  const { multiformat } = props.eligibility;
  useTheatreSprigTrigger({
    ready: props.isUsable,
    channelLogin: channel.login,
    isLive: channel.isLive,
    servesPortraitGroup: stream
      ? servedSourceGroups({ multiformat, stream }).includes('portrait')
      : undefined,
    corvaleSelected: props.isOnCorvale,
    referralSource: props.route.content,
  });
  useCorvaleSprigTrigger({
    ready: props.isUsable,
    stageDraws: props.isOnCorvale,
    isLive: channel.isLive,
    referralSource: props.route.content,
  });
  return null;
}

/** A separate component, so that a new count re-renders only its readers. */
function ViewCountService({ channelId }: { channelId: string | undefined }): null {
  const store = useTheatreStoreApi();
  const viewCount = useViewCount(channelId);
  useEffect(() => store.getState().setViewCount(viewCount), [store, viewCount]);
  return null;
}

/** Reports playback to the phone: primes picture-in-picture and keeps the screen awake. */
function PlaybackService({ channel, playback, playerRef }: TheatreServicesProps): null {
  const { compactPlayer, playerMode } = playback;
  const { isLive, displayName, face } = channel;
  const isPlayerPlaying = useTheatreSelector((state) => state.playbackState === 'playing');
  const isPlaybackActive = useTheatreSelector((state) => state.isPlaybackActive);
  const castState = useControllerState(castController, castController.getState);
  const { enabled: opensByItself } = usePipAutoPopoutPreference();
  const canOpen = opensByItself && isLive && playerMode === 'video' && isPlaybackActive;
  const reassert = () => playerRef.current?.reassert();
  useKeepAwakeWhilePlaying(
    theatreHoldsWakeLock({
      isLive,
      isPlayerPlaying,
      isChatOnly: playerMode === 'chat-only',
      isTheatreDocked: compactPlayer.isDocked,
    }),
  );
  useReclaimPipLeaseOnExpand({
    isCompactPlayer: compactPlayer.isCompact,
    canWarmOsPip: canOpen,
    reassert,
  });
  useArmOsPipWhileFullScreen(canOpen && !compactPlayer.isDocked);
  useArmOsPipWhileDocked({
    isTheatreDocked: compactPlayer.isDocked,
    canPrime: canOpen,
    isPipActive: compactPlayer.isPictureInPicture,
    reassert,
  });
  useTheatrePresentationContent({
    playerMode,
    isLive,
    isPlayerPlaying,
    isPlaybackActive,
    castState,
    channelName: displayName,
    avatarURL: face?.profileImageURL ?? '',
  });
  return null;
}
