import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { CostreamersSheet } from '#app/screens/shared/collaboration';
import { useChannel, useTheatreSelector } from '#app/theatre-session';
import { useChannelRecord } from './channel-record';

export function TheatreCostreamersSheet() {
  const navigation = useAppNavigation();
  const { login } = useChannel();
  const stream = useChannelRecord()?.stream;
  const isOpen = useTheatreSelector((state) => state.costreamersOpen);
  const setOpen = useTheatreSelector((state) => state.setCostreamersOpen);
  function openChannel(channelLogin: string): void {
    if (channelLogin === login.toLowerCase() || hostNavigation.openChannel(channelLogin)) return;
    navigation.navigate('Theatre', { channelLogin });
  }
  return (
    <CostreamersSheet
      visible={isOpen}
      onClose={() => setOpen(false)}
      costreamDetails={stream?.costreamDetails}
      onOpenChannel={openChannel}
    />
  );
}
