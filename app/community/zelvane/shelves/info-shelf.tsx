import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  defineMessages,
  IconCheck,
  type IconComponent,
  IconGift,
  IconStar,
  IconTrophy,
} from '#app/components';
import type { ZelvanePayload } from '../../kernel';
import { useStartingVariantMessage } from '../texts';
import { useZelvaneCardStyle } from './frames';

const messages = defineMessages({
  eligible: { id: 'ZelvaneInfo.eligible', defaultMessage: 'You qualify for the rewards of this train' },
  join: { id: 'ZelvaneInfo.join', defaultMessage: 'Sub, gift or use Zibs to qualify for rewards' },
  missed: { id: 'ZelvaneInfo.missed', defaultMessage: 'Join the next train to earn rewards' },
  discount: { id: 'ZelvaneInfo.discount', defaultMessage: 'Unlocked: {discount}% OFF Gift Subs' },
  gifts: { id: 'ZelvaneInfo.gifts', defaultMessage: 'Unlocked: emotes for some lucky viewers' },
  record: { id: 'ZelvaneInfo.record', defaultMessage: 'The record to beat is Level {level}' },
  newRecord: { id: 'ZelvaneInfo.newRecord', defaultMessage: 'This train holds the all-time record' },
});

const Fact = ({ Icon, text }: { Icon: IconComponent; text: string }) => (
  <View style={styles.fact}>
    <Icon size={16} />
    <View style={styles.text}>
      <CoreText type="caption">{text}</CoreText>
    </View>
  </View>
);

/** Whether the viewer qualifies, what the variant offers, and the record. */
export function ZelvaneInfoShelf({ payload }: { payload: ZelvanePayload }) {
  const { formatMessage } = useIntl();
  const { treasure, community, allTimeHigh } = payload.expanded ?? {};
  let offer = useStartingVariantMessage(payload);
  if (treasure?.reached) offer = formatMessage(messages.discount, { discount: treasure.discountPercentage });
  if (community?.reached) offer = formatMessage(messages.gifts);
  // The approach doesn't carry the variant's details, and the text's defaults would be a guess.
  const knowsOffer = offer !== '' && payload.zelvaneStatus !== 'approaching';
  const holdsRecord = payload.allTimeHighState === 'REACHED';
  return (
    <View style={useZelvaneCardStyle()} testID="highlight-zelvane-info">
      {payload.selfEligibleForRewards ? (
        <Fact Icon={IconCheck} text={formatMessage(messages.eligible)} />
      ) : (
        <Fact Icon={IconGift} text={formatMessage(payload.postEndPhase ? messages.missed : messages.join)} />
      )}
      {knowsOffer && <Fact Icon={IconStar} text={offer} />}
      {(holdsRecord || allTimeHigh) && (
        <Fact
          Icon={IconTrophy}
          text={formatMessage(holdsRecord ? messages.newRecord : messages.record, {
            level: allTimeHigh?.level,
          })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fact: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 2 },
  text: { flex: 1 },
});
