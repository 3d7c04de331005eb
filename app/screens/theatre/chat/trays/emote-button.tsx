/*
 * Draws the composer button that toggles the emote tray, with a badge for unopened chests. The
 * count also goes into the accessibility label. The badge sits beside the button, so it gets its
 * count even while the button is disabled for a viewer who is banned or cannot send.
 */
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { defineMessages, IconButton, IconEmoticonsAll } from '#app/components';
import { UnopenedChestBadge, useUnopenedChestCount } from '../chests';
import { useTheatreChatCoordinationContext } from '../room';
import type { TrayButtonProps } from './types';

/**
 * Zero has a form of its own without a number: 0 reads Emotes, 3 reads Emotes, 3 unopened chests.
 */
const messages = defineMessages({
  label: {
    id: 'EmoteTrayButton.label',
    defaultMessage:
      '{chestCount, plural, =0 {Emotes} one {Emotes, # unopened chest} other {Emotes, # unopened chests}}',
  },
});

export function EmoteTrayButton({ isActive, viewerBanned, onPress }: TrayButtonProps) {
  const { formatMessage } = useIntl();
  const { canSend } = useTheatreChatCoordinationContext();
  const chestCount = useUnopenedChestCount();
  return (
    <View>
      <IconButton
        variant="secondary"
        icon={<IconEmoticonsAll size={24} fillColor={isActive ? 'textLink' : 'textBase'} />}
        accessibilityLabel={formatMessage(messages.label, { chestCount })}
        accessibilityState={{ expanded: isActive }}
        disabled={!canSend || viewerBanned}
        onPress={onPress}
        testID="chat-tray-button-emote"
      />
      <UnopenedChestBadge count={chestCount} />
    </View>
  );
}
