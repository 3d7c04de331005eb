import { CostreamersSheet, useCostreamRoster } from '#app/screens/shared/collaboration';
import { useFeedServices } from '../../../context';

interface FeedCostreamersSheetProps {
  visible: boolean;
  onClose(): void;
  channelLogin: string;
}

/** The co-streamers of a card's channel. */
export function FeedCostreamersSheet({ channelLogin, ...sheet }: FeedCostreamersSheetProps) {
  const { openLiveChannel } = useFeedServices();
  return (
    <CostreamersSheet
      {...sheet}
      costreamDetails={useCostreamRoster(channelLogin, sheet.visible)}
      onOpenChannel={(login) => openLiveChannel(login, {})}
    />
  );
}
