import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CoreText, commonColors, darkTheme } from '#app/components';
import { CORVALE_ROW_GAP } from '../../dvr';
import { useIsCardAboveComposer } from '../../layout';
import { corvaleRailCircleStyle } from '../../video';
import { useHasCorvaleControls } from '../frame';
import {
  CORVALE_BUTTON_ROW_HEIGHT,
  CORVALE_COMPOSER_HEIGHT,
  corvaleChatSizeRailSpanStyle,
  corvaleRailSafeAreaBoxStyle,
} from './geometry';
import { CORVALE_CHAT_SIZE_OPTIONS, CORVALE_CHAT_SIZE_SET_LABEL, useChatSizeChoice } from './size-options';
import { useCorvaleChatSize, useCorvaleChatSizeRailDismiss, useCorvaleChatSizeStore } from './size-store';

/** Extends a button's touch area halfway to the next button. */
const HIT_SLOP = { top: CORVALE_ROW_GAP / 2, bottom: CORVALE_ROW_GAP / 2, left: 8, right: 8 };

interface CorvaleChatSizeRailProps {
  /** Whether the rail covers chat lines. Its buttons are then filled, and it has no caption. */
  overChat?: boolean;
  testID?: string;
}

/** The chat sizes as a column of round buttons. */
export function CorvaleChatSizeRail({
  overChat = false,
  testID = 'corvale-chat-size-rail',
}: CorvaleChatSizeRailProps) {
  const { formatMessage } = useIntl();
  const { size, choose } = useChatSizeChoice('rail');
  return (
    <View
      style={styles.rail}
      accessibilityRole="radiogroup"
      accessibilityLabel={formatMessage(CORVALE_CHAT_SIZE_SET_LABEL)}
      testID={testID}
    >
      {CORVALE_CHAT_SIZE_OPTIONS.map((option) => {
        const selected = option.value === size;
        const hasCaption = selected && !overChat;
        const label = formatMessage(option.label);
        const id = `${testID}-${option.value}`;
        return (
          <Pressable
            key={option.value}
            style={styles.row}
            hitSlop={HIT_SLOP}
            accessibilityRole="radio"
            aria-checked={selected}
            accessibilityLabel={hasCaption ? undefined : label}
            onPress={() => {
              choose(option);
              useCorvaleChatSizeStore.getState().keepRail();
            }}
            testID={id}
          >
            {hasCaption && (
              <CoreText type="caption" bold color="overlay">
                {label}
              </CoreText>
            )}
            <View
              style={corvaleRailCircleStyle(darkTheme.colors, { selected, overChat })}
              testID={`${id}-button`}
            >
              <option.Icon fillColor={commonColors.white} testID={`${id}-icon`} />
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}

/** Places the rail on the stage while it is shown. It makes way for a card, whose close button it would cover. */
export function CorvaleChatSizeRailHost() {
  useCorvaleChatSizeRailDismiss();
  const insets = useSafeAreaInsets();
  const size = useCorvaleChatSize();
  const hasScrubberRow = useHasCorvaleControls();
  const hasCard = useIsCardAboveComposer();
  const { isRailShown, hideRail } = useCorvaleChatSizeStore();
  // Else it would appear under the finger that closes the card.
  useEffect(() => {
    if (isRailShown && hasCard) hideRail();
  }, [isRailShown, hasCard, hideRail]);
  if (!isRailShown || hasCard) return null;
  return (
    <View style={corvaleRailSafeAreaBoxStyle(insets)} pointerEvents="box-none">
      <View
        style={[corvaleChatSizeRailSpanStyle(hasScrubberRow), hasScrubberRow && styles.aboveButtons]}
        pointerEvents="box-none"
      >
        <CorvaleChatSizeRail overChat={size !== 'none'} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  /** On a small phone, the middle of the span is where "Rotate" is. */
  aboveButtons: {
    justifyContent: 'flex-end',
    paddingBottom: CORVALE_COMPOSER_HEIGHT + CORVALE_BUTTON_ROW_HEIGHT,
  },
  rail: { alignItems: 'flex-end', gap: CORVALE_ROW_GAP },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: CORVALE_ROW_GAP },
});
