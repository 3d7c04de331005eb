/*
 * Shows one recap card in its profile variant with fixed data.
 */
import { noop } from '#app/platform';
import { RecapsShelfCard } from '#app/screens/discovery-feed/recaps-shelf/card';
import type { RecapsShelfItem } from '#app/screens/discovery-feed/recaps-shelf/data';
import type { Specimens } from '../specimen';

/**
 * Both image URLs are null, so the card has to draw without avatar and thumbnail.
 */
const ITEM: RecapsShelfItem = {
  id: 'profile_recap_1',
  kind: 'recap',
  recapId: '1',
  creatorId: '900',
  creatorLogin: 'orla',
  creatorDisplayName: 'Orla',
  creatorAvatarUrl: null,
  thumbnailUrl: null,
  title: 'Night race',
  atMs: 0,
  streamStartAt: null,
};

export default {
  // The time is passed in instead of read from a clock: 3 × 3,600,000 ms after an atMs of 0 puts
  // the recap exactly three hours in the past on each run.
  RecapsShelfCard: () => (
    <RecapsShelfCard
      item={ITEM}
      nowMs={3 * 3_600_000}
      variant="profile"
      onPress={noop}
      testID="profile-recap"
    />
  ),
} satisfies Specimens;
