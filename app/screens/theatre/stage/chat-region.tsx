import { Activity, type ReactNode, useEffect } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '#app/components';
import { isRightToLeft } from '#app/platform';
import { useTheatreInteractiveReady } from '#app/theatre-session';
import { chatColumnWidth, TakesRoom, useTheatreStageSize } from '../layout';
import { useColumnTrackWidth } from './column-track';

/** Where the chat is: under the video, in a column beside it, or put away. */
export type ChatPlace = 'below' | 'beside' | 'away';

interface ChatRegionProps {
  place: ChatPlace;
  isExpanded: boolean;
  header?: ReactNode;
  chat?: ReactNode;
  chatKey: string;
}

const endInsetOf = ({ left, right }: EdgeInsets): number => (isRightToLeft() ? left : right);

/**
 * The chat's single place in the tree. Only its style moves it, so that it keeps its scroll position and
 * draft.
 */
export function ChatRegion({ place, isExpanded, header, chat, chatKey }: ChatRegionProps) {
  const theme = useTheme();
  const insets = useSafeAreaInsets();
  const { width } = useTheatreStageSize();
  const trackWidth = useColumnTrackWidth(
    isExpanded,
    chatColumnWidth(width, false),
    chatColumnWidth(width, true),
  );
  // A hidden chat counts as rendered.
  const { markChatRendered } = useTheatreInteractiveReady();
  useEffect(() => {
    if (place === 'away') markChatRendered();
  }, [place, markChatRendered]);

  const column = { width: trackWidth, alignSelf: 'flex-end' } as const;
  const contentOf: Record<ChatPlace, ViewStyle> = {
    below: { paddingBottom: insets.bottom, paddingLeft: insets.left, paddingRight: insets.right },
    beside: {
      ...column,
      paddingTop: insets.top,
      paddingBottom: insets.bottom,
      paddingEnd: endInsetOf(insets),
    },
    away: column,
  };
  return (
    <View
      style={[place === 'away' ? styles.away : styles.fill, { backgroundColor: theme.colors.backgroundBody }]}
      testID="theatre-chat-region"
    >
      {/* While hidden, the chat doesn't render but keeps its state. */}
      <Activity mode={place === 'away' ? 'hidden' : 'visible'}>
        <View style={[styles.content, contentOf[place]]}>
          <TakesRoom part="header">{header}</TakesRoom>
          <View key={chatKey} style={styles.chat}>
            {chat}
          </View>
        </View>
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
