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
  /** The second at which to start. */
  timestampSeconds?: number;
}

export const WaitingSurface = ({ testID }: { testID: string }) => (
  <View style={styles.surface} testID={testID}>
    <LoadingSpinner />
  </View>
);

/** Calls `open` once for each video, and shows a notice when no host took the video. */
export function Handoff({ videoId, open }: { videoId: string; open(): boolean }) {
  const [isTaken, setTaken] = useState<boolean | null>(null);
  const latestOpen = useLatestRef(open);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each video is handed off once
  useEffect(() => setTaken(latestOpen.current()), [videoId, latestOpen]);
  const Surface = isTaken === false ? VodUnavailableSurface : WaitingSurface;
  return <Surface testID="vod-host-handoff" />;
}

/** Gives a past broadcast to the host, which shows it on a screen of its own. */
export const VodHostHandoff = ({ videoId, timestampSeconds }: VodHostHandoffProps) => (
  <Handoff videoId={videoId} open={() => hostNavigation.openVod(videoId, timestampSeconds)} />
);

const styles = StyleSheet.create({
  surface: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
