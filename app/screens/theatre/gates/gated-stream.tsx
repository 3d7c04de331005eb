import { StyleSheet, View } from 'react-native';
import { Avatar, CoreImage, CoreText, spacing } from '#app/components';

/** The stream behind a gate. */
export interface GatedStream {
  login: string;
  displayName: string;
  avatarURL?: string | null;
  title?: string | null;
  previewImageURL?: string | null;
}

/** Says whose stream a gate covers. */
export const GatedStreamHeader = ({ stream }: { stream: GatedStream }) => (
  <View style={styles.header} testID="gated-stream">
    <Avatar src={stream.avatarURL} userLogin={stream.login} alt="" size={80} />
    <View style={styles.texts}>
      <CoreText type="title" bold textAlign="center" numberOfLines={1}>
        {stream.displayName}
      </CoreText>
      {stream.title && (
        <CoreText color="alt" textAlign="center" numberOfLines={2}>
          {stream.title}
        </CoreText>
      )}
    </View>
  </View>
);

/** The stream's preview image, too blurred to show what it contains. */
export const GatedStreamPicture = ({ url }: { url: string }) => (
  <View style={styles.backdrop} pointerEvents="none" aria-hidden testID="gated-stream-picture">
    <CoreImage src={url} alt="" blurRadius={40} style={styles.picture} />
  </View>
);

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: spacing.s0150, marginBottom: spacing.s0400 },
  texts: { gap: spacing.s0025 },
  backdrop: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  // The blur fades out towards its edges, so they lie outside. Dim, so that texts over it can be read.
  picture: { position: 'absolute', inset: -48, opacity: 0.35 },
});
