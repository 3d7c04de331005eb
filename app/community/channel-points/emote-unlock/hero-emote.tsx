import { StyleSheet } from 'react-native';
import { CoreImage } from '#app/components';
import { makeEmoteURL } from '#app/emotes';

const styles = StyleSheet.create({ hero: { width: 56, height: 56 } });

/** An emote as the centrepiece of a step. */
export function HeroEmote({ emoteID, alt, testID }: { emoteID: string; alt: string; testID: string }) {
  return (
    <CoreImage
      src={makeEmoteURL(emoteID, 3)}
      alt={alt}
      resizeMode="contain"
      style={styles.hero}
      testID={testID}
    />
  );
}
