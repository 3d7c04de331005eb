import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { usePlatformOrNull } from '#app/platform';
import { DAILY_VIEW_DROP_COLLECTION_QUERY, PARTNER_CAMPAIGN_SECTIONS_QUERY } from '../data';
import {
  collectArt,
  collectCollectionBadges,
  getPartnerCampaignIDs,
  getPartnerEvolutionCampaignID,
  getPartnerNightsOutCampaignIDs,
  liveCollectionSources,
  withSectionArt,
} from '../model';

/** The badges of the live partner campaigns, in order, with their art. */
export function usePartnerCollectionArt(now: number) {
  const flags = usePlatformOrNull()?.flags;
  const [id0 = '', id1 = '', id2 = ''] = getPartnerCampaignIDs(flags);
  const [nightsOut0, nightsOut1] = getPartnerNightsOutCampaignIDs(flags);
  const options = { fetchPolicy: 'cache-first', skip: id0 === '' } as const;
  const partners = useQuery(DAILY_VIEW_DROP_COLLECTION_QUERY, { ...options, variables: { id0, id1, id2 } });
  const sections = useQuery(PARTNER_CAMPAIGN_SECTIONS_QUERY, {
    ...options,
    variables: { nightsOut0, nightsOut1, evolutions: getPartnerEvolutionCampaignID(flags) },
  });

  const art = useMemo(() => {
    const { campaign0, campaign1, campaign2 } = partners.data ?? {};
    const { nightsOut0, nightsOut1, evolutions } = sections.data ?? {};
    const campaigns = [campaign0, campaign1, campaign2];
    const live = liveCollectionSources(campaigns, { nightsOut: [nightsOut0, nightsOut1], evolutions }, now);
    const { artByBadgeID, collectionImageURL } = collectArt(campaigns);
    return {
      artByBadgeID: withSectionArt(artByBadgeID, live.sections),
      collectionImageURL,
      badges: collectCollectionBadges(live.firstPartners, live.sections),
      hasLiveCampaign: live.hasLiveCampaign,
    };
  }, [partners.data, sections.data, now]);
  return { ...art, loading: [partners, sections].some(({ loading, data }) => loading && !data) };
}
