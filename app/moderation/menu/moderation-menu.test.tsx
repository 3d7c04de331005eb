import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop, noteServiceTime } from '#app/platform';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { buildStrikeStatusAfterAction, foldStrikeStatus } from '../operations';
import { ChatMessageModerationMenu } from '.';

const PAIR = { channelID: '900', targetUserID: '7' };

function openMenu(client: ReturnType<typeof createTestGraphQLClient>['client']): string[] {
  const pressed: string[] = [];
  renderWithProviders(
    <ChatMessageModerationMenu
      {...PAIR}
      visible
      onClose={noop}
      onDismiss={noop}
      anchorRef={{ current: null }}
      displayName="Mira"
      messageText=""
      redacted={false}
      hasMessageEffect={false}
      moderation={{
        onTimeout: () => pressed.push('timeout'),
        onUntimeout: () => pressed.push('untimeout'),
        onBan: () => pressed.push('ban'),
      }}
    />,
    { graphql: client },
  );
  return pressed;
}

it.each([
  [60_000, 'untimeout', 0],
  [-1, 'timeout', 0],
  [60_000, 'untimeout', 5],
])(
  'ChatMessageModerationMenu: a cached timeout that ends in %i ms offers %s on a phone %i min ahead',
  async (leftMs, entry, minutes) => {
    const { client } = createTestGraphQLClient();
    const serviceMs = Date.now() - minutes * 60_000;
    noteServiceTime(new Headers({ Date: new Date(serviceMs).toUTCString() }), Date.now());
    const expiresAt = new Date(serviceMs + leftMs).toISOString();
    foldStrikeStatus(client.cache, PAIR, () =>
      buildStrikeStatusAfterAction('timeout', { ...PAIR, expiresAt }, null),
    );
    const pressed = openMenu(client);
    const action = screen.getByTestId(/timeout-action$/);
    expect(action.dataset.testid).toBe(`chat-message-${entry}-action`);
    fireEvent.click(action);
    await waitFor(() => expect(pressed).toEqual([entry]));
  },
);

it.each(['timeout', 'ban'])('ChatMessageModerationMenu: %s doesn’t wait for a slow service', (entry) => {
  const pressed = openMenu(createTestGraphQLClient().client);
  fireEvent.click(screen.getByTestId(`chat-message-${entry}-action`));
  expect(pressed).toEqual([entry]);
});
