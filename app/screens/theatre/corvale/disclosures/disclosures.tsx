import { useIsAdPlaying } from '#app/player';
import {
  hasCclDisclosureTag,
  TheatreDisclosureColumn,
  useBrandedContentDisclosure,
} from '#app/screens/shared/content-labels/tags';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { usePlaybackStop } from '../../video';
import { useCclDwell, useDisclosureTurn } from './use-disclosure-turn';

/** The stream's disclosure tags, one at a time, from the first picture on. */
export function CorvaleDisclosures() {
  const { channel, gateSource } = useLiveTheatre('channel');
  const { hasBrandedContent } = gateSource;
  const { trackCclClick } = useLiveTheatre('gates');
  const adIsPlaying = useIsAdPlaying();
  const store = useTheatreStoreApi();
  const hasPlayed = useTheatreSelector((state) => state.videoLoadingContext.hasPlayed);
  const isSuppressed = usePlaybackStop() !== null || adIsPlaying || !hasPlayed;
  const hasCcl = hasCclDisclosureTag(channel, isSuppressed);
  const cclOwesDwell = useCclDwell(channel?.stream?.id, hasCcl) && hasCcl;
  const isBranded = hasBrandedContent && !isSuppressed;
  const { drawn, animateExit } = useDisclosureTurn(cclOwesDwell, isBranded);
  const { trackClick } = useBrandedContentDisclosure({
    streamId: channel?.stream?.id,
    hasBrandedContent,
    isVisible: drawn === 'paidPromotion',
  });
  return (
    <TheatreDisclosureColumn
      showBranded={drawn === 'paidPromotion'}
      showCcl={drawn === 'ccl'}
      animateExit={animateExit}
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
