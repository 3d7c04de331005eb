/*
 * Gives owners a centred button that leads from their schedule to the host's screen for editing
 * it.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, spacing } from '#app/components';
import { hostNavigation } from '#app/host';
import { useChannelProfileInteractionTracking } from '../core';
import { messages } from './messages';

function EditScheduleButton() {
  const { formatMessage } = useIntl();
  const trackTap = useChannelProfileInteractionTracking();
  function edit(): void {
    // The tap is recorded before the host is asked to navigate, so the record doesn't depend on
    // what happens to this screen.
    trackTap('edit_schedule');
    hostNavigation.openProfileCreatorManagement('schedule');
  }
  return (
    <Button size="small" onPress={edit} testID="channel-profile-edit-schedule">
      {formatMessage(messages.edit)}
    </Button>
  );
}

/**
 * Centring in the wrapper keeps the button at its own width instead of stretching it across the
 * list.
 */
export function EditScheduleSlot() {
  return (
    <View style={styles.slot}>
      <EditScheduleButton />
    </View>
  );
}

const styles = StyleSheet.create({ slot: { alignItems: 'center', marginBottom: spacing.s0150 } });
