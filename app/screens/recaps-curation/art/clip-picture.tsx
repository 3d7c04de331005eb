import { StyleSheet, View } from 'react-native';
import { CoreImage, IconClip, useTheme } from '#app/components';

/** Fills its parent with a clip's thumbnail, over a placeholder for one that is missing or fails. */
export function ClipPicture({ url }: { url: string | null | undefined }) {
  const backgroundColor = useTheme().colors.backgroundAlt2;
  return (
    <View style={[StyleSheet.absoluteFill, styles.centred, { backgroundColor }]}>
      <IconClip size={20} fillColor="textAlt2" />
      {url ? <CoreImage src={url} alt="" resizeMode="cover" style={StyleSheet.absoluteFill} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({ centred: { alignItems: 'center', justifyContent: 'center' } });
