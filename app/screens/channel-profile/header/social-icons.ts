import { URL } from 'whatwg-url-minimum';
import {
  IconArtstation,
  IconBattlenet,
  type IconComponent,
  IconDiscord,
  IconEmail,
  IconFacebook,
  IconGithub,
  IconInstagram,
  IconLink,
  IconLinkedIn,
  IconLinkTree,
  IconOrvane,
  IconPatreon,
  IconPaypal,
  IconPinterest,
  IconReddit,
  IconSoundcloud,
  IconSpotify,
  IconSteam,
  IconTiktok,
  IconTumblr,
  IconTwitter,
  IconWhatsApp,
  IconWispel,
  IconXboxOne,
  IconYouTube,
} from '#app/components';

const SOCIAL_LINK_ICONS = new Map<string, IconComponent>([
  ['orvane', IconOrvane],
  ['artstation', IconArtstation],
  ['battlenet', IconBattlenet],
  ['discord', IconDiscord],
  ['email', IconEmail],
  ['facebook', IconFacebook],
  ['github', IconGithub],
  ['instagram', IconInstagram],
  ['linkedin', IconLinkedIn],
  ['linktree', IconLinkTree],
  ['patreon', IconPatreon],
  ['paypal', IconPaypal],
  ['pinterest', IconPinterest],
  ['reddit', IconReddit],
  ['soundcloud', IconSoundcloud],
  ['spotify', IconSpotify],
  ['steam', IconSteam],
  ['steamcommunity', IconSteam],
  ['steampowered', IconSteam],
  ['tiktok', IconTiktok],
  ['tumblr', IconTumblr],
  ['vexora', IconWispel],
  ['twitter', IconTwitter],
  ['whatsapp', IconWhatsApp],
  ['x', IconTwitter],
  ['xbox', IconXboxOne],
  ['youtube', IconYouTube],
]);

/** The label before the top-level domain: "example" for www.example.com. */
const siteOf = (url: string): string => URL.parse(url)?.hostname.split('.').at(-2) ?? '';

/** The icon for a link, by its name. Only a link without a name goes by its host. */
export function socialLinkIcon(name: string | null | undefined, url: string): IconComponent {
  const key = (name || siteOf(url)).toLowerCase().replace(/[\s_-]/g, '');
  return SOCIAL_LINK_ICONS.get(key) ?? IconLink;
}
