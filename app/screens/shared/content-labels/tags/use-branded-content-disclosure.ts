import { useEffect } from 'react';
import { clock, useTrack } from '#app/platform';
import { trackBrandedContentDisclosureClick, trackBrandedContentDisclosureRender } from '../tracking';

interface BrandedContentInput {
  streamId: string | undefined;
  hasBrandedContent: boolean;
  /** Whether the place of the tag is on screen. */
  isVisible: boolean;
}

/** Decides whether a live stream has the paid-promotion tag, and reports each span of time that the tag showed. */
export function useBrandedContentDisclosure({ streamId, hasBrandedContent, isVisible }: BrandedContentInput) {
  const track = useTrack();
  const showBranded = hasBrandedContent && streamId !== undefined;
  const shownId = showBranded && isVisible ? streamId : undefined;
  useEffect(() => {
    if (shownId === undefined) return;
    const start = clock().now();
    return () =>
      trackBrandedContentDisclosureRender(track, liveContent(shownId), {
        render_start: start,
        render_end: clock().now(),
        visible: true,
      });
  }, [shownId, track]);
  return {
    showBranded,
    trackClick: () => trackBrandedContentDisclosureClick(track, liveContent(streamId ?? '')),
  };
}

const liveContent = (streamId: string) => ({ event_id: streamId, content_type: 'live' });
