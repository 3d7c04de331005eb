/*
 * Checks that quick changes of language never let an older choice flash up. After the last change,
 * each value rendered until saving ends is recorded, and the only one allowed is the final choice.
 * The second case picks 'fr' both first and last, with 'de' in between.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Profiler } from 'react';
import { expect, it } from 'vitest';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { BroadcastWidget } from './broadcast-widget';

const { idOf, service } = setUpPage();

it.each([{ choices: ['de', 'fr'] }, { choices: ['fr', 'de', 'fr'] }])(
  'BroadcastWidget shows the last of $choices while they are being saved',
  async ({ choices }) => {
    // The profiler reports each commit, so a value that appears for a single one is caught too.
    const shown = new Set<string | undefined>();
    const findSelect = () => screen.queryByLabelText<HTMLSelectElement>('Language');
    render(
      <Profiler id="widget" onRender={() => shown.add(findSelect()?.value)}>
        <BroadcastWidget channelID={idOf('marlow')} channelLogin="marlow" channelName="Marlow" />
      </Profiler>,
      { wrapper: PageProviders },
    );
    const select = await screen.findByLabelText('Language');
    for (const value of choices) fireEvent.change(select, { target: { value } });
    // Forgets the renders caused by making the choices. Those that follow come from saving.
    shown.clear();

    // The search is disabled while anything is unsaved, so its return marks the end of saving.
    const search = screen.getByPlaceholderText('Search for a user');
    await waitFor(() => expect(search).toHaveProperty('disabled', false));
    expect([...shown]).toEqual(['fr']);
    // The last choice must also be what the service has stored.
    expect(service().context.world.userByLogin('marlow')?.broadcastSettings).toMatchObject({
      language: 'fr',
    });
  },
);
