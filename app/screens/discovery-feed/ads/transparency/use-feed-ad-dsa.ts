import { useState } from 'react';
import {
  buildDsaClickProps,
  buildDsaClientInput,
  type DsaAdInput,
  resolveDsaSlotName,
  toNativeDsaAdId,
  useDsaNativePlatform,
} from '#app/ads/transparency';
import { usePlatform } from '#app/platform';
import type { Track } from '#app/telemetry';
import {
  type FeedAdBid,
  type FeedAdFormat,
  type FeedAdPlacementType,
  HEADLINER_FORMAT,
  isVideoAdBid,
} from '../model';
import { buildFeedDsaAdInput, buildFeedVideoDsaAdInput } from './inputs';

export type FeedAdSurface = 'feed' | 'headliner';

export interface OpenedTap {
  adInput: DsaAdInput;
  advertiserName?: string;
}

interface FeedAdDsaOptions {
  track: Track;
  surface?: FeedAdSurface;
  nodeType?: FeedAdPlacementType;
  adSessionId: string;
  geoCode?: string;
}

/** Tracks a tap on an ad's transparency control, and holds what its sheet shows. */
export function useFeedAdDsa({ track, surface = 'feed', nodeType, adSessionId, geoCode }: FeedAdDsaOptions) {
  const { session } = usePlatform();
  const platform = useDsaNativePlatform();
  const [openedTap, setOpenedTap] = useState<OpenedTap | null>(null);

  function slotNameOf(format: string | undefined, isVideo: boolean): string {
    if (surface === 'headliner') return HEADLINER_FORMAT;
    return resolveDsaSlotName({ surface, platform, format, isVideo }) ?? '';
  }

  function tapOn(bid: FeedAdBid, bidFormat: FeedAdFormat | undefined): OpenedTap {
    if (isVideoAdBid(bid))
      return { adInput: buildFeedVideoDsaAdInput(bid, platform, slotNameOf(nodeType, true), adSessionId) };
    const ad = { ...bid, adId: toNativeDsaAdId(bid.adId, platform) };
    return {
      adInput: buildFeedDsaAdInput(ad, slotNameOf(bidFormat ?? nodeType, false), adSessionId),
      advertiserName: bid.advertiserName,
    };
  }

  return {
    openedTap,
    open(bid: FeedAdBid, bidFormat?: FeedAdFormat): void {
      const tap = tapOn(bid, bidFormat);
      const clientInput = buildDsaClientInput(session, { surface });
      track(
        'ad_dsa_click',
        buildDsaClickProps({ adInput: tap.adInput, clientInput, geoCode, viewerCountry: session.country }),
      );
      setOpenedTap(tap);
    },
    close: () => setOpenedTap(null),
  };
}
