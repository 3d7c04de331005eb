import type { ReactNode } from 'react';
import { useIsAdPlaying } from '#app/player';
import {
  hasCclDisclosureTag,
  TheatreDisclosureColumn,
  useBrandedContentDisclosure,
} from '#app/screens/shared/content-labels/tags';
import { useTheatreStoreApi } from '#app/theatre-session';
import { useLiveTheatre } from '../state';
import { usePlaybackStop } from '../video';

/** The disclosure tags that show with the controls. */
export function useDisclosures(areControlsVisible: boolean): ReactNode {
  const { channel, gateSource } = useLiveTheatre('channel');
  const { playerMode } = useLiveTheatre('playback');
  const { trackCclClick } = useLiveTheatre('gates');
  const store = useTheatreStoreApi();
  const adIsPlaying = useIsAdPlaying();
  const isSuppressed = usePlaybackStop() !== null || adIsPlaying || playerMode === 'chat-only';
  const { showBranded, trackClick } = useBrandedContentDisclosure({
    streamId: channel?.stream?.id,
    hasBrandedContent: gateSource.hasBrandedContent,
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
        trackCclClick('expand_disclosure');
        store.getState().setOpenDisclosure('ccl');
      }}
    />
  );
}
