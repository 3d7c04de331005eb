/*
 * Draws one event as a round button and reports a press as the event's id. The strip can therefore
 * hand all its rings the same `onPress`, and `memo` skips a ring whose event, engine and callback
 * have kept their identity.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import type { EventsBarEvent } from '#app/community/events-bar';
import { type AnimationEngine, commonColors, Interactable } from '#app/components';
import { EventPillIcon } from './icon';
import { RING_SIZE } from './metrics';
import { HalfRingDrain, LibraryRingDrain } from './ring-drains';

interface CollapsedEventRingProps {
  event: EventsBarEvent;
  engine: AnimationEngine;
  onPress(id: string): void;
}

/** An event that isn't featured: its icon, in a ring that drains with its countdown. */
export const CollapsedEventRing = memo(function CollapsedEventRing(props: CollapsedEventRingProps) {
  const { event, engine, onPress } = props;
  // Just the 'ui-thread' engine gets the library drain, so 'none' shares the half-ring one with
  // 'built-in'. A change of engine changes the component type, which makes React unmount one drain
  // and mount the other.
  const Drain = engine === 'ui-thread' ? LibraryRingDrain : HalfRingDrain;
  return (
    <Interactable
      accessibilityRole="button"
      accessibilityLabel={event.displayText}
      onPress={() => onPress(event.id)}
      style={styles.ring}
      testID={`events-bar-collapsed-${event.id}`}
    >
      <EventPillIcon event={event} />
      <Drain countdown={event.countdown} testID={`events-bar-ring-${event.id}`} />
    </Interactable>
  );
});

const styles = StyleSheet.create({
  ring: {
    width: RING_SIZE,
    height: RING_SIZE,
    borderRadius: RING_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: commonColors.opacBlack7,
  },
});
