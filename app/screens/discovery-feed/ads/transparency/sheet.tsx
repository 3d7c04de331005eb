/*
 * Shows the transparency wizard for a tapped ad, joining the tap and the host's sheet props with
 * the client input and tracker that it gets from hooks.
 */
import { DsaWizard, useDsaClientInput } from '#app/ads/transparency';
import type { HostedSheetProps } from '#app/components';
import { useTrack } from '#app/platform';
import type { FeedAdSurface, OpenedTap } from './use-feed-ad-dsa';

interface FeedAdDSASheetProps extends OpenedTap, HostedSheetProps {
  surface: FeedAdSurface;
}

/**
 * `surface` is taken out of the props because it only serves to build the client input.
 */
export function FeedAdDSASheet({ surface, ...wizard }: FeedAdDSASheetProps) {
  return (
    <DsaWizard
      {...wizard}
      clientInput={useDsaClientInput({ surface })}
      track={useTrack()}
      testID="feed-ad-dsa-sheet"
    />
  );
}
