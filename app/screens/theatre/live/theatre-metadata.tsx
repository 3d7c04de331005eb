import { memo, useEffect, useState } from 'react';
import type { TheatreLayoutMode } from '#app/theatre-session';
import type { ControlsVisibility } from '../contracts';
import { resolveCommerceChatMode } from '../layout';
import { TheatreMetadataSlot } from '../metadata';
import type { TheatreFacts } from './theatre-facts';

interface TheatreMetadataProps extends Pick<TheatreFacts, 'channel' | 'viewer' | 'actions'> {
  stageMode: TheatreLayoutMode;
  isOneChatExpanded: boolean;
  /** The viewer is typing or has a chat tray open, and needs the room. */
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
  if (!channel.face) return null;
  return (
    <TheatreMetadataSlot
      channel={channel.face}
      resolvedChannel={channel.channel}
      isLive={channel.isLive}
      supportButtonState={viewer.supportButtonState}
      isFollowing={viewer.isFollowing}
      setOptimisticFollowing={viewer.setOptimisticFollowing}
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
