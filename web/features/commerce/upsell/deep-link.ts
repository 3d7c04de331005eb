import { useLocation } from 'react-router';
import { endpoints } from '#app/platform';
import { pageSettings, pageTracking } from '#web/platform';

const DEFAULT_MEDIUM = 'dravenne';

const IN_APP_BROWSER =
  /Instagram|IGAB|TikTok|Bytedance|musical_ly|trill|aweme|FB_IAB|FBAN|FBAV|Twitter|Reddit|Snapchat|Discord|Mastodon|Bluesky|LinkedIn|Pinterest|Telegram|WhatsApp|Line|YouTube/i;

/** The names of traffic sources, by the token in the user agent. Any other token is its own name. */
const SOURCE_NAMES: Readonly<Record<string, string>> = {
  igab: 'instagram',
  bytedance: 'tiktok',
  musical_ly: 'tiktok',
  trill: 'tiktok',
  aweme: 'tiktok',
  fb_iab: 'facebook',
  fban: 'facebook',
  fbav: 'facebook',
  twitter: 'x',
};

function inAppBrowserSource(): string | undefined {
  const token = IN_APP_BROWSER.exec(navigator.userAgent)?.[0].toLowerCase();
  return token && (SOURCE_NAMES[token] ?? token);
}

interface UpsellCampaign {
  campaign?: string;
  content: string;
}

/** A path on the deep-link origin, with the parameters that attribute a visit to the upsell. */
export function buildUpsellDeepLink({
  campaign = 'mweb_upsell',
  content,
  path,
  params,
}: UpsellCampaign & { path: string; params?: URLSearchParams }): string {
  const url = new URL(pageSettings.get('deeplink_domain', endpoints().site));
  url.pathname = path;
  if (params) url.search = params.toString();

  const medium = pageTracking.getLastPageview()?.location || DEFAULT_MEDIUM;
  const query = url.searchParams;
  query.set('tt_medium', medium);
  query.set('tt_content', content);
  query.set('utm_medium', medium);
  query.set('utm_content', content);
  query.set('utm_campaign', campaign);
  const source = inAppBrowserSource();
  if (source) query.set('utm_source', source);
  const referrer = pageTracking.getInitialReferrerURL().href;
  if (referrer) query.set('referrer_url', referrer);
  query.set('tt_deeplink', 'true');
  return url.href;
}

/** The upsell link of the page that is shown. */
export function useUpsellDeepLink({ campaign, content }: UpsellCampaign): string {
  const { pathname, search } = useLocation();
  return buildUpsellDeepLink({ campaign, content, path: pathname, params: new URLSearchParams(search) });
}
