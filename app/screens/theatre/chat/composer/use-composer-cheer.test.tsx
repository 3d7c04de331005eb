import { act } from '@testing-library/react';
import { useState } from 'react';
import { expect, it } from 'vitest';
import { validateCheer } from '#app/commerce/cheermotes';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { type ComposerCheer, useComposerCheer } from './use-composer-cheer';

const CHEERMOTES = new Map([['cheer', { prefix: 'Cheer', type: 'GLOBAL', tiers: [{ zibs: 1 }] }]]) as never;

/** A composer of a viewer with 150 Zibs. */
function mountComposer(answer: () => unknown) {
  const { client } = createTestGraphQLClient({ ChatInput_SendCheer: answer as never });
  const composer = { draft: 'Cheer100', checks: new Set<string | undefined>() } as {
    draft: string;
    checks: Set<string | undefined>;
    cheer: ComposerCheer;
    setBalance(balance: number): void;
  };
  function Composer() {
    const [zibsBalance, setBalance] = useState(150);
    const { composerCheer } = useComposerCheer({
      canSend: true,
      channelID: '9',
      currentUserID: '1',
      layoutMode: 'portrait',
      cheerLookup: CHEERMOTES,
      cheerMinimums: { cheerMinimumZibs: 1, emoteMinimumZibs: 1 },
      zibsBalance,
      zibsEnabled: true,
      zibsTrackingId: '',
    });
    if (composerCheer) Object.assign(composer, { cheer: composerCheer, setBalance });
    if (composerCheer && composer.draft)
      composer.checks.add(validateCheer(composer.draft, composerCheer)?.type);
    return null;
  }
  renderWithProviders(<Composer />, { graphql: client });
  return composer;
}

it('useComposerCheer finds nothing wrong with a charged cheer until the response clears the field', async () => {
  let respond = (_: unknown) => {};
  const composer = mountComposer(() => new Promise((resolve) => (respond = resolve)));
  await act(async () => {
    composer.cheer.sendCheer({
      content: composer.draft,
      zibs: 100,
      cheermote: 'Cheer',
      onCheerSuccess() {
        composer.draft = '';
      },
    });
  });
  act(() => composer.setBalance(50));
  await act(async () => respond({ sendCheer: { id: 'c', currentUser: null, validationError: null } }));
  await expect.poll(() => composer.cheer.zibsBalance).toBe(50);
  expect([...composer.checks]).toEqual(['valid']);
});

it('useComposerCheer lets a cheer whose response was lost be sent again, although it has been charged', async () => {
  const composer = mountComposer(() => {
    throw new Error('The response was lost');
  });
  await act(async () => {
    composer.cheer.sendCheer({ content: composer.draft, zibs: 100, cheermote: 'Cheer' });
  });
  act(() => composer.setBalance(50));
  await expect.poll(() => composer.cheer.zibsBalance).toBe(50);
  const typeOf = (draft: string) => validateCheer(draft, composer.cheer)?.type;
  expect(['Cheer100', 'Cheer100 again'].map(typeOf)).toEqual(['valid', 'error']);
});
