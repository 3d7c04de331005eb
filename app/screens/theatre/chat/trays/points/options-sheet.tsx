import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { MenuRow } from '#app/community/channel-points/reward-center';
import {
  BottomSheet,
  createThemeStyles,
  defineMessages,
  IconNotificationInfoHollow,
  IconReport,
  SIDE_IN_LANDSCAPE,
  useDeferUntilClosed,
  useTheme,
} from '#app/components';
import { openLegalLink } from '#app/host';
import { endpoints, useIsOwnChannel } from '#app/platform';
import { channelState, useChannel, useChannelState } from '#app/theatre-session';
import { useOpenChatReport } from '../../room';

const GUIDE_PATH = '/s/article/channel-points-guide';

const messages = defineMessages({
  title: { id: 'PointsOptions.title', defaultMessage: 'Options' },
  guide: { id: 'PointsOptions.guide', defaultMessage: 'Channel Points Guide' },
  report: { id: 'PointsOptions.report', defaultMessage: 'Report Rewards' },
});

const stylesOf = createThemeStyles(({ colors, radii, spacing }) =>
  StyleSheet.create({
    card: {
      marginBottom: spacing.s0200,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundAlt2,
      overflow: 'hidden',
    },
  }),
);

/** Whether `ChannelPointsOptionsSheet` is open. */
export const pointsOptions = channelState(false);

export function ChannelPointsOptionsSheet() {
  const { id: channelID = '', displayName: channelDisplayName } = useChannel();
  const [visible, setVisible] = useChannelState(pointsOptions);
  const onClose = () => setVisible(false);
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose });
  const openReport = useOpenChatReport();
  const isOwnChannel = useIsOwnChannel(channelID);
  const guide = formatMessage(messages.guide);
  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      title={formatMessage(messages.title)}
      testID="channel-points-options"
    >
      <View style={styles.card}>
        <MenuRow
          icon={<IconNotificationInfoHollow size={20} fillColor="textBase" />}
          label={guide}
          onPress={() => deferUntilClosed(() => openLegalLink(endpoints().help + GUIDE_PATH, guide))}
          testID="channel-points-options-guide"
        />
        {!isOwnChannel && (
          <MenuRow
            icon={<IconReport size={20} fillColor="textBase" />}
            label={formatMessage(messages.report)}
            onPress={() =>
              deferUntilClosed(() =>
                openReport({
                  targetUserID: channelID,
                  channelID,
                  channelDisplayName,
                  contentType: 'USER_REPORT',
                }),
              )
            }
            testID="channel-points-options-report"
          />
        )}
      </View>
    </BottomSheet>
  );
}
