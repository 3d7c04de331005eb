/*
 * Keeps the list of advertisers that the display and video ads draw from, and tells viewers who is
 * behind an ad. The resolver answers with an address that carries the ad's details as JSON in its
 * fragment. A browser doesn't send a fragment to the server, so the transparency page has to read
 * them by itself.
 */
import { sendPage } from '../../http';
import type { Domain } from '../../part';

/**
 * The order counts: ad selection takes the first advertiser that isn't blocked, and the first
 * entry is also the fallback for an unknown id.
 */
export const ADVERTISERS = [
  { id: 'lumo', name: 'Lumo', payer: 'Lumo Tea Company', slogan: 'Tea for long evenings.' },
  { id: 'fernway', name: 'Fernway', payer: 'Fernway Outdoor Group', slogan: 'Boots for the long way round.' },
  {
    id: 'tallow',
    name: 'Tallow & Wick',
    payer: 'Tallow and Wick Ltd',
    slogan: 'Candles for the last round.',
  },
] as const;

const advertiserOf = (id: unknown) => ADVERTISERS.find((advertiser) => advertiser.id === id);

/** What a bid for a display ad tells about its advertiser. */
export const transparencyInfoOf = (advertiserId: string) => ({
  advertiserIdNS: advertiserId,
  campaignIdNS: `campaign:${advertiserId}`,
  version: 1,
  selectionSignals: { pastActivity: 'ORVANE_ONLY', context: true, location: true },
});

/** The address of an ad's transparency page, and the advertisers' own pages. */
export const adTransparency: Domain = {
  title: 'Ad transparency',
  resolvers: {
    Query: {
      dsaWebviewURL(_source, { dsaWebviewInput: input }, { service }) {
        if (!input?.adInput && !input?.sponsorshipInput) throw new Error('Give an ad or a sponsorship');
        const known = advertiserOf(input.adInput?.advertiserIDNS);
        // The name given for the ad wins over the sponsorship's, and the listed name comes last:
        // with only the id "lumo" it is "Lumo". For an unknown id the name and the payer stay
        // undefined, and JSON.stringify leaves both keys out.
        const advertiserName = input.advertiserName ?? input.sponsorshipInput?.advertiserName ?? known?.name;
        const subject = JSON.stringify({ ...input, advertiserName, payerName: known?.payer });
        const fragment = new URLSearchParams({ subject });
        return `${service.origin()}/wv/ads/transparency#${fragment}`;
      },
    },
  },
  pages: {
    '/advertiser'({ response, url }) {
      const { name, slogan } = advertiserOf(url.searchParams.get('id')) ?? ADVERTISERS[0];
      return sendPage(response, name, `<h1>${name}</h1><p>${slogan}</p>`);
    },
    '/help/s/article/how-ads-are-chosen': ({ response }) =>
      sendPage(
        response,
        'How ads are chosen',
        '<h1>How ads are chosen</h1><p>By what you watch, roughly where you are, and, if you allow it, your past activity.</p>',
      ),
  },
};
