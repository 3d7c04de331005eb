import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BounceLoop, Button, CoreText, defineMessages, spacing } from '#app/components';
import { ConfettiOverlay } from '#app/components/confetti';
import { RewardCenterCTA } from '../reward-center';
import { HeroEmote } from './hero-emote';

const TEST_ID = 'emote-unlock-success';
const CONFETTI_COUNT = 60;

const messages = defineMessages({
  unlocked: {
    id: 'EmoteUnlock.unlocked',
    defaultMessage:
      'Congratulations! You can now use {emoteToken} for 24 hours from the emote picker. Happy emote-ing!',
  },
  modified: {
    id: 'EmoteUnlock.modified',
    defaultMessage: 'You can now use this emote for 24 hours from the emote picker. Happy emote-ing!',
  },
  share: { id: 'EmoteUnlock.share', defaultMessage: 'Share Your Emote' },
  shareModified: { id: 'EmoteUnlock.shareModified', defaultMessage: 'Share Your New Emote' },
});

const styles = StyleSheet.create({ hero: { width: '100%', alignItems: 'center', gap: spacing.s0100 } });

/** Says that an emote is unlocked. A modified one has no name that could be typed. */
export const emoteUnlockedText = (intl: IntlShape, emoteToken: string, isModified = false): string =>
  intl.formatMessage(isModified ? messages.modified : messages.unlocked, { emoteToken });

interface EmoteUnlockSuccessBodyProps {
  emote: { emoteID: string; token: string };
  onShare?(): void;
  modified?: boolean;
}

export function EmoteUnlockSuccessBody({ emote, onShare, modified = false }: EmoteUnlockSuccessBodyProps) {
  const intl = useIntl();
  return (
    <RewardCenterCTA
      message={
        <CoreText color="alt-2" testID={`${TEST_ID}-message`}>
          {emoteUnlockedText(intl, emote.token, modified)}
        </CoreText>
      }
      button={
        onShare && (
          <Button fullWidth size="large" onPress={() => onShare()} testID="emote-unlock-share">
            {intl.formatMessage(modified ? messages.shareModified : messages.share)}
          </Button>
        )
      }
      overlay={<ConfettiOverlay confettiCount={CONFETTI_COUNT} />}
      testID={TEST_ID}
    >
      <View style={styles.hero}>
        <BounceLoop testID={`${TEST_ID}-bounce`}>
          <HeroEmote emoteID={emote.emoteID} alt="" testID={`${TEST_ID}-emote`} />
        </BounceLoop>
        <CoreText bold testID={`${TEST_ID}-token`}>
          {emote.token}
        </CoreText>
      </View>
    </RewardCenterCTA>
  );
}
