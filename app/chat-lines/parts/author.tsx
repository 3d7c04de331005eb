import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { createThemeStyles, useTheme } from '#app/components';
import { intlLoginSuffix } from '#app/platform';
import { safeName } from '../model/untrusted-text';
import { useChatDisplaySettings } from '../surroundings/row-settings';
import { useColoredText } from './colored-text';
import { InlineText } from './elements';

const stylesOf = createThemeStyles(({ fontFamily }) =>
  StyleSheet.create({ login: { fontFamily: fontFamily.bodyRegular, opacity: 0.6 } }),
);

export interface AuthorLabelPartProps {
  displayName: string;
  /** The login, shown after a display name that isn't ASCII. */
  login?: string;
  /** The name's colour; defaults to the text's. */
  color?: string;
  onPress?: () => void;
  numberOfLines?: number;
  testID?: string;
}

export function AuthorLabelPart({
  displayName,
  login,
  color,
  onPress,
  numberOfLines,
  testID = 'chat-message-name',
}: AuthorLabelPartProps) {
  const nameStyle = useColoredText(color, useChatDisplaySettings().useHighContrastColors);
  const styles = stylesOf(useTheme());
  const suffix = intlLoginSuffix(login, displayName);
  return (
    <InlineText style={nameStyle} onPress={onPress} numberOfLines={numberOfLines} testID={testID}>
      {safeName(displayName)}
      {suffix && (
        <InlineText style={styles.login} testID="chat-message-intl-login">
          {suffix}
        </InlineText>
      )}
    </InlineText>
  );
}

export interface ChatterNamePressableProps {
  children?: ReactNode;
  onPress?: () => void;
  testID?: string;
}

/** A chatter's name inside a sentence. */
export function ChatterNamePressable({
  children,
  onPress,
  testID = 'chat-chatter-name-tap',
}: ChatterNamePressableProps) {
  if (!onPress) return children;
  return (
    <InlineText onPress={onPress} testID={testID}>
      {children}
    </InlineText>
  );
}
