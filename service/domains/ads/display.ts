/*
 * Builds the JSON answer for a display ad and draws the advertiser's picture. The answer starts
 * from the request: its blocked ids decide the advertiser, and its origin and session go into the
 * addresses of the page, the picture and the beacons. The wanted kind then decides which creative
 * is merged in.
 */
import { escapeHtml } from '../../http';
import type { Picture } from '../../part';
import { ADVERTISERS, transparencyInfoOf } from '../ad-transparency';
import { asTestAd, CREATIVES } from '../display-ads';

/** "blank" has neither HTML nor a picture; "hostile" and "broken" are the theatre's creatives. */
export const DISPLAY_KINDS = ['html', 'picture', 'app', 'blank', 'hostile', 'broken'] as const;

export type DisplayKind = (typeof DISPLAY_KINDS)[number];

export interface AdRequest {
  origin: string;
  adSessionId: string;
  /** The creative ids that the app doesn't want again. */
  blocked: readonly string[];
  isTest: boolean;
}

const SIZE = { width: 300, height: 250 };

export const drawAdPicture: Picture = (id) => {
  const brand = ADVERTISERS.find((each) => each.id === id);
  if (!brand) return null;
  return {
    ...SIZE,
    body: `<rect width="300" height="250" fill="#1d3557"/><circle cx="230" cy="70" r="34" fill="#f4c95d"/>
<path d="M0 250V170l70-60 70 70 60-40 100 70v40z" fill="#2a7f62"/>
<text x="20" y="76" font-family="system-ui" font-size="26" font-weight="800" fill="#fff">${escapeHtml(brand.name)}</text>`,
  };
};

export function displayAnswer(kind: DisplayKind, { origin, adSessionId, blocked, isTest }: AdRequest) {
  // The app blocks by "crid", so a blocked "lumo-display" moves the choice on to "fernway". Video
  // ads have ids of their own, such as "lumo-video", which don't count here. Once every advertiser
  // is blocked, the first one is used again, so there is always an ad.
  const advertiser = ADVERTISERS.find(({ id }) => !blocked.includes(`${id}-display`)) ?? ADVERTISERS[0];
  const brand = isTest ? asTestAd(advertiser) : advertiser;
  const { id, name, slogan } = brand;
  const page = `${origin}/advertiser?id=${id}`;
  const beacon = (what: string) =>
    `${origin}/ads/seen?what=${what}&ad=feed-${id}&sid=${encodeURIComponent(adSessionId)}`;
  const brief = { format: 'verticalVideo', brand, page, beacon } as const;
  const imageUrl = `${origin}/images/ad/${id}.svg`;
  // The Record type makes a kind without an entry here a compile error. All entries are built on
  // each call, though one is used.
  const creatives: Record<DisplayKind, object> = {
    html: { creativeHtml: CREATIVES.script(brief) },
    hostile: { creativeHtml: CREATIVES.hostile(brief) },
    broken: { creativeHtml: CREATIVES.broken(brief) },
    picture: { imageUrl },
    app: {
      imageUrl,
      isAppAd: true,
      appMetadata: {
        title: `${name} for your phone`,
        description: 'Order in two taps, follow your parcel, and collect a stamp with every evening in.',
        brandLogoURL: imageUrl,
        rating: 4.5,
      },
    },
    blank: {},
  };
  // "blank" merges in nothing, so its answer still has a size, a headline and beacons but neither
  // "creativeHtml" nor "imageUrl". The fields after the creative would win over equal names in it.
  return {
    ...SIZE,
    ...creatives[kind],
    adId: `feed-${id}`,
    crid: `${id}-display`,
    creativeCfId: `${id}-${kind}`,
    programId: '12',
    adv: [name],
    headline: name,
    subtext: slogan,
    clickThroughUrl: page,
    imp: beacon('impression'),
    transparencyInfo: transparencyInfoOf(id),
  };
}
