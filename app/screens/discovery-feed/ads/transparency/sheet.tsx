import { DsaWizard, useDsaClientInput } from '#app/ads/transparency';
import type { Track } from '#app/telemetry';
import type { FeedAdSurface, OpenedTap } from './use-feed-ad-dsa';

interface FeedAdDSASheetProps extends OpenedTap {
  visible: boolean;
  onClose(): void;
  surface: FeedAdSurface;
  geoCode?: string;
  track: Track;
}

export function FeedAdDSASheet({ surface, ...wizard }: FeedAdDSASheetProps) {
  return <DsaWizard {...wizard} clientInput={useDsaClientInput({ surface })} testID="feed-ad-dsa-sheet" />;
}
