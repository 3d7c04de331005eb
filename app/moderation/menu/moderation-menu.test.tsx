import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { buildStrikeStatusAfterAction, foldStrikeStatus } from '../operations';
import { ChatMessageModerationMenu } from '.';

it.each([
  [60_000, 'untimeout'],
  [-1, 'timeout'],
])('ChatMessageModerationMenu: a cached timeout that ends in %i ms offers %s', (leftMs, entry) => {
  const { client } = createTestGraphQLClient();
  const pair = { channelID: '900', targetUserID: '7' };
  const expiresAt = new Date(Date.now() + leftMs).toISOString();
  foldStrikeStatus(client.cache, pair, () =>
    buildStrikeStatusAfterAction('timeout', { ...pair, expiresAt }, null),
  );
  renderWithProviders(
    <ChatMessageModerationMenu
      {...pair}
      visible
      onClose={noop}
      onDismiss={noop}
      anchorRef={{ current: null }}
      displayName="Mira"
      messageText=""
      redacted={false}
      hasMessageEffect={false}
      moderation={{ onTimeout: noop, onUntimeout: noop }}
    />,
    { graphql: client },
  );
  expect(screen.getByTestId(/timeout-action$/).dataset.testid).toBe(`chat-message-${entry}-action`);
});
