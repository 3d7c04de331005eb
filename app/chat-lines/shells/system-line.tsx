/*
 * Frames an event line with a coloured leading edge, an optional icon and its content. The edge is
 * a plain border for one colour, and a strip over a borderless, clipped frame for two colours or a
 * custom `edge`. A context switches notices to their over-video look, which changes the default
 * background and passes an emphasis down to the content.
 */
import { createContext, type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { createThemeStyles, useTheme } from '#app/components';
import { Box } from '../parts/elements';
import { ChatLineEmphasisProvider, OVER_VIDEO_CHAT_EMPHASIS } from '../surroundings/row-settings';
import { ACCENT_WIDTH, formatColorHex } from './colors';
import { GradientStrip } from './gradient-strip';

const CorvaleAppearance = createContext(false);
/** True renders notices in their over-video style. */
export const ChatNoticeCorvaleAppearanceProvider = CorvaleAppearance.Provider;
export const useChatNoticeCorvaleAppearance = () => useContext(CorvaleAppearance);

/**
 * `clipped` must come after `frame` in the style list to override its border. Its padding takes
 * the border's place, so the row starts equally far in: 4 + 16 = 20 with either. Hiding the
 * overflow cuts the strip to the rounded corners.
 */
const stylesOf = createThemeStyles(({ radii, spacing }) =>
  StyleSheet.create({
    frame: {
      marginHorizontal: 8,
      marginVertical: spacing.s0050,
      borderRadius: radii.medium,
      borderStartWidth: ACCENT_WIDTH,
    },
    // A border can't be a gradient, so it is made transparent and a gradient strip covers it.
    clipped: {
      borderStartColor: 'transparent',
      borderStartWidth: 0,
      paddingStart: ACCENT_WIDTH,
      overflow: 'hidden',
    },
    strip: { start: 0 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      flexWrap: 'wrap',
      paddingStart: 16,
      paddingEnd: 20,
      paddingTop: spacing.s0050,
      paddingBottom: 10,
    },
    iconTop: { alignSelf: 'flex-start', marginTop: 1 },
    iconCenter: { alignSelf: 'center' },
    content: { flex: 1 },
  }),
);

export interface SystemLineProps {
  children?: ReactNode;
  /** Hex digits with or without "#", or any other colour. */
  accentColor?: string | null;
  /** Lets the accent run into this colour towards its lower end. */
  accentColorSecondary?: string | null;
  /** Rendered along the edge, instead of the accent. */
  edge?: ReactNode;
  /**
   * When false, the frame has no background and a quieter border. An explicit `background` or
   * `accentColor` still wins.
   */
  highlighted?: boolean;
  background?: string;
  icon?: ReactNode;
  iconAlign?: 'top' | 'center';
  iconGap?: number;
  testID?: string;
}

/** The frame of event lines. */
export function SystemLine({
  children,
  accentColor,
  accentColorSecondary,
  edge,
  highlighted = true,
  background,
  icon,
  iconAlign = 'top',
  iconGap = 4,
  testID = 'chat-system-line',
}: SystemLineProps) {
  const theme = useTheme();
  const { colors } = theme;
  const styles = stylesOf(theme);
  const isCorvale = useChatNoticeCorvaleAppearance();
  const own = accentColor && formatColorHex(accentColor);
  const lower = accentColorSecondary && formatColorHex(accentColorSecondary);
  // A gradient needs two different colours, compared after formatting: "1E90FF" and "#1E90FF" are
  // equal and give a plain border. A secondary colour without an accent has no effect.
  const stops = own && lower && own !== lower ? ([own, lower] as const) : null;
  const ground = isCorvale ? colors.backgroundCorvaleNotice : colors.backgroundAlt;
  // An empty accent falls through to the theme's border colour, as null does.
  const frame: StyleProp<ViewStyle> = [
    styles.frame,
    { backgroundColor: background ?? (highlighted ? ground : undefined) },
    stops || edge
      ? styles.clipped
      : { borderStartColor: own || (highlighted ? colors.borderBrand : colors.borderQuote) },
  ];
  return (
    <Box style={frame} testID={testID}>
      {edge}
      {stops && (
        <GradientStrip
          stops={stops}
          name="system-line-accent"
          style={styles.strip}
          testID="chat-system-line-accent-gradient"
        />
      )}
      <Box style={styles.row}>
        {icon != null && (
          <Box
            style={[iconAlign === 'center' ? styles.iconCenter : styles.iconTop, { marginEnd: iconGap }]}
            testID="chat-system-line-icon"
          >
            {icon}
          </Box>
        )}
        <Box style={styles.content} testID="chat-system-line-content">
          {isCorvale ? (
            <ChatLineEmphasisProvider value={OVER_VIDEO_CHAT_EMPHASIS}>{children}</ChatLineEmphasisProvider>
          ) : (
            children
          )}
        </Box>
      </Box>
    </Box>
  );
}
