import { SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { type TheatreLayoutMode, useChannel } from '#app/theatre-session';
import { type ComposerCheer, useComposerCheer } from '../composer';
import { useChatInputData } from '../input-data';
import { useTheatreChatCoordinationContext } from '../room';

/** Connects the composer's cheering to the channel. A refused cheer shows a snackbar. */
export function useCheering(layoutMode: TheatreLayoutMode): ComposerCheer | null {
  const { id: channelID, isLive } = useChannel();
  const { canSend, viewer } = useTheatreChatCoordinationContext();
  const { addSnackbar } = useSnackbar();
  const cheerData = useChatInputData(
    ({ cheerLookup, cheerMinimums, zibsBalance, zibsEnabled, zibsTrackingId }) => ({
      cheerLookup,
      cheerMinimums,
      zibsBalance,
      zibsEnabled,
      zibsTrackingId,
    }),
  );
  return useComposerCheer({
    ...cheerData,
    canSend,
    channelID,
    currentUserID: viewer.id,
    layoutMode,
    isLive,
    onError: (message) =>
      addSnackbar({ message, type: 'error', fullWidth: true, duration: SNACKBAR_DURATION.long }),
  }).composerCheer;
}
