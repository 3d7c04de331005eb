import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, spacing, useTextScale } from '#app/components';
import { isWebUrl, links, noop } from '#app/platform';
import { type ChannelProfileUser, useChannelProfileInteractionTracking } from '../core';
import { socialLinkIcon } from './social-icons';

const ROW_HEIGHT = 20;
/** Half the gaps between the links. */
const HIT_SLOP = { top: spacing.s0050, bottom: spacing.s0050, left: 5, right: 5 };

/** The channel's web links, in at most two rows. */
export function SocialLinks({ profile }: { profile: ChannelProfileUser }) {
  const trackTap = useChannelProfileInteractionTracking();
  const rowHeight = ROW_HEIGHT * Math.max(1, useTextScale());
  const shown = (profile.channel?.socialMedias ?? []).flatMap((link) =>
    link?.url && isWebUrl(link.url) ? [{ ...link, url: link.url }] : [],
  );
  if (shown.length === 0) return null;
  return (
    <View style={[styles.block, { maxHeight: 2 * rowHeight + spacing.s0100 }]}>
      {shown.map(({ id, name, title, url }) => {
        const Icon = socialLinkIcon(name, url);
        const label = title || name || url;
        return (
          <CoreInteractive
            key={id}
            accessibilityRole="link"
            accessibilityLabel={label}
            hitSlop={HIT_SLOP}
            style={[styles.link, { minHeight: rowHeight }]}
            onPress={() => {
              trackTap('profile_social_link');
              links().openURL(url).catch(noop);
            }}
            testID={`channel-profile-social-link-${id}`}
          >
            <Icon size={16} fillColor="textLink" />
            <View style={styles.label}>
              <CoreText type="caption" color="link" bold numberOfLines={1}>
                {label}
              </CoreText>
            </View>
          </CoreInteractive>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: spacing.s0125,
    rowGap: spacing.s0100,
    overflow: 'hidden',
  },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0050,
    maxWidth: '100%',
  },
  label: { flexShrink: 1 },
});
