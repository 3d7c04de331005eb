import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, defineMessages, SIDE_IN_LANDSCAPE, type Theme, ThemeProvider } from '#app/components';
import { channelNameOrFallback } from '../texts';
import { RewardCenterFTUE } from './reward-center-ftue';

const messages = defineMessages({
  title: { id: 'ChannelPointsFtue.title', defaultMessage: '{channelDisplayName}’s Rewards' },
  dismiss: { id: 'ChannelPointsFtue.dismiss', defaultMessage: 'Dismiss' },
});

const styles = StyleSheet.create({
  body: { flex: 1, justifyContent: 'space-between', paddingTop: 4, paddingBottom: 24 },
});

interface ChannelPointsFtueSheetProps {
  appTheme: Theme;
  visible: boolean;
  channelDisplayName: string;
  pointsName: string;
  onDismiss(): void;
  onClosed(): void;
  onGetStarted(): void;
}

export function ChannelPointsFtueSheet(props: ChannelPointsFtueSheetProps) {
  const { appTheme, visible, pointsName, onDismiss, onGetStarted } = props;
  const intl = useIntl();
  const channelDisplayName = channelNameOrFallback(intl, props.channelDisplayName);
  return (
    <ThemeProvider theme={appTheme}>
      <BottomSheet
        {...SIDE_IN_LANDSCAPE}
        visible={visible}
        onClose={onDismiss}
        onClosed={props.onClosed}
        title={intl.formatMessage(messages.title, { channelDisplayName })}
        titleAlignment="center"
        headerActionsEnd={
          <BottomSheet.HeaderCloseAction
            accessibilityLabel={intl.formatMessage(messages.dismiss)}
            onPress={onDismiss}
            testID="chat-channel-points-ftue-close"
          />
        }
        resizable={false}
        scrollable={false}
        dismissOnDrag
        initialDetent={50}
        testID="channel-points-ftue-sheet"
      >
        <View style={styles.body}>
          <RewardCenterFTUE
            channelDisplayName={channelDisplayName}
            pointsName={pointsName}
            onGetStarted={onGetStarted}
          />
        </View>
      </BottomSheet>
    </ThemeProvider>
  );
}
