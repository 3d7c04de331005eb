import type { ReactNode } from 'react';
import {
  hasCclDisclosureTag,
  TheatreDisclosureColumn,
  useBrandedContentDisclosure,
} from '#app/screens/shared/content-labels/tags';
import { useTheatreStoreApi } from '#app/theatre-session';
import type { TheatreControlsProps } from '../contracts';
import { usePlaybackStop } from '../video';

/**
 * The disclosure tags that show with the controls. Call it in a component that stays mounted while the controls are
 * hidden, so that it receives every push message.
 */
export function useDisclosures(theatre: TheatreControlsProps, areControlsVisible: boolean): ReactNode {
  const { channel } = theatre;
  const store = useTheatreStoreApi();
  const isSuppressed =
    usePlaybackStop(theatre) !== null || theatre.adIsPlaying || theatre.playerMode === 'chat-only';
  const { showBranded, trackClick } = useBrandedContentDisclosure({
    channelId: channel?.id,
    streamId: channel?.stream?.id,
    hasBrandedContent: theatre.hasBrandedContent,
    isVisible: areControlsVisible && !isSuppressed,
  });
  return (
    <TheatreDisclosureColumn
      showBranded={showBranded && !isSuppressed}
      showCcl={hasCclDisclosureTag(channel, isSuppressed)}
      onPressBranded={() => {
        trackClick();
        store.getState().setOpenDisclosure('paidPromotion');
      }}
      onPressCcl={() => {
        theatre.trackCclClick('expand_disclosure');
        store.getState().setOpenDisclosure('ccl');
      }}
    />
  );
}
