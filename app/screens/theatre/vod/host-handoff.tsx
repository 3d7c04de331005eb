import { useEffect, useState } from 'react';
import { FormattedMessage } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, LoadingSpinner } from '#app/components';
import { hostNavigation } from '#app/host';
import { useLatestRef } from '#app/platform';

const messages = defineMessages({
  unavailable: { id: 'JL18jE', defaultMessage: "This video isn't available here." },
});

export const VodUnavailableSurface = ({ testID }: { testID?: string }) => (
  <View style={styles.surface} testID={testID}>
    <CoreText textAlign="center">
      <FormattedMessage {...messages.unavailable} />
    </CoreText>
  </View>
);

export interface VodHostHandoffProps {
  videoId: string;
  /** Where to begin. */
  timestampSeconds?: number;
}

/** Gives a past broadcast to the host, which shows it on a screen of its own. Each video is given once. */
export function VodHostHandoff({ videoId, timestampSeconds }: VodHostHandoffProps) {
  const [isTaken, setTaken] = useState<boolean | null>(null);
  const timestamp = useLatestRef(timestampSeconds);
  useEffect(() => setTaken(hostNavigation.openVod(videoId, timestamp.current)), [videoId, timestamp]);
  if (isTaken === false) return <VodUnavailableSurface testID="vod-host-handoff" />;
  return (
    <View style={styles.surface} testID="vod-host-handoff">
      <LoadingSpinner />
    </View>
  );
}

const styles = StyleSheet.create({
  surface: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
