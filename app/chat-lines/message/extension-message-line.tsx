import { View } from 'react-native';
import type { ChatLineProps, LineOf } from '../line-renderers';
import { extensionKey } from '../model/extension-key';
import { ChatMessageRow } from './chat-message-row';

export interface ExtensionMessageLineProps
  extends Pick<ChatLineProps, 'badgeRegistry' | 'onPressEmote' | 'installedExtensionKeys'> {
  event: LineOf<'extensionmessage'>;
}

/** An extension's message, shown only if that version of the extension is installed. */
export function ExtensionMessageLine({ event, installedExtensionKeys, ...row }: ExtensionMessageLineProps) {
  const { extensionClientID, extensionVersion, displayName, body, color, badges, emotes, vmxSentTs } = event;
  if (!installedExtensionKeys?.has(extensionKey(extensionClientID, extensionVersion))) return null;
  const message = { displayName, body, color, badges, emotes, vmxSentTs, isAction: false };
  return (
    <View testID="chat-extensionmessage-line">
      <ChatMessageRow {...row} message={message} />
    </View>
  );
}
