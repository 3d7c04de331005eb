/*
 * Places a channel's follow and subscribe buttons either in the chat column's header or over the
 * video. Both places share `Buttons`, which picks the buttons from the viewer's relation to the
 * channel and passes them to `SupportActionRow`. It reads the viewer and the subscription state
 * from context, so it must be rendered inside the theatre's providers.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { overlayTheme, spacing, ThemeProvider } from '#app/components';
import { MobileCommerceChatMode } from '#app/telemetry';
import { useChannel, useTheatreSubscribe } from '#app/theatre-session';
import { SupportActionRow, type SupportButtonSpec } from '../../metadata';

export interface ColumnChatButtonProps {
  channelId: string;
  channelLogin: string;
  channelDisplayName: string;
  channelGame: string | null;
  partner: boolean | null;
  primaryColorHex: string | null | undefined;
  isLive: boolean;
}

/**
 * `isNarrow` stands for the header: it reduces the subscribe button to its icon and names the
 * header as the analytics surface.
 */
function Buttons({ isNarrow, ...channel }: ColumnChatButtonProps & { isNarrow: boolean }) {
  const { viewer } = useChannel();
  const { canSubscribe, isSubscribed } = useTheatreSubscribe();
  // Viewers get no buttons on their own channel.
  if (viewer.id === channel.channelId) return null;
  const { isFollowing } = viewer;
  const buttons: SupportButtonSpec[] = [{ kind: 'follow', variant: 'primary' }];
  if (canSubscribe && !isSubscribed) {
    // One button should lead. For a viewer who doesn't follow yet that is follow, so subscribe
    // steps back to secondary; for a follower, subscribe is primary too.
    const variant = isFollowing ? 'primary' : 'secondary';
    buttons.push({ kind: 'subscribe', variant, iconOnly: isNarrow });
  }
  return (
    <SupportActionRow
      {...channel}
      buttons={buttons}
      chatMode={MobileCommerceChatMode.ColumnChat}
      analyticsSurface={isNarrow ? 'column_chat_header' : 'column_chat_overlay'}
    />
  );
}

/** The follow and subscribe buttons in the column's header, after its label. */
export const ColumnChatHeaderButtons = ({
  emptyContent,
  ...channel
}: ColumnChatButtonProps & { emptyContent: ReactNode }) => (
  <View style={styles.header} testID="column-chat-header-buttons">
    <View style={styles.label}>{emptyContent}</View>
    <Buttons {...channel} isNarrow />
  </View>
);

/** The same buttons over the video, in the upper corner next to the column. */
export const ColumnChatSubButtons = (channel: ColumnChatButtonProps) => (
  <View style={styles.overlay} testID="column-chat-sub-buttons">
    <ThemeProvider theme={overlayTheme}>
      <Buttons {...channel} isNarrow={false} />
    </ThemeProvider>
  </View>
);

/**
 * Stands below the components that use it, which works because they read it when they render,
 * after the module has run.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    paddingEnd: spacing.s0100,
  },
  // The buttons may cover the label's end padding: on a small phone, its words would break otherwise.
  label: { flexShrink: 1, marginEnd: -spacing.s0200 },
  overlay: { position: 'absolute', top: spacing.s0150, end: spacing.s0150 },
});
