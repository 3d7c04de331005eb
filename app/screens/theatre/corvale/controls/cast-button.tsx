/*
 * Shows a cast button whose press either starts casting or explains why the stream can't be cast.
 * With neither to offer, it renders nothing.
 */
import { isCastBlockedFormat, sourceGroupsForStream } from '#app/player';
import { useChannelRecord } from '#app/theatre-session';
import { ChromecastButton, useCastEntryPoint, useHasCastDevices } from '../../cast';
import { useLiveTheatre } from '../../state';
import { useCorvaleCastBlockSheetStore } from '../stores';

/** The cast button. For a stream that can't be cast, it opens the explanation. */
export function CorvaleCastButton() {
  const { registerInteraction } = useLiveTheatre('controls');
  const stream = useChannelRecord()?.stream;
  const openCasting = useCastEntryPoint();
  const explain = useCorvaleCastBlockSheetStore((state) => state.open);
  const hasDevices = useHasCastDevices();
  // Without a cast device in reach, a blocked format needs no explanation, so the button stays
  // away.
  const isRefused = hasDevices && isCastBlockedFormat(sourceGroupsForStream(stream));
  const action = openCasting ?? (isRefused ? explain : null);
  if (!action) return null;
  return (
    <ChromecastButton
      onPress={() => {
        // Counts the press as use of the controls before acting.
        registerInteraction();
        action();
      }}
      testID="player-controls-cast"
    />
  );
}
