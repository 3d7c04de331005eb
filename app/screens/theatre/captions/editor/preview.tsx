/*
 * Draws one sample line in the style being edited. It resolves the style as the overlay does and
 * nests window, line box and text in the same order with the shared `captionBoxes`, so a change to
 * those boxes reaches both.
 */
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import { type CaptionStyle, resolveCaptionStyle } from '#app/theatre-session';
import { captionBoxes } from '../overlay';
import { messages } from './messages';

/** The preview's background. It stands for the video, so it doesn't follow the theme. */
export const PREVIEW_BACKGROUND = '#222';

export function CaptionStylePreview({ style }: { style: CaptionStyle }) {
  const { formatMessage } = useIntl();
  // Resolves again only when `style` is another object. An edit must therefore pass a copy, as
  // StyleTabs does; a style changed in place would leave the old sample standing.
  const resolved = useMemo(() => resolveCaptionStyle(style), [style]);
  return (
    <View style={styles.frame} testID="caption-settings-preview">
      <View style={resolved.windowContainer}>
        <View style={[captionBoxes.window, resolved.window]}>
          <View style={[captionBoxes.line, resolved.lineBox]} testID="caption-settings-preview-box">
            <Text allowFontScaling={false} style={resolved.text} testID="caption-settings-preview-text">
              {formatMessage(messages.sample)}
            </Text>
          </View>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    justifyContent: 'center',
    minHeight: 72,
    marginBottom: 8,
    paddingVertical: 20,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: PREVIEW_BACKGROUND,
  },
});
