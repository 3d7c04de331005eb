import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { SharedChatNoticeIconPart, sharedChatNoticeAttribution } from '../parts/shared-chat';
import { useSharedChatAttribution } from '../surroundings/shared-chat';

/** How a notice names the channel that a shared chat relayed it from: in its icon, and for screen readers. */
export function useNoticeSource(sourceRoomID: string | undefined, glyph: ReactNode) {
  const intl = useIntl();
  const { sourceChannelData, isSourceChannelCreatorView } = useSharedChatAttribution(sourceRoomID);
  return {
    /** Undefined for a notice of this channel's own chat. */
    icon: sourceChannelData && (
      <SharedChatNoticeIconPart
        sourceChannelData={sourceChannelData}
        isSourceChannelCreatorView={isSourceChannelCreatorView}
        icon={glyph}
      />
    ),
    spoken: sharedChatNoticeAttribution(intl, sourceChannelData),
  };
}
