import { act, screen } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { ChannelProvider } from '#app/theatre-session';
import { renderWithProviders, testChannel } from '#test/kit';
import type { PredictionPayload } from '../../predictions';
import { CommunityPredictionHighlightRenderer } from './card';

const now = () => new Date().toISOString();
const OPEN = {
  predictionID: 'event',
  title: 'First try?',
  status: 'ACTIVE',
  createdAt: now(),
  predictionWindowSeconds: 120,
  outcomes: [
    { id: 'yes', title: 'Yes', color: 'BLUE', totalPoints: 100, totalUsers: 0 },
    { id: 'no', title: 'No', color: 'PINK', totalPoints: 300, totalUsers: 3 },
  ],
} as PredictionPayload;

function renderCard(change: Partial<PredictionPayload> = {}) {
  const payload = { ...OPEN, ...change };
  renderWithProviders(
    <ChannelProvider value={testChannel()}>
      <CommunityPredictionHighlightRenderer
        highlight={
          { id: 'card', viewUUID: 'view', event: { type: 'community-prediction', payload } } as never
        }
        expanded={false}
        expandable
        dismissable
        onToggleExpanded={noop}
        onDismiss={noop}
        onRemove={noop}
        onSetDuration={noop}
        onIntroPlayed={noop}
      />
    </ChannelProvider>,
  );
}

it('CommunityPredictionHighlightRenderer keeps the question for screen readers while it shows the points', () => {
  vi.useFakeTimers();
  renderCard();
  act(() => vi.advanceTimersByTime(4000));
  expect(screen.getByRole('heading', { name: 'First try?' }).textContent).toBe('100vs300');
});

it.each<[string, Partial<PredictionPayload>, string[]]>([
  [
    'what the viewer has predicted',
    { userPrediction: { outcomeID: 'no', points: 50 } as never },
    ['First try?', 'You predicted “No”'],
  ],
  [
    'the outcome that has won',
    { status: 'RESOLVED', endedAt: now(), winningOutcomeID: 'no' },
    ['400 distributed', 'First try? · No'],
  ],
  [
    'the outcome also for a viewer who has won without points',
    {
      status: 'RESOLVED',
      endedAt: now(),
      winningOutcomeID: 'no',
      userPrediction: { outcomeID: 'no', points: 0 } as never,
    },
    ['First try? · No'],
  ],
])('CommunityPredictionHighlightRenderer names %s', (_, change, texts) => {
  renderCard(change);
  for (const text of texts) screen.getByText(text);
});

it.each([
  ['no button', 1.3, 0],
  ['a button', 1.235, 1],
])(
  'CommunityPredictionHighlightRenderer has %s beside the question with text at %f',
  (_, fontScale, buttons) => {
    vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 3, fontScale });
    renderCard();
    expect(screen.queryAllByRole('button', { name: 'Predict' })).toHaveLength(buttons);
  },
);
