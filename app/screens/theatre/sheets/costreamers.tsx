import { CostreamersSheet } from '#app/screens/shared/collaboration';
import { useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { useOpenChannel } from './use-open-channel';

export function TheatreCostreamersSheet() {
  const openChannel = useOpenChannel();
  const stream = useChannelRecord()?.stream;
  const isOpen = useTheatreSelector((state) => state.costreamersOpen);
  const setOpen = useTheatreSelector((state) => state.setCostreamersOpen);
  return (
    <CostreamersSheet
      visible={isOpen}
      onClose={() => setOpen(false)}
      costreamDetails={stream?.costreamDetails}
      onOpenChannel={openChannel}
    />
  );
}
