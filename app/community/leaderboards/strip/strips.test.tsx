import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderWithProviders } from '#test/kit';
import type { LeaderboardBoard, LeaderboardBoardType } from '../boards';
import { ChannelLeaderboardStrip } from './strips';

const boardOf = (type: LeaderboardBoardType, ids: string[]): LeaderboardBoard => ({
  type,
  timePeriod: 'WEEK',
  secondsRemaining: 0,
  empty: ids.length === 0,
  myPosition: null,
  entries: ids.map((id, at) => ({
    id,
    userId: id,
    login: id,
    displayName: id,
    rank: at + 1,
    score: 9 - at,
    boardType: type,
  })),
});

it.each([
  ['CHEER', ['ada'], 2],
  ['CHEER', ['me'], 0],
  ['CHEER', ['ada', 'me'], 0],
  ['CLIP', ['me'], 2],
] as const)('ChannelLeaderboardStrip of %s with %j offers the viewer %i places', (type, ids, count) => {
  renderWithProviders(
    <ChannelLeaderboardStrip board={boardOf(type, [...ids])} selfId="me" gifterBadges={[]} />,
  );
  expect(screen.queryAllByTestId(/open-slot/)).toHaveLength(count);
});
