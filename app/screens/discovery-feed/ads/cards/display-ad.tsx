import { useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { type LayoutRectangle, Pressable, StyleSheet, View } from 'react-native';
import { AdCreativeView, type CreativeClickOutcome } from '#app/ads/creative';
import { useClickGuard } from '#app/ads/requests';
import { CoreImage, useIsLayerOpen } from '#app/components';
import { useIsSeen, usePlatform } from '#app/platform';
import { adSkan, openFeedAdClickThrough } from '#app/player';
import type { DisplayAdBid } from '../model';
import { inFeedDisplayAdClickAvailability } from '../slots';
import { withFitViewportWidth } from './fit-viewport';
import { messages } from './messages';
import { FeedAdOverlay } from './overlay';
import { DISPLAY_AD_DWELL_SECONDS, useAdDwell } from './use-ad-dwell';
import { useSkanImpression } from './use-skan-impression';

interface DisplayAdProps {
  /** The ad to show. It must have HTML or an image. */
  bid: DisplayAdBid;
  /** Whether at least half of the ad is on a screen that the viewer sees. */
  isOnScreen: boolean;
  /** Whether the impression was counted, perhaps by an earlier mount. */
  isCounted: boolean;
  /** Whether the ad's text lies over the creative, since the card has no room for it below. */
  isFullPage?: boolean;
  onImpression(): void;
  onClick(): void;
  onCreativeError(description: string): void;
  onTransparencyPress(): void;
}

/** The largest size of the creative's shape within the box. A creative without a size fills it. */
function fitInto({ width, height }: DisplayAdBid, box: LayoutRectangle | null) {
  if (!box || width <= 0 || height <= 0) return styles.whole;
  const scale = Math.min(box.width / width, box.height / height);
  return { width: width * scale, height: height * scale };
}

/** A display ad's creative with its dwell and its click. Fills its parent. */
export function DisplayAd({ bid, isOnScreen, isCounted, isFullPage = false, ...on }: DisplayAdProps) {
  const { formatMessage } = useIntl();
  const { analytics } = usePlatform();
  const {
    creativeHtml,
    imageUrl = '',
    clickThroughUrl,
    advertiserName: advertiser,
    appMetadata,
    isAppAd,
  } = bid;
  const [box, setBox] = useState<LayoutRectangle | null>(null);
  const [isLoaded, setLoaded] = useState(false);
  // Not `isCounted`: a creative that remounts must not fire its pixels again.
  const [hasImpression, setHasImpression] = useState(false);

  const isCovered = useIsLayerOpen();
  const isSeen = useIsSeen() && isOnScreen && isLoaded && !isCovered;
  useSkanImpression(bid.skanMetadata, isSeen, adSkan);
  useAdDwell({
    armed: isSeen && !isCounted,
    dwellMs: DISPLAY_AD_DWELL_SECONDS * 1000,
    onDwellElapsed() {
      setHasImpression(true);
      on.onImpression();
    },
  });

  const acceptsPress = useClickGuard();
  const reportOutcome = (outcome: CreativeClickOutcome) =>
    analytics.trackAvailability(inFeedDisplayAdClickAvailability(outcome));
  function openClickThrough(): void {
    if (!acceptsPress()) return;
    on.onClick();
    reportOutcome(clickThroughUrl ? 'linkClicked' : 'error');
    if (clickThroughUrl) openFeedAdClickThrough(clickThroughUrl);
  }

  const html = useMemo(
    // The creative's own width: the web view scales it, and a rotation reloads nothing.
    () => creativeHtml && withFitViewportWidth(creativeHtml, bid.width),
    [creativeHtml, bid.width],
  );
  const label = advertiser
    ? formatMessage(messages.creativeOf, { advertiser })
    : formatMessage(messages.creative);
  return (
    <>
      <View
        style={[StyleSheet.absoluteFill, styles.centred]}
        onLayout={({ nativeEvent }) => setBox(nativeEvent.layout)}
      >
        <View style={fitInto(bid, box)}>
          {html ? (
            <AdCreativeView
              html={html}
              clickThroughUrl={clickThroughUrl}
              accessibilityLabel={label}
              hasImpression={hasImpression}
              onLoad={() => setLoaded(true)}
              onError={on.onCreativeError}
              onPress={on.onClick}
              onClickOutcome={reportOutcome}
              testID="feed-ad-creative"
            />
          ) : (
            <Pressable
              role="link"
              accessibilityLabel={label}
              onPress={openClickThrough}
              style={styles.whole}
              testID="feed-ad-creative"
            >
              <CoreImage
                src={imageUrl}
                alt=""
                resizeMode="contain"
                style={styles.whole}
                onLoad={() => setLoaded(true)}
                onError={() => on.onCreativeError('creative image failed to load')}
              />
            </Pressable>
          )}
        </View>
      </View>
      {(isAppAd || isFullPage) && (
        <FeedAdOverlay
          title={appMetadata?.title ?? bid.headline}
          description={appMetadata?.description ?? bid.subtext}
          isAppAd={isAppAd}
          onCtaPress={clickThroughUrl ? openClickThrough : undefined}
          onTransparencyPress={on.onTransparencyPress}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  whole: { width: '100%', height: '100%' },
});
