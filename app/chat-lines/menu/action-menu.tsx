import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreText,
  DropDownMenu,
  DropDownMenuHeading,
  defineMessages,
  radii,
  useIsLargeText,
} from '#app/components';
import { useGifSource } from '../parts/gif-attachment';
import { MESSAGE_MENU_ENTRIES } from './entries';
import type { ChatMessageActionMenuProps } from './types';

const messages = defineMessages({
  label: { id: 'MessageMenu.label', defaultMessage: 'Message actions' },
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12, paddingVertical: 8 },
  gif: { width: 72, height: 72, borderRadius: radii.medium },
  title: { flexShrink: 1 },
});

const GifHeader = ({ url, text }: { url: string; text: string }) => (
  <View style={styles.header} testID="chat-message-menu-gif">
    <CoreImage src={useGifSource(url)} alt="" style={styles.gif} />
    <View style={styles.title}>
      <CoreText bold numberOfLines={3}>
        {text}
      </CoreText>
    </View>
  </View>
);

/** What a long press on a message offers, anchored at its row. */
export function ChatMessageActionMenu(props: ChatMessageActionMenuProps) {
  const { redacted, gifPreview } = props;
  return (
    <DropDownMenu
      show={props.visible}
      anchorRef={props.anchorRef}
      size={useIsLargeText() ? 'md' : 'sm'}
      onRequestClose={props.onDismiss}
      accessibilityLabel={useIntl().formatMessage(messages.label)}
      testID="chat-message-menu"
    >
      {(!redacted || props.moderation) && <DropDownMenuHeading>{props.displayName}</DropDownMenuHeading>}
      {!redacted && gifPreview && <GifHeader {...gifPreview} />}
      {Object.entries(MESSAGE_MENU_ENTRIES).map(([name, Entry]) => (
        <Entry key={name} {...props} />
      ))}
    </DropDownMenu>
  );
}
