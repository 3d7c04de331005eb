import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  CheckBox,
  ConfirmationDialog,
  CoreText,
  defineMessages,
  type HostedSheetProps,
  IconPopout,
  radii,
  useTheme,
} from '#app/components';
import { useKeyedState } from '#app/platform';
import { setStorageValue } from '#app/storage';
import { chatLinkConfirmationDismissed, openChatLinkTarget } from './links';

const messages = defineMessages({
  title: { id: 'ChatLink.title', defaultMessage: 'You are leaving Vexora' },
  body: { id: 'ChatLink.body', defaultMessage: 'Only open links from people you trust. This one leads to:' },
  dontAsk: { id: 'ChatLink.dontAsk', defaultMessage: "Don''t ask again" },
  open: { id: 'ChatLink.open', defaultMessage: 'Open link' },
});

const styles = StyleSheet.create({
  picture: {
    width: 160,
    height: 160,
    marginBottom: 16,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.rounded,
  },
  row: { flexDirection: 'row', justifyContent: 'center', paddingTop: 8 },
});

/** The least window height that has room for the illustration; the link and the buttons come first. */
const LEAST_HEIGHT_FOR_PICTURE = 500;

/** Asks before a link takes the viewer to somebody else's page. */
export function LinkConfirmationDialog({ visible, onClose, url }: HostedSheetProps & { url: string }) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const hasPicture = useWindowDimensions().height >= LEAST_HEIGHT_FOR_PICTURE;
  // A tick that was cancelled doesn't count the next time.
  const [isTicked, setTicked] = useKeyedState(visible, false);
  return (
    <ConfirmationDialog
      show={visible}
      title={formatMessage(messages.title)}
      actionButtonProps={{
        label: formatMessage(messages.open),
        onAction() {
          if (isTicked) setStorageValue(chatLinkConfirmationDismissed, true);
          openChatLinkTarget(url);
        },
      }}
      onRequestClose={onClose}
      testID="link-confirmation"
    >
      {hasPicture && (
        <View style={[styles.picture, { backgroundColor: colors.backgroundAlt2 }]}>
          <IconPopout size={64} fillColor="fillBrand" />
        </View>
      )}
      <CoreText color="alt">{formatMessage(messages.body)}</CoreText>
      <CoreText bold numberOfLines={3} testID="link-confirmation-url">
        {url}
      </CoreText>
      <View style={styles.row}>
        <CheckBox
          checked={isTicked}
          onChange={() => setTicked(!isTicked)}
          label={formatMessage(messages.dontAsk)}
        />
      </View>
    </ConfirmationDialog>
  );
}
