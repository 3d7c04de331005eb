import { act, render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop, setViewerIdentity } from '#app/platform';
import { createTestPlatform, TestProviders, testChannel, userOf } from '#test/kit';
import { ChannelProvider } from './channel-context';
import { channelState, useChannelState, useVisitImpression } from './channel-state';

const draft = channelState('');

it('useChannelState outlives its component, but not its channel and viewer, whom a late call can’t reach', () => {
  let text = '';
  let write: (next: string) => void = noop;
  function Form() {
    [text, write] = useChannelState(draft);
    return null;
  }
  const screenOf = (login: string, stage: string) => (
    <ChannelProvider value={testChannel(userOf(login))}>
      <Form key={stage} />
    </ChannelProvider>
  );
  const { rerender } = render(screenOf('orla', 'upright'));
  const writeInOrla = write;
  act(() => write('almost done'));
  rerender(screenOf('orla', 'wide'));
  expect(text).toBe('almost done');

  rerender(screenOf('pax', 'wide'));
  expect(text).toBe('');
  act(() => writeInOrla('late'));
  expect(text).toBe('');

  act(() => write('for pax'));
  // The service names the viewer only now.
  act(() => setViewerIdentity({ userId: '1', login: 'mira' }));
  expect(text).toBe('for pax');
  act(() => setViewerIdentity({ userId: '2', login: 'noor' }));
  expect(text).toBe('');
});

it('useVisitImpression counts each subject once in a visit, however often its card mounts', () => {
  const { platform, events } = createTestPlatform();
  function Card({ offer }: { offer: string | null }) {
    useVisitImpression('seen', offer, { offer });
    return null;
  }
  const screenOf = (login: string, stage: string, offer: string | null) => (
    <TestProviders platform={platform}>
      <ChannelProvider value={testChannel(userOf(login))}>
        <Card key={stage} offer={offer} />
      </ChannelProvider>
    </TestProviders>
  );
  const { rerender } = render(screenOf('orla', 'upright', null));
  rerender(screenOf('orla', 'upright', 'gift'));
  rerender(screenOf('orla', 'wide', 'gift'));
  rerender(screenOf('orla', 'wide', 'sub'));
  rerender(screenOf('orla', 'upright', 'gift'));
  rerender(screenOf('pax', 'upright', 'gift'));
  expect(events.map(({ properties }) => properties.offer)).toEqual(['gift', 'sub', 'gift']);
});
