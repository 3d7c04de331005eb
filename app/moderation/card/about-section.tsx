/*
 * Shows what a user tells about themselves: a bio and a wrapping row of links to their social
 * sites. Either part is left out when it is empty, and the whole section when both are. Each link
 * gets its icon from a table by site name, and a press hands the URL to the parent, since nothing
 * here opens it.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  IconArtstation,
  IconBandCamp,
  IconBandsInTown,
  IconBattlenet,
  type IconComponent,
  IconDeviantArt,
  IconDiscord,
  IconDonationAlerts,
  IconFacebook,
  IconFaceit,
  IconFanhouse,
  IconGithub,
  IconInstagram,
  IconKoFi,
  IconLink,
  IconLinkedIn,
  IconLinkTree,
  IconOrvane,
  IconPatreon,
  IconPaypal,
  IconPinterest,
  type IconProps,
  IconReddit,
  IconRoblox,
  IconSnapChatStroke,
  IconSoundcloud,
  IconSpotify,
  IconSteam,
  IconStreamElements,
  IconStreamlabs,
  IconTiktok,
  IconTumblr,
  IconTwitter,
  IconVKontakte,
  IconWhatsApp,
  IconXboxOne,
  IconYouTube,
  spacing,
} from '#app/components';
import { SectionLabel } from './action-blocks';

/**
 * Names are matched exactly, so "youtube" finds its icon and "YouTube" gets the generic one. Sites
 * known by several names have a key for each, such as `twitter` and `x`.
 */
const SOCIAL_ICONS: Readonly<Record<string, IconComponent>> = {
  orvane: IconOrvane,
  artstation: IconArtstation,
  bandcamp: IconBandCamp,
  bandsintown: IconBandsInTown,
  blizzard: IconBattlenet,
  deviantart: IconDeviantArt,
  discord: IconDiscord,
  donationalerts: IconDonationAlerts,
  facebook: IconFacebook,
  faceit: IconFaceit,
  fanhouse: IconFanhouse,
  github: IconGithub,
  instagram: IconInstagram,
  'ko-fi': IconKoFi,
  linktr: IconLinkTree,
  linkedin: IconLinkedIn,
  patreon: IconPatreon,
  paypal: IconPaypal,
  pinterest: IconPinterest,
  reddit: IconReddit,
  roblox: IconRoblox,
  snapchat: IconSnapChatStroke,
  soundcloud: IconSoundcloud,
  spotify: IconSpotify,
  steam: IconSteam,
  steamcommunity: IconSteam,
  steampowered: IconSteam,
  streamelements: IconStreamElements,
  streamlabs: IconStreamlabs,
  tiktok: IconTiktok,
  tumblr: IconTumblr,
  twitter: IconTwitter,
  x: IconTwitter,
  vk: IconVKontakte,
  whatsapp: IconWhatsApp,
  xbox: IconXboxOne,
  youtube: IconYouTube,
};

/** The icon of a social site; a generic link icon for unknown sites. */
export function socialIcon(name: string, props: IconProps) {
  // `Object.hasOwn` keeps inherited properties out: a site named "constructor" would otherwise
  // yield a function that isn't an icon. The capital in `Icon` matters too, as JSX takes a
  // lower-case tag for a built-in element.
  const Icon = (Object.hasOwn(SOCIAL_ICONS, name) && SOCIAL_ICONS[name]) || IconLink;
  return <Icon {...props} />;
}

const messages = defineMessages({
  about: { id: 'ViewerCard.about', defaultMessage: 'About' },
  socials: { id: 'ViewerCard.socials', defaultMessage: 'Socials' },
});

const styles = StyleSheet.create({
  section: { gap: spacing.s0100 },
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.s0200 },
  link: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050, minHeight: 32 },
});

export interface SocialRowProps {
  /**
   * Selects the icon and isn't shown; the viewer reads `title`.
   */
  name?: string | null;
  title: string;
  onPress: () => void;
  testID?: string;
}

/**
 * The row is at least 32 high, and `hitSlop` adds 6 above and below, which makes a touch area of
 * 44.
 */
export const SocialRow = ({ name, title, onPress, testID }: SocialRowProps) => (
  <CoreInteractive accessibilityRole="link" onPress={onPress} style={styles.link} hitSlop={6} testID={testID}>
    {socialIcon(name ?? '', { size: 16, fillColor: 'textLink' })}
    <CoreText color="link">{title}</CoreText>
  </CoreInteractive>
);

export interface SocialLink {
  /**
   * Serves as the React key, so it has to be unique within one user's links.
   */
  id: string;
  name?: string | null;
  title: string;
  url: string;
}

export interface AboutSectionProps {
  description?: string | null;
  socials?: readonly SocialLink[] | null;
  /**
   * Without it the links still show, but a press does nothing.
   */
  onSocialLinkPress?: (url: string) => void;
  /**
   * The prefix of the ids inside, such as "card-about" and "card-about-bio" for "card".
   */
  testID: string;
}

/** A user's bio and social links. */
export function AboutSection({ description, socials, onSocialLinkPress, testID }: AboutSectionProps) {
  // Upper case depends on the language: in Turkish, "i" becomes "İ". The locale of the
  // translations is therefore passed along with the text.
  const { formatMessage, locale } = useIntl();
  const links = socials ?? [];
  // An empty bio counts as none, and null, missing and empty `socials` are all the same here.
  if (!description && links.length === 0) return null;
  return (
    <View style={styles.section} testID={`${testID}-about`}>
      {description && (
        <>
          <SectionLabel>{formatMessage(messages.about).toLocaleUpperCase(locale)}</SectionLabel>
          <CoreText testID={`${testID}-about-bio`}>{description}</CoreText>
        </>
      )}
      {links.length > 0 && (
        <>
          <SectionLabel>{formatMessage(messages.socials)}</SectionLabel>
          <View style={styles.links}>
            {links.map(({ id, name, title, url }) => (
              <SocialRow
                key={id}
                name={name}
                title={title}
                onPress={() => onSocialLinkPress?.(url)}
                testID={`${testID}-social-${name}`}
              />
            ))}
          </View>
        </>
      )}
    </View>
  );
}
