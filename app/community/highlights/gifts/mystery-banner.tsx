import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, spacing } from '#app/components';
import { HIGHLIGHT_CHROME_RESERVE_PX, HighlightFootBar } from '../card';
import { boldChunk } from '../notice';
import type { HighlightRendererProps } from '../registry';
import { lifetimeCountdown } from '../store';
import { GiftEmblem, gifterName } from './gift-parts';
import { bannerDurationSeconds, type MysteryGiftPayload } from './model';

const messages = defineMessages({
  toCommunity: {
    id: 'MysteryGiftBanner.toCommunity',
    defaultMessage: '<b>{name}</b> is gifting {count, plural, one {# sub} other {# subs}} to the community!',
  },
  toFollowers: {
    id: 'MysteryGiftBanner.toFollowers',
    defaultMessage:
      '<b>{name}</b> is gifting {count, plural, one {# sub} other {# subs}} to followers who are watching!',
  },
});

export function MysterySubGiftHighlightRenderer({ highlight }: HighlightRendererProps<MysteryGiftPayload>) {
  const gift = highlight.event.payload;
  return (
    <MysteryGiftBanner
      {...gift}
      duration={lifetimeCountdown(highlight)?.duration ?? bannerDurationSeconds(gift.mysteryGiftCount)}
      endTimeMs={highlight.expiresAt}
      progressKey={`${highlight.id}:${highlight.expiresAt ?? ''}`}
      testID="highlight-mystery-sub-gift"
    />
  );
}

interface MysteryGiftBannerProps
  extends Pick<
    MysteryGiftPayload,
    'gifterDisplayName' | 'mysteryGiftCount' | 'isAnonymous' | 'giftToLiveFollowers'
  > {
  /** How long the banner's countdown runs, in seconds. */
  duration: number;
  endTimeMs: number | undefined;
  /** A new key restarts the bar. */
  progressKey: string;
  testID: string;
}

function MysteryGiftBanner({ duration, endTimeMs, progressKey, testID, ...gift }: MysteryGiftBannerProps) {
  const intl = useIntl();
  const values = { name: gifterName(intl, gift), count: gift.mysteryGiftCount, b: boldChunk };
  return (
    <View testID={testID}>
      <View style={styles.row}>
        <GiftEmblem />
        <View style={styles.text}>
          <CoreText>
            {intl.formatMessage(
              gift.giftToLiveFollowers ? messages.toFollowers : messages.toCommunity,
              values,
            )}
          </CoreText>
        </View>
      </View>
      <HighlightFootBar key={progressKey} duration={duration} endTimeMs={endTimeMs} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    paddingEnd: HIGHLIGHT_CHROME_RESERVE_PX,
  },
  text: { flex: 1, minWidth: 0 },
});
