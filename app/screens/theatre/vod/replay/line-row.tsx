import { memo } from 'react';
import { FormattedMessage, useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import { readableColor } from '#app/chat';
import {
  CoreInteractive,
  CoreText,
  FSI,
  fontFamily,
  IconMore,
  MAX_FONT_SIZE_MULTIPLIER,
  PDI,
  pinToLayoutDirection,
  spacing,
} from '#app/components';
import { useStorage } from '#app/storage';
import { chatReadableColorsEnabled } from '../../chat/room';
import type { ReplayLine } from '../data';
import { messages } from './messages';
import { replayLineText } from './rules';

interface ReplayLineRowProps {
  line: ReplayLine;
  onOverflow(line: ReplayLine): void;
  testID: string;
}

export const ReplayLineRow = memo(function ReplayLineRow({ line, onOverflow, testID }: ReplayLineRowProps) {
  const { formatMessage } = useIntl();
  const { userColor } = line;
  const isReadable = useStorage(chatReadableColorsEnabled).value;
  const color = userColor && isReadable ? readableColor(userColor, 'dark') : userColor;
  const name = (
    <Text maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER} style={[styles.name, color !== null && { color }]}>
      {pinToLayoutDirection(FSI + line.commenterDisplayName + PDI)}
    </Text>
  );
  return (
    <View style={styles.row} testID={testID}>
      <View style={styles.text}>
        <CoreText overMediaShadow>
          {/* The author may have closed their account since. */}
          {line.commenterDisplayName ? (
            <FormattedMessage {...messages.line} values={{ name, message: replayLineText(line) }} />
          ) : (
            replayLineText(line)
          )}
        </CoreText>
      </View>
      <CoreInteractive
        accessibilityLabel={formatMessage(messages.options)}
        hitSlop={8}
        onPress={() => onOverflow(line)}
        style={styles.overflow}
        testID={`${testID}-overflow`}
      >
        <IconMore size={16} fillColor="textOverlayAlt" />
      </CoreInteractive>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100, paddingVertical: spacing.s0050 },
  text: { flex: 1 },
  name: { fontFamily: fontFamily.bodySemibold },
  overflow: { padding: spacing.s0050 },
});
