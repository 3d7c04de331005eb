import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { StatusText } from '#app/components';
import { useControllerState } from '#app/platform';
import { castController } from '#app/player';
import { messages } from './messages';
import { useCastPlaybackState } from './playback';

interface CastingIndicatorProps {
  /** The device's name. Defaults to the one that the host reports. */
  deviceName?: string;
  testID?: string;
}

/** Names the device that plays the stream. Renders nothing while the phone plays it. */
export function CastingIndicator({ deviceName, testID = 'casting-indicator' }: CastingIndicatorProps) {
  const { formatMessage } = useIntl();
  const { isExternalPlayback } = useCastPlaybackState();
  const reportedName = useControllerState(castController, castController.getDeviceName);
  if (!isExternalPlayback) return null;
  return (
    <View style={styles.row} pointerEvents="none" testID={testID}>
      <StatusText type="caption" color="overlay" numberOfLines={1} overMediaShadow>
        {formatMessage(messages.playingOn, {
          deviceName: deviceName || reportedName || formatMessage(messages.unnamedDevice),
        })}
      </StatusText>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 } });
