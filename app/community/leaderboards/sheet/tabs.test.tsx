import { screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import type { LeaderboardBoard } from '../boards';
import { BoardList, TopSupporterTabContent } from './tabs';

const boardOf = (names: string[]): LeaderboardBoard => ({
  type: 'SUBGIFT',
  timePeriod: 'WEEK',
  secondsRemaining: 0,
  empty: false,
  myPosition: null,
  entries: names.map((name, index) => ({
    id: name,
    userId: name,
    login: name,
    displayName: name,
    rank: index + 1,
    score: 9 - index,
    boardType: 'SUBGIFT',
  })),
});

const rowProps = { selfId: undefined, gifterBadges: [], onUserSelect: noop };
const campaign = {
  campaignId: 'campaign',
  endsAt: '',
  termsUrl: '',
  unlockRank: 1,
  badgeName: '',
  badgeImageUrl: '',
  currentSubs: 0,
} as const;
const supportersOf = (names: string[]) =>
  names.map((id, index) => ({
    id,
    rank: index + 1,
    score: 9 - index,
    user: { id, login: id, displayName: id },
  }));

it.each([
  [
    'BoardList',
    (...names: string[]) => <BoardList board={boardOf(names)} onWatchClip={noop} {...rowProps} />,
  ],
  [
    'TopSupporterTabContent',
    (...names: string[]) => (
      <TopSupporterTabContent
        data={{ campaign, supporters: supportersOf(names), myPosition: null }}
        {...rowProps}
      />
    ),
  ],
])('%s takes no taps on rows that have just changed places', (_name, list) => {
  vi.useFakeTimers();
  const { rerender } = renderWithProviders(list('ada', 'mira', 'noor'));
  const takesTaps = () =>
    screen
      .getAllByRole('button')
      .map(({ parentElement: cell }) => cell && getComputedStyle(cell).pointerEvents !== 'none');
  expect(takesTaps()).toEqual([true, true, true]);
  rerender(list('ada', 'noor', 'mira'));
  expect(takesTaps()).toEqual([true, false, false]);
  vi.useRealTimers();
});
