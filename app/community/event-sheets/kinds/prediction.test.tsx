import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { ChannelProvider } from '#app/theatre-session';
import { CHANNEL, renderWithProviders, testChannel } from '#test/kit';
import { putSyntheticPrediction } from '../../kernel';
import { predictionSheetFragment } from './prediction';

const PREDICTION = {
  predictionID: 'event',
  title: 'First try?',
  status: 'ACTIVE',
  createdAt: new Date().toISOString(),
  predictionWindowSeconds: 120,
  outcomes: [],
};
const outcome = { title: 'The baker', color: 'BLUE', totalPoints: 0, totalUsers: 0 };

function renderSheet(privilege: 'viewer' | 'broadcaster', outcomes: object[] = []) {
  putSyntheticPrediction({ ...PREDICTION, outcomes } as never);
  const { content: Sheet = () => null } = predictionSheetFragment;
  renderWithProviders(
    <ChannelProvider value={testChannel()}>
      <Sheet
        event={{ type: 'prediction', payload: { predictionID: 'event' } } as never}
        session={{ channelId: CHANNEL.id, channelLogin: CHANNEL.login }}
        privilege={privilege}
        onClose={noop}
        closeThen={noop}
        openLink={noop}
      />
    </ChannelProvider>,
  );
}

it.each([
  ['viewer', 'Predict'],
  ['broadcaster', 'Details'],
] as const)('the sheet of an open prediction offers the %s: %s', (privilege, text) => {
  renderSheet(privilege);
  expect(screen.getByRole('button').textContent).toBe(text);
});

it('the sheet of a prediction with many outcomes has its button above them', () => {
  renderSheet(
    'viewer',
    [1, 2, 3].map((id) => ({ ...outcome, id: `${id}` })),
  );
  const [first] = screen.getAllByText('The baker');
  const order = first && screen.getByRole('button').compareDocumentPosition(first);
  expect(order).toBe(Node.DOCUMENT_POSITION_FOLLOWING);
});
