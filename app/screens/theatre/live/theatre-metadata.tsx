import { memo, useEffect, useState } from 'react';
import { usePlayerTrackingStoreContextOrNull } from '#app/player';
import { useDeferUntilInteractive } from '#app/telemetry';
import { type TheatreLayoutMode, useChannel, useCompactPlayer } from '#app/theatre-session';
import type { ControlsVisibility } from '../contracts';
import { ExtensionsEntryButton, useExtensionsEntry } from '../extensions';
import { resolveCommerceChatMode } from '../layout';
import { TheatreMetadataSlot, useRecommendedFollowNudge } from '../metadata';
import { useSubscriberContext, useSupportButtonOpeners } from '../support/openers';
import type { TheatreFacts } from './theatre-facts';
import { useAfterGuestIntro, useTheatreGuests } from './use-theatre-guests';

interface TheatreMetadataProps extends Pick<TheatreFacts, 'channel' | 'viewer' | 'actions'> {
  stageMode: TheatreLayoutMode;
  isOneChatExpanded: boolean;
  /** Whether the viewer is typing or has a chat tray open, and so needs the space. */
  isChatInUse: boolean;
  keepControlsWhile: ControlsVisibility['keepWhile'];
  onAvatarLoad(): void;
}

/** The channel's metadata and support buttons. */
export const TheatreMetadata = memo(function TheatreMetadata(props: TheatreMetadataProps) {
  const { channel, viewer, actions, stageMode, keepControlsWhile } = props;
  const [isAsking, setAsking] = useState(false);
  // In landscape the metadata leaves with the controls, and would take its open menu along.
  useEffect(() => keepControlsWhile(() => isAsking), [keepControlsWhile, isAsking]);
  const extensions = useExtensionsEntry();
  const currentUserID = useChannel().viewer.id;
  const guests = useTheatreGuests();
  const supportOpeners = useSupportButtonOpeners();
  const subscriberContext = useSubscriberContext();
  const isCompact = useCompactPlayer();
  const isInteractive = useDeferUntilInteractive();
  const isAfterGuestIntro = useAfterGuestIntro();
  const nudge = useRecommendedFollowNudge({
    channelID: channel.channel?.id,
    isFollowing: viewer.isFollowing,
    canFollow: viewer.isLoggedIn && !viewer.supportButtonState.isCreator,
    canRender: stageMode === 'portrait' && !isCompact,
    afterInteractive: isInteractive && isAfterGuestIntro,
    surface: 'theatre',
    sessionToken: usePlayerTrackingStoreContextOrNull(),
  });
  if (!channel.face) return null;
  return (
    <TheatreMetadataSlot
      // A crash removes the slot only for the channel that caused it.
      key={channel.login}
      {...guests}
      {...supportOpeners}
      extensionsButton={
        extensions && stageMode === 'portrait' && <ExtensionsEntryButton onPress={extensions.onPress} />
      }
      recommendedFollowsNudge={nudge}
      channel={channel.face}
      resolvedChannel={channel.channel}
      isLive={channel.isLive}
      isOffline={channel.gateSource.resolved && !channel.isLive}
      supportButtonState={viewer.supportButtonState}
      subscriberContext={subscriberContext}
      isFollowing={viewer.isFollowing}
      setOptimisticFollowing={viewer.setOptimisticFollowing}
      currentUserID={currentUserID}
      chatMode={resolveCommerceChatMode(stageMode, props.isOneChatExpanded)}
      isPortraitMetadata={stageMode === 'portrait'}
      // Hiding the metadata would also unmount its confirmation.
      shouldHideMetadata={props.isChatInUse && !isAsking}
      onOverlayOpenChange={setAsking}
      onPressChannel={actions.pressChannel}
      onPressViewers={actions.openViewerList}
      onRequireLogin={actions.requireLogin}
      onAvatarLoad={props.onAvatarLoad}
    />
  );
});
