import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, spacing, useTheme } from '#app/components';
import { useControllerState } from '#app/platform';
import { type AdStateController, adState as appAdState } from '#app/player';

const messages = defineMessages({
  preroll: {
    id: 'c9xbkJ',
    defaultMessage: 'Catch <b>{channel}</b> right after this ad break; stick around to support the stream!',
  },
  midroll: {
    id: 'B4GamT',
    defaultMessage: '<b>{channel}</b> is taking an ad break; stick around to support the stream!',
  },
});

interface AdMetadataAnnotationProps {
  channelName?: string;
  /** Whether an ad plays, in place of what the ad state reports. */
  adIsPlaying?: boolean;
  adState?: AdStateController;
  testID?: string;
}

/** The band that says, during an in-stream ad, that the channel is on an ad break. */
export function CorvaleAdMetadataAnnotation(props: AdMetadataAnnotationProps) {
  const { channelName = '', adState = appAdState, testID = 'theatre-ad-metadata-annotation' } = props;
  const { formatMessage } = useIntl();
  const backgroundColor = useTheme().colors.backgroundBody;
  const rollType = useControllerState(adState, () => {
    const state = adState.getState();
    return state.playing ? (state.ad.rollType?.toUpperCase() ?? '') : null;
  });
  if (!(props.adIsPlaying ?? rollType !== null)) return null;
  const message = rollType === 'MIDROLL' || rollType === 'POSTROLL' ? messages.midroll : messages.preroll;
  return (
    <View style={[styles.band, { backgroundColor }]} pointerEvents="none" testID={testID}>
      <CoreText textAlign="right">
        {formatMessage(message, {
          channel: channelName,
          b: (name) => (
            <CoreText key="channel" bold>
              {name}
            </CoreText>
          ),
        })}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    alignSelf: 'stretch',
    alignItems: 'flex-end',
    paddingHorizontal: spacing.s0200,
    paddingVertical: spacing.s0100,
  },
});
