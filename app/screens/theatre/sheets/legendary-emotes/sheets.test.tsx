import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { buildClaimedEmoteSummary, type LegendaryCollection } from '#app/emotes/chests';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { LegendaryEmotesSheet } from './collection-sheet';
import { ClaimedEmotesSheet } from './summary-sheet';

const OWNED = { id: '1', token: 'Lumo', tier: 'RARE', isOwned: true } as const;
const COLLECTION: LegendaryCollection = {
  seasonID: 's',
  seasonName: 'Season',
  ownedCount: 12,
  totalCount: 40,
  groups: [{ key: 'rest', emotes: [OWNED, { id: '2', token: 'Umbo', tier: 'EPIC', isOwned: false }] }],
};
const SHEET = { visible: true, onClose: noop, render: {} };
const READY = {
  ...SHEET,
  collection: COLLECTION,
  loading: false,
  failed: false,
  onRetry: noop,
  isLandscape: false,
};

it('LegendaryEmotesSheet shows the progress, and lets only an owned emote be chosen', async () => {
  const onSelectEmote = vi.fn();
  renderWithProviders(<LegendaryEmotesSheet {...READY} onSelectEmote={onSelectEmote} />);
  expect((await screen.findByLabelText('28/40 emotes remaining')).textContent).toBe('12/40 Emotes');
  expect(screen.getByText("This season's emotes")).toBeDefined();
  for (const token of ['Umbo', 'Lumo']) fireEvent.click(screen.getByLabelText(token));
  expect(onSelectEmote.mock.calls).toEqual([[OWNED]]);
});

it.each(['loading', 'failed'] as const)(
  'LegendaryEmotesSheet hides the collection when %s',
  async (state) => {
    const onRetry = vi.fn();
    renderWithProviders(<LegendaryEmotesSheet {...READY} {...{ [state]: true }} onRetry={onRetry} />);
    await screen.findByText('Legendary Emotes');
    expect(screen.queryByLabelText('Lumo')).toBeNull();
    for (const retry of screen.queryAllByText('Try again')) fireEvent.click(retry);
    expect(onRetry).toHaveBeenCalledTimes(state === 'failed' ? 1 : 0);
  },
);

it.each([
  { craftingProgress: 3, arcs: [0.3], hasBonus: false },
  { craftingProgress: 10, arcs: [], hasBonus: true },
])(
  'ClaimedEmotesSheet after $craftingProgress duplicates in all',
  async ({ craftingProgress, arcs, hasBonus }) => {
    const summary = buildClaimedEmoteSummary({
      results: [],
      duplicatesOpened: 2,
      craftingProgress,
      dupesPerBonus: 10,
    });
    renderWithProviders(
      <ClaimedEmotesSheet {...SHEET} summary={summary} shareable={false} onViewAll={noop} onShare={noop} />,
    );
    const ring = await screen.findByTestId('claimed-emotes-ring');
    const filled = [...ring.querySelectorAll('[stroke-dashoffset]')].map(
      (arc) => 1 - Number(arc.getAttribute('stroke-dashoffset')) / (2 * Math.PI * 29),
    );
    expect(filled).toEqual(arcs.map((fraction) => expect.closeTo(fraction)));
    expect(screen.queryByText('You earned a bonus chest!') !== null).toBe(hasBonus);
    expect([screen.queryByText('Share'), screen.queryByText('Gift a Sub')]).toEqual([null, null]);
  },
);
