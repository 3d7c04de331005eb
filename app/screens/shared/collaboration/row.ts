import { StyleSheet } from 'react-native';
import { defineMessages, spacing } from '#app/components';

export const AVATAR_SIZE = 40;

export const rowMessages = defineMessages({
  openChannel: { id: 'Collaboration.openChannel', defaultMessage: "Open {name}''s channel" },
});

/** The row of one channel, alike in both sheets. */
export const rowStyles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150, paddingVertical: spacing.s0100 },
  fill: { flex: 1, minWidth: 0 },
  live: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0075 },
  pressed: { opacity: 0.6 },
});
