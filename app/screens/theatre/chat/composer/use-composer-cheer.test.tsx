import { act } from '@testing-library/react';
import { useState } from 'react';
import { expect, it } from 'vitest';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { useComposerCheer } from './use-composer-cheer';

it('useComposerCheer checks the draft with the balance from before the cheer until the response clears the field', async () => {
  let respond = (_: Record<string, unknown>) => {};
  const response = new Promise<Record<string, unknown>>((resolve) => {
    respond = resolve;
  });
  const { client } = createTestGraphQLClient({ ChatInput_SendCheer: () => response });
  const draftChecks: (number | null | undefined)[] = [];
  let setBalance = (_: number) => {};
  let cheer: ReturnType<typeof useComposerCheer>['composerCheer'] = null;
  let draft = 'Cheer100';
  function Composer() {
    const [zibsBalance, set] = useState(150);
    setBalance = set;
    cheer = useComposerCheer({
      canSend: true,
      channelID: '9',
      currentUserID: '1',
      layoutMode: 'portrait',
      cheerLookup: new Map(),
      cheerMinimums: { cheerMinimumZibs: 1, emoteMinimumZibs: 1 },
      zibsBalance,
      zibsEnabled: true,
      zibsTrackingId: '',
    }).composerCheer;
    if (draft) draftChecks.push(cheer?.zibsBalance);
    return null;
  }
  renderWithProviders(<Composer />, { graphql: client });
  const onCheerSuccess = () => {
    draft = '';
  };
  await act(async () => {
    cheer?.sendCheer({ content: draft, zibs: 100, cheermote: 'Cheer', onCheerSuccess });
  });
  act(() => setBalance(50));
  await act(async () => respond({ sendCheer: { id: 'c', currentUser: null, validationError: null } }));
  await expect.poll(() => cheer?.zibsBalance).toBe(50);
  expect(new Set(draftChecks)).toEqual(new Set([150]));
});
