import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, radii } from '#app/components';
import { MarqueeChannelSupportPage, useMarqueeAccentColor } from '../marquee';
import { useBenefitsMarqueeData } from '../marquee/data';
import { GhostTileOverlay } from '../pieces';
import { resolveGhostTileTint } from './ghost-tint';

const messages = defineMessages({
  support: { id: 'SingleGift.support', defaultMessage: 'Your gift supports {channelName}' },
});

const styles = StyleSheet.create({ banner: { borderRadius: radii.large, overflow: 'hidden' } });

interface GiftBannerProps {
  channelID: string;
  channelName: string;
  isAnonymous: boolean;
}

/** The channel's own marquee page, under the ghost pattern for an anonymous gift. */
export function GiftBanner({ channelID, channelName, isAnonymous }: GiftBannerProps) {
  const { formatMessage } = useIntl();
  const { data } = useBenefitsMarqueeData({ channelID });
  const accentColor = useMarqueeAccentColor(data?.brandColor ?? '');
  // The marquee's ground is dark in both appearances.
  const tint = resolveGhostTileTint(accentColor, 'dark');
  return (
    <View style={styles.banner}>
      <MarqueeChannelSupportPage
        isActive
        channelName={channelName}
        avatarUrl={data?.avatarUrl || undefined}
        accentColor={accentColor}
        messageOverride={formatMessage(messages.support, { channelName })}
      />
      {isAnonymous && <GhostTileOverlay tint={tint} testID="single-gift-ghosts" />}
    </View>
  );
}
