import { act, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { EventsBarProvider, useEventsBar } from '#app/community/events-bar';
import { SheetHost } from '#app/components';
import { ChannelProvider, ChatHandleProvider } from '#app/theatre-session';
import { renderWithProviders, testChannel } from '#test/kit';
import { useChatPreferences } from '../chat/room';
import { EventsBarServices } from './events-bar';

const PIN = {
  pinID: 'pin',
  senderDisplayName: 'Mira',
  senderLogin: 'mira',
  senderBadges: {},
  pinnerDisplayName: 'Orla',
  pinnerBadges: {},
  body: 'hi orlaHi',
  emotes: [{ id: 'e1', start: 3, end: 8 }],
};

function OpenPin(): null {
  const bar = useEventsBar();
  useEffect(() => {
    bar.pushEvent({ id: 'pin', type: 'pinned-chat', displayText: 'hi', payload: PIN } as never);
    bar.selectEvent('pin');
  }, [bar]);
  return null;
}

it('EventsBarServices: a pinned message’s emotes stay still in its sheet for a viewer who has stopped them in chat', async () => {
  useChatPreferences.setState({ emoteAnimationsEnabled: false });
  renderWithProviders(
    <ChannelProvider value={testChannel()}>
      <ChatHandleProvider>
        <EventsBarProvider>
          <SheetHost>
            <EventsBarServices />
          </SheetHost>
          <OpenPin />
        </EventsBarProvider>
      </ChatHandleProvider>
    </ChannelProvider>,
  );
  // On a busy machine, the sheet's code takes longer to load than `findBy` waits.
  await act(() => vi.dynamicImportSettled());
  expect((await screen.findByAltText('orlaHi')).getAttribute('src')).toContain('/static/');
});
