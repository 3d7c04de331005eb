import { useState } from 'react';
import { usePlatform } from '#app/platform';
import { CardSheetTheme, useObstructCards } from '../../card-kit';
import type { FeedAdPlacementType } from '../model';
import { FeedAdDSASheet } from './sheet';
import { type FeedAdSurface, useFeedAdDsa } from './use-feed-ad-dsa';

interface AdPlace {
  surface: FeedAdSurface;
  nodeType?: FeedAdPlacementType;
  adSessionId: string;
}

/** A card's transparency sheet: the element to render, and the call that opens it. Cards pause under it. */
export function useAdTransparency(place: AdPlace) {
  const { track } = usePlatform().analytics;
  const { openedTap, open, close } = useFeedAdDsa({ ...place, track });
  const visible = openedTap !== null;
  useObstructCards(visible);
  // Kept while the sheet slides away.
  const [shown, setShown] = useState(openedTap);
  if (openedTap && openedTap !== shown) setShown(openedTap);
  const sheet = shown && (
    <CardSheetTheme>
      <FeedAdDSASheet {...shown} visible={visible} onClose={close} surface={place.surface} track={track} />
    </CardSheetTheme>
  );
  return { open, sheet };
}
