import { Activity, type ReactNode, useEffect } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { type EdgeInsets, useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';
import { overlayTheme, radii, spacing, ThemeProvider, useTheme } from '#app/components';
import { isRightToLeft } from '#app/platform';
import { useTheatreInteractiveReady } from '#app/theatre-session';
import { CHAT_WIDTH } from '../layout';
import { useColumnTrackWidth } from './column-track';

/** Where the chat is: under the video, in a column beside it, in a box over it, or put away. */
export type ChatPlace = 'below' | 'beside' | 'over' | 'away';

interface ChatRegionProps {
  place: ChatPlace;
  isExpanded: boolean;
  header?: ReactNode;
  chat?: ReactNode;
  chatKey: string;
  keyboardInset: number;
}

/** The box over the video keeps clear of the controls above and below it. */
const CONTROLS_ROW = 64;

const endInsetOf = ({ left, right }: EdgeInsets): number => (isRightToLeft() ? left : right);
const pointsOf = (share: string, width: number) => (Number.parseFloat(share) / 100) * width;

function frameOf(place: ChatPlace, insets: EdgeInsets): ViewStyle {
  if (place === 'away') return styles.away;
  if (place !== 'over') return styles.fill;
  return {
    position: 'absolute',
    top: insets.top + CONTROLS_ROW,
    bottom: insets.bottom + CONTROLS_ROW,
    end: Math.max(endInsetOf(insets), spacing.s0200),
    borderRadius: radii.large,
    overflow: 'hidden',
  };
}

/**
 * The chat's single place in the tree. Only its style moves it, so that it keeps its scroll position and
 * draft.
 */
export function ChatRegion({ place, isExpanded, header, chat, chatKey, keyboardInset }: ChatRegionProps) {
  const screenTheme = useTheme();
  const insets = useSafeAreaInsets();
  const { width } = useSafeAreaFrame();
  const trackWidth = useColumnTrackWidth(
    isExpanded,
    pointsOf(CHAT_WIDTH.default, width),
    pointsOf(CHAT_WIDTH.expanded, width),
  );
  // A hidden chat counts as rendered.
  const { markChatRendered } = useTheatreInteractiveReady();
  useEffect(() => {
    if (place === 'away') markChatRendered();
  }, [place, markChatRendered]);

  const theme = place === 'over' ? overlayTheme : screenTheme;
  const bottom = Math.max(insets.bottom, keyboardInset);
  const column = { width: trackWidth, alignSelf: 'flex-end' } as const;
  const contentOf: Record<ChatPlace, ViewStyle> = {
    below: { paddingBottom: bottom, paddingLeft: insets.left, paddingRight: insets.right },
    beside: { ...column, paddingTop: insets.top, paddingBottom: bottom, paddingEnd: endInsetOf(insets) },
    over: column,
    away: column,
  };
  return (
    <View
      style={[frameOf(place, insets), { backgroundColor: theme.colors.backgroundBody }]}
      testID="theatre-chat-region"
    >
      {/* While hidden, the chat doesn't render but keeps its state. */}
      <Activity mode={place === 'away' ? 'hidden' : 'visible'}>
        <ThemeProvider theme={theme}>
          <View style={[styles.content, contentOf[place]]}>
            {header}
            <View key={chatKey} style={styles.chat}>
              {chat}
            </View>
          </View>
        </ThemeProvider>
      </Activity>
    </View>
  );
}

const styles = StyleSheet.create({
  // The column's content has its final width from the start, and appears from the edge of the screen.
  fill: { flex: 1, minWidth: 0, overflow: 'hidden' },
  away: { display: 'none' },
  content: { flex: 1, minHeight: 0 },
  chat: { flex: 1, minHeight: 0 },
});
