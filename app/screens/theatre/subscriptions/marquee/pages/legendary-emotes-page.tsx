/*
 * Draws the page that promotes legendary emotes: a still picture of an open chest beside two
 * texts. It lays these out in a row, so it doesn't use MarqueePageFrame, but it takes its height,
 * background and dimming from the same module to match the other pages. The exported page picks
 * the layout from the orientation, and the inner component derives the chest size and the title's
 * line limit from it.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreImage, defineMessages, GradientScrim, spacing } from '#app/components';
import { openChestStillStyle, openChestStillURL } from '#app/emotes/chests';
import { useOrientation } from '#app/host';
import { DIMMING, MARQUEE_BACKGROUND, MarqueeText, useMarqueePageHeight } from './frame';

/**
 * The widths of the chest. Both fit the page's fixed height: 56 in the 80 of landscape, and 84 in
 * the 120 of portrait.
 */
const CHEST_SIZE = { compact: 56, page: 84 };

const messages = defineMessages({
  title: { id: 'LegendaryEmotesUpsell.title', defaultMessage: 'Collect legendary emotes' },
  detail: {
    id: 'LegendaryEmotesUpsell.detail',
    defaultMessage: 'Support this channel to earn chests with rare emotes inside.',
  },
});

interface LegendaryEmotesUpsellProps {
  /**
   * Tied to the keys of CHEST_SIZE, so a new layout needs a size there first.
   */
  layout: keyof typeof CHEST_SIZE;
  height: number;
  testID: string;
}

/**
 * The height comes from the caller, and anything taller is clipped by the page style.
 */
function LegendaryEmotesUpsell({ layout, height, testID }: LegendaryEmotesUpsellProps) {
  const { formatMessage } = useIntl();
  const size = CHEST_SIZE[layout];
  return (
    <View style={[styles.page, { height }]} testID={testID}>
      <GradientScrim stops={DIMMING} />
      <View style={[styles.chest, { width: size }]}>
        <CoreImage src={openChestStillURL()} alt="" style={openChestStillStyle(size)} />
      </View>
      <View style={styles.texts}>
        <MarqueeText numberOfLines={layout === 'compact' ? 1 : 2}>
          {formatMessage(messages.title)}
        </MarqueeText>
        <MarqueeText type="caption" numberOfLines={2}>
          {formatMessage(messages.detail)}
        </MarqueeText>
      </View>
    </View>
  );
}

export function MarqueeLegendaryEmotesPage() {
  return (
    <LegendaryEmotesUpsell
      layout={useOrientation().isLandscape ? 'compact' : 'page'}
      height={useMarqueePageHeight()}
      testID="marquee-legendary-emotes-page"
    />
  );
}

/**
 * The texts may shrink but the chest has a fixed width, so on a narrow screen the texts wrap and
 * the picture keeps its size.
 */
const styles = StyleSheet.create({
  page: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: spacing.s0200,
    paddingHorizontal: spacing.s0200,
    overflow: 'hidden',
    backgroundColor: MARQUEE_BACKGROUND,
  },
  chest: { alignItems: 'center', justifyContent: 'center' },
  texts: { flexShrink: 1, justifyContent: 'center' },
});
