import { DsaWizard, useDsaClientInput } from '#app/ads/transparency';
import type { HostedSheetProps } from '#app/components';
import { usePlatform } from '#app/platform';
import type { FeedAdSurface, OpenedTap } from './use-feed-ad-dsa';

interface FeedAdDSASheetProps extends OpenedTap, HostedSheetProps {
  surface: FeedAdSurface;
}

export function FeedAdDSASheet({ surface, ...wizard }: FeedAdDSASheetProps) {
  return (
    <DsaWizard
      {...wizard}
      clientInput={useDsaClientInput({ surface })}
      track={usePlatform().analytics.track}
      testID="feed-ad-dsa-sheet"
    />
  );
}
