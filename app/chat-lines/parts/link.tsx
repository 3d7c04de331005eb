import { StyleSheet, type TextStyle } from 'react-native';
import { createThemeStyles, useTheme } from '#app/components';
import { links, noop } from '#app/platform';
import { useChatLineHost } from '../surroundings/host-context';
import { useInsideEventLineGroup } from '../surroundings/row-settings';
import { InlineText } from './elements';

/** Opens a link. Failures are ignored: the viewer sees that nothing opened. */
export function openChatLink(url: string, openURL?: (url: string) => void): void {
  if (openURL) openURL(url);
  else void links().openURL(url).catch(noop);
}

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({ link: { color: colors.textLink, textDecorationLine: 'underline' } }),
);

export interface LinkPartProps {
  text: string;
  /** The address to open; defaults to the link's text. */
  url?: string;
  /** Opens the link, in place of the line host's `openURL`. */
  openURL?: (url: string) => void;
  style?: TextStyle;
}

export function LinkPart({ text, url = text, openURL, style }: LinkPartProps) {
  const host = useChatLineHost();
  const { link } = stylesOf(useTheme());
  // Inside an event line, the line itself offers the link as an accessibility action.
  const role = useInsideEventLineGroup() ? 'none' : 'link';
  return (
    <InlineText
      style={style ? { ...link, ...style } : link}
      onPress={() => openChatLink(url, openURL ?? host.openURL)}
      accessibilityRole={role}
      // A direction override before an address would make it read as another one.
      isLeftToRight={url.endsWith(text)}
      testID="chat-link"
    >
      {text}
    </InlineText>
  );
}
