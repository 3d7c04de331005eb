import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { fontFamily } from '#app/components';
import { EMOTE_SIZE } from '#app/emotes';
import { useChatDisplaySettings, useChatRowAnimates } from '../surroundings/row-settings';
import { CoalescedChatImage } from './coalesced-image';
import { useColoredText } from './colored-text';
import { InlineBox, InlineText } from './elements';

export const CHEER_SIZE = EMOTE_SIZE;

const styles = StyleSheet.create({
  amount: { fontFamily: fontFamily.bodySemibold },
  box: { width: CHEER_SIZE },
  image: { width: CHEER_SIZE, height: CHEER_SIZE },
});

const UNGROUPED = { useGrouping: false } as const;

export interface CheerPartProps {
  amount: number;
  imageURL?: string | null;
  imageURLStatic?: string | null;
  /** The amount's colour; defaults to the text's. */
  color?: string | null;
}

/** A cheermote's image and its amount. */
export function CheerPart({ amount, imageURL, imageURLStatic, color }: CheerPartProps) {
  const intl = useIntl();
  const { emoteAnimationsEnabled, useHighContrastColors } = useChatDisplaySettings();
  const colored = useColoredText(color, useHighContrastColors);
  const rowAnimates = useChatRowAnimates();
  const src = emoteAnimationsEnabled && rowAnimates ? imageURL : imageURLStatic;
  return (
    <InlineText style={color ? colored : styles.amount} testID="chat-cheer-amount">
      <InlineBox height={CHEER_SIZE} style={styles.box} testID="chat-cheer-image-wrapper">
        {src ? (
          <CoalescedChatImage
            src={src}
            alt=""
            resizeMode="contain"
            style={styles.image}
            testID="chat-cheer-image"
            holdPreviousImage
          />
        ) : null}
      </InlineBox>
      {intl.formatNumber(amount, UNGROUPED)}
    </InlineText>
  );
}
