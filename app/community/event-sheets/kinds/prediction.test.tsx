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
} as never;

it.each([
  ['viewer', 'Predict'],
  ['broadcaster', 'Details'],
] as const)('the sheet of an open prediction offers the %s: %s', (privilege, text) => {
  putSyntheticPrediction(PREDICTION);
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
  expect(screen.getByRole('button').textContent).toBe(text);
});
