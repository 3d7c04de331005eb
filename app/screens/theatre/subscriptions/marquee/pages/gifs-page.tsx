import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { TierNumber } from '#app/commerce/subscriptions';
import { defineMessages } from '#app/components';
import { useOrientation } from '#app/host';
import { GifBrandArtwork } from '../../../chat/gifs/cards';
import { MarqueePageFrame, MarqueeText } from './frame';

const messages = defineMessages({
  unlock: { id: '9zbkfw', defaultMessage: 'Unlock GIFs in chat with Tier {tier, number}+' },
});

const styles = StyleSheet.create({
  // The artwork moves itself down in landscape, where it would lie under the caption.
  lifted: { transform: [{ translateY: -24 }] },
  caption: { alignSelf: 'center' },
});

/** The width at which a caption breaks into two lines of similar length. A third would cover the artwork. */
const widthOf = (caption: string): number => (caption.length > 34 ? 320 : 240);

export function MarqueeGifsPage({ tier }: { tier: TierNumber }) {
  const { formatMessage } = useIntl();
  const { isLandscape } = useOrientation();
  const caption = formatMessage(messages.unlock, { tier });
  return (
    <MarqueePageFrame
      art={
        <View style={[StyleSheet.absoluteFill, isLandscape && styles.lifted]}>
          <GifBrandArtwork variant="marquee" />
        </View>
      }
      caption={
        <View style={!isLandscape && [styles.caption, { maxWidth: widthOf(caption) }]}>
          <MarqueeText type="heading" numberOfLines={isLandscape ? 2 : undefined}>
            {caption}
          </MarqueeText>
        </View>
      }
      testID="marquee-gifs-page"
    />
  );
}
