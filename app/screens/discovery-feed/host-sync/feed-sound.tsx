import { memo } from 'react';
import { FeedHostAudioSync } from './audio-session';
import { FeedCoordinatorSync } from './coordinator';
import { useApplyMuteFeedByDefault } from './mute-by-default';
import { FeedOsPipAudioSync } from './picture-in-picture';
import { FeedVolumeSync } from './volume';

/** Keeps the feed's sound in step with the device and the host. The last write of `feedMuted` wins. */
export const FeedSoundSync = memo(function FeedSoundSync({ feedVisible }: { feedVisible: boolean }) {
  useApplyMuteFeedByDefault();
  return (
    <>
      <FeedVolumeSync feedVisible={feedVisible} />
      <FeedHostAudioSync feedVisible={feedVisible} />
      <FeedOsPipAudioSync />
      <FeedCoordinatorSync feedVisible={feedVisible} />
    </>
  );
});
