import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useEventsBar } from '#app/community/events-bar';
import { setViewerIdentity } from '#app/platform';
import { TheatreSessionStoreProviders } from './session-stores';

it('TheatreSessionStoreProviders: what a viewer has dismissed shows to the next one', () => {
  setViewerIdentity({ userId: '1' });
  const { result } = renderHook(useEventsBar, { wrapper: TheatreSessionStoreProviders });
  const bar = result.current;
  function push(): number {
    act(() => bar.pushEvent({ id: 'p', type: 'prediction', displayText: 'Who wins?', payload: {} } as never));
    return bar.getState().events.length;
  }
  expect(push()).toBe(1);
  act(() => bar.dismissEvent('p'));
  expect(push()).toBe(0);
  act(() => setViewerIdentity({ userId: '2' }));
  expect(push()).toBe(1);
});
