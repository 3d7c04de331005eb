import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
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
import { readDestination } from './destination';
import { chatLinkConfirmationDismissed, openChatLinkTarget } from './links';

const messages = defineMessages({
  title: { id: 'ChatLink.title', defaultMessage: 'You are leaving Vexora' },
  advice: { id: 'ChatLink.advice', defaultMessage: 'Only open links from people you trust.' },
  dontAsk: { id: 'ChatLink.dontAsk', defaultMessage: "Don''t ask again" },
  open: { id: 'ChatLink.open', defaultMessage: 'Open link' },
});

const styles = StyleSheet.create({
  picture: {
    width: 160,
    height: 160,
    marginBottom: 8,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.rounded,
  },
  row: { flexDirection: 'row', justifyContent: 'center', paddingTop: 8 },
});

/** A longer host, which nobody reads by its beginning, stays small, so that its end shows without scrolling. */
const LONGEST_ENLARGED_HOST = 60;

/** Asks before a link takes the viewer to somebody else's page. */
export function LinkConfirmationDialog({ visible, onClose, url }: HostedSheetProps & { url: string }) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  // A tick that was cancelled doesn't count the next time.
  const [isTicked, setTicked] = useKeyedState(visible, false);
  const { host, address } = readDestination(url);
  const maxFontSizeMultiplier = host.length > LONGEST_ENLARGED_HOST ? 1 : undefined;
  return (
    <ConfirmationDialog
      show={visible}
      title={formatMessage(messages.title)}
      picture={
        <View style={[styles.picture, { backgroundColor: colors.backgroundAlt2 }]}>
          <IconPopout size={64} fillColor="fillBrand" />
        </View>
      }
      actionButtonProps={{
        label: formatMessage(messages.open),
        onAction() {
          if (isTicked) setStorageValue(chatLinkConfirmationDismissed, true);
          openChatLinkTarget(address);
        },
      }}
      onRequestClose={onClose}
      testID="link-confirmation"
    >
      <CoreText bold maxFontSizeMultiplier={maxFontSizeMultiplier} testID="link-confirmation-host">
        {host}
      </CoreText>
      <CoreText
        type="caption"
        color="alt-2"
        maxFontSizeMultiplier={maxFontSizeMultiplier}
        numberOfLines={2}
        testID="link-confirmation-url"
      >
        {address}
      </CoreText>
      <CoreText color="alt">{formatMessage(messages.advice)}</CoreText>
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
