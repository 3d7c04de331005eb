import { isCastBlockedFormat, sourceGroupsForStream } from '#app/player';
import { ChromecastButton, useCastEntryPoint, useHasCastDevices } from '../../cast';
import type { TheatreControlsProps } from '../../contracts';
import { useCorvaleCastBlockSheetStore } from '../stores';

/** The cast button. For a stream that can't be cast, it opens the explanation. */
export function CorvaleCastButton({ theatre }: { theatre: TheatreControlsProps }) {
  const openCasting = useCastEntryPoint(theatre);
  const explain = useCorvaleCastBlockSheetStore((state) => state.open);
  const hasDevices = useHasCastDevices();
  const isRefused = hasDevices && isCastBlockedFormat(sourceGroupsForStream(theatre.channel?.stream));
  const action = openCasting ?? (isRefused ? explain : null);
  if (!action) return null;
  return (
    <ChromecastButton
      onPress={() => {
        theatre.controls.registerInteraction();
        action();
      }}
      testID="player-controls-cast"
    />
  );
}
