/*
 * Handles a press on a feed ad's transparency control. The hook gathers session, tracker, sheet
 * opener and platform, and returns a function that takes the bid at press time. That function
 * turns the bid into a sheet input, tracks the click and opens the sheet, using the same input for
 * both.
 */
import {
  buildDsaClickProps,
  buildDsaClientInput,
  type DsaAdInput,
  resolveDsaSlotName,
  toNativeDsaAdId,
  useDsaNativePlatform,
} from '#app/ads/transparency';
import { useOpenSheet } from '#app/components';
import { usePlatform, useTrack } from '#app/platform';
import { cardSheet } from '../../card-kit';
import {
  type FeedAdBid,
  type FeedAdFormat,
  type FeedAdPlacementType,
  HEADLINER_FORMAT,
  isVideoAdBid,
} from '../model';
import { buildFeedDsaAdInput, buildFeedVideoDsaAdInput } from './inputs';

/**
 * The dynamic import keeps the sheet's code out of this module's static imports. The sheet imports
 * only types from here, so the two don't depend on each other at run time.
 */
const FeedAdDSASheet = cardSheet(async () => (await import('./sheet')).FeedAdDSASheet);

export type FeedAdSurface = 'feed' | 'headliner';

/**
 * What a press passes to the sheet. Only display bids supply an advertiser name.
 */
export interface OpenedTap {
  adInput: DsaAdInput;
  advertiserName?: string;
}

interface FeedAdDsaOptions {
  surface: FeedAdSurface;
  nodeType?: FeedAdPlacementType;
  adSessionId: string;
  geoCode?: string;
}

/** Returns the press handler of an ad's transparency control, which opens the ad's sheet. */
export function useFeedAdDsa({ surface, nodeType, adSessionId, geoCode }: FeedAdDsaOptions) {
  const { session } = usePlatform();
  const track = useTrack();
  const openSheet = useOpenSheet();
  const platform = useDsaNativePlatform();

  // The headliner has one fixed slot name. In the feed it is resolved from the format, with an
  // empty string when nothing matches.
  function slotNameOf(format: string | undefined, isVideo: boolean): string {
    if (surface === 'headliner') return HEADLINER_FORMAT;
    return resolveDsaSlotName({ surface, platform, format, isVideo }) ?? '';
  }

  function tapOn(bid: FeedAdBid, bidFormat: FeedAdFormat | undefined): OpenedTap {
    // Videos are named by the slot's `nodeType`; the bid's own format is ignored.
    if (isVideoAdBid(bid))
      return { adInput: buildFeedVideoDsaAdInput(bid, platform, slotNameOf(nodeType, true), adSessionId) };
    // Copies the bid so that the platform's form of the ad id doesn't change the original, which
    // may still be in the store.
    const ad = { ...bid, adId: toNativeDsaAdId(bid.adId, platform) };
    return {
      adInput: buildFeedDsaAdInput(ad, slotNameOf(bidFormat ?? nodeType, false), adSessionId),
      advertiserName: bid.advertiserName,
    };
  }

  return (bid: FeedAdBid, bidFormat?: FeedAdFormat): void => {
    const tap = tapOn(bid, bidFormat);
    const clientInput = buildDsaClientInput(session, { surface });
    track(
      'ad_dsa_click',
      buildDsaClickProps({ adInput: tap.adInput, clientInput, geoCode, viewerCountry: session.country }),
    );
    // The second argument joins the session and ad ids, so another ad that later fills the same
    // session gets a different string.
    openSheet(FeedAdDSASheet, `${adSessionId} ${tap.adInput.adIDValue}`, { ...tap, surface });
  };
}
