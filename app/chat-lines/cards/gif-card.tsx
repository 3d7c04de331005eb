/*
 * Shows one GIF whole, scaled to fit a full-width box 200 high, with its text centred below. The
 * image has an empty alt, so that text is its only description.
 */
import { StyleSheet, View } from 'react-native';
import type { ChatGif } from '#app/chat';
import { CoreImage, CoreText } from '#app/components';
import { useGifSource } from '../parts/gif-attachment';

const styles = StyleSheet.create({ card: { gap: 16 }, image: { width: '100%', height: 200 } });

/** A message's GIF, enlarged, with its description. */
export const GifCard = ({ url, text }: Pick<ChatGif, 'url' | 'text'>) => (
  <View style={styles.card} testID="gif-card">
    <CoreImage src={useGifSource(url)} alt="" resizeMode="contain" style={styles.image} />
    <CoreText bold textAlign="center">
      {text}
    </CoreText>
  </View>
);
