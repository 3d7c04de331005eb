import { defineMessages } from '#app/components';
import type { ZelvanePayload } from '../../kernel';

/** Headlines that are also announced. */
export const celebrationMessages = defineMessages({
  treasure: { id: 'ZelvaneCelebration.treasure', defaultMessage: 'Treasure unlocked!' },
  community: { id: 'ZelvaneCelebration.community', defaultMessage: 'Community gifts unlocked!' },
  completed: { id: 'ZelvaneCelebration.completed', defaultMessage: '{trainName} complete!' },
  ended: { id: 'ZelvaneCelebration.ended', defaultMessage: '{trainName} has ended' },
});

export const endingMessage = ({ endReason }: ZelvanePayload) =>
  endReason === 'COMPLETED' ? celebrationMessages.completed : celebrationMessages.ended;
