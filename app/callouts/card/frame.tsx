import { createContext, type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  createThemeStyles,
  darkTheme,
  defineMessages,
  IconButton,
  IconClose,
  radii,
  spacing,
  ThemeProvider,
  useInUse,
  useTheme,
} from '#app/components';

const messages = defineMessages({ dismiss: { id: 'Callout.dismiss', defaultMessage: 'Dismiss' } });

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    frame: {
      padding: spacing.s0100,
      borderRadius: radii.large,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderBase,
      backgroundColor: colors.backgroundAlt,
      boxShadow: '0 2px 6px rgba(0, 0, 0, 0.3)',
    },
  }),
);

/** Whether somebody may be on the callout, so that it must stay. */
export const CalloutInUseContext = createContext(false);

interface CalloutFrameProps {
  /** Makes the frame dark in every theme, as the overlay countdown bar needs. */
  overlay?: boolean;
  style?: StyleProp<ViewStyle>;
  testID: string;
  children: ReactNode;
}

/** The surface of every callout. */
export function CalloutFrame({ overlay, style, testID, children }: CalloutFrameProps) {
  const surrounding = useTheme();
  const theme = overlay ? darkTheme : surrounding;
  const { isInUse, focusProps } = useInUse();
  return (
    <ThemeProvider theme={theme}>
      <View {...focusProps} style={[stylesOf(theme).frame, style]} testID={testID}>
        <CalloutInUseContext value={isInUse}>{children}</CalloutInUseContext>
      </View>
    </ThemeProvider>
  );
}

export function CalloutCloseButton({ onPress, testID }: { onPress(): void; testID: string }) {
  const label = useIntl().formatMessage(messages.dismiss);
  return (
    <IconButton
      size="small"
      icon={<IconClose />}
      accessibilityLabel={label}
      onPress={() => onPress()}
      testID={testID}
    />
  );
}
