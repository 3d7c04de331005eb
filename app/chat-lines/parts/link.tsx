import { StyleSheet, type TextStyle } from 'react-native';
import { createThemeStyles, useTheme } from '#app/components';
import { links, noop } from '#app/platform';
import { useInsideEventLineGroup } from '../settings/row-settings';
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
  /** Defaults to the link's text. */
  url?: string;
  openURL?: (url: string) => void;
  style?: TextStyle;
}

export function LinkPart({ text, url = text, openURL, style }: LinkPartProps) {
  const { link } = stylesOf(useTheme());
  // The group offers its links as actions of its own.
  const role = useInsideEventLineGroup() ? 'none' : 'link';
  return (
    <InlineText
      style={style ? { ...link, ...style } : link}
      onPress={() => openChatLink(url, openURL)}
      accessibilityRole={role}
      // A direction override before an address would make it read as another one.
      isLeftToRight={url.endsWith(text)}
      testID="chat-link"
    >
      {text}
    </InlineText>
  );
}
