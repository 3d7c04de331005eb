import { CostreamersSheet, useCostreamRoster } from '#app/screens/shared/collaboration';
import { useChannel, useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { useOpenChannel } from './use-open-channel';

export function TheatreCostreamersSheet() {
  const openChannel = useOpenChannel();
  const stream = useChannelRecord()?.stream;
  const isOpen = useTheatreSelector((state) => state.costreamersOpen);
  const setOpen = useTheatreSelector((state) => state.setCostreamersOpen);
  const roster = useCostreamRoster(useChannel().login, isOpen);
  return (
    <CostreamersSheet
      visible={isOpen}
      onClose={() => setOpen(false)}
      costreamDetails={roster ?? stream?.costreamDetails}
      onOpenChannel={openChannel}
    />
  );
}
