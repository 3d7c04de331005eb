import { screen } from '@testing-library/react';
import { it } from 'vitest';
import { noop } from '#app/platform';
import { createTestGraphQLClient } from '#test/kit';
import { renderScreen } from '../../../test/kit/navigation';
import type { ChannelProfilePanelProps } from './core';
import { ChannelProfileSchedule } from './schedule/schedule';
import { ChannelProfileVideos } from './videos/videos';

const PANEL: ChannelProfilePanelProps = {
  profile: { id: '900', login: 'orla', displayName: 'Orla' } as ChannelProfilePanelProps['profile'],
  ownership: 'other',
  visible: true,
  isFocused: true,
  onContentLoaded: noop,
  onSelectTab: noop,
  testID: 'panel',
};
const collection = { id: 'c1', title: 'Best of', thumbnailURL: null, items: { totalCount: 2 } };
const segment = {
  __typename: 'ScheduleSegment',
  id: 's1',
  baseSegmentID: null,
  title: 'Tea',
  startAt: '2090-01-01T12:00:00Z',
  endAt: null,
  firstOccurrenceDate: null,
  hasReminder: null,
  isCancelled: null,
  repeatEndsAfterCount: null,
  categories: null,
};
const NO_VIDEOS = { stream: null, archives: null, highlights: null, uploads: null, collections: null };
const NO_SCHEDULE = { channel: null, stream: null, pastBroadcasts: null };

it.each([
  [
    'ChannelProfileVideos',
    'profile-collection-c1',
    ChannelProfileVideos,
    'uploads',
    { ...NO_VIDEOS, collections: { edges: [{ node: collection }] } },
  ],
  ['ChannelProfileVideos', 'panel-error', ChannelProfileVideos, 'uploads', NO_VIDEOS],
  [
    'ChannelProfileSchedule',
    'channel-profile-schedule-segment-s1',
    ChannelProfileSchedule,
    'pastBroadcasts',
    { ...NO_SCHEDULE, channel: { id: '900', schedule: { id: '1', segments: [segment] } } },
  ],
  ['ChannelProfileSchedule', 'panel-error', ChannelProfileSchedule, 'channel', NO_SCHEDULE],
])('%s with a failed shelf shows %s', async (operation, shown, Panel, failed, user) => {
  const { client } = createTestGraphQLClient({
    [operation]: {
      data: { user: { __typename: 'User', id: '900', ...user } },
      errors: [{ message: 'timeout', path: ['user', failed] }],
    },
  });
  renderScreen(() => <Panel {...PANEL} />, { name: 'ChannelProfile' }, { graphql: client });
  await screen.findByTestId(shown);
});
