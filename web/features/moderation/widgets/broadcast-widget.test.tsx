import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { BroadcastWidget } from './broadcast-widget';

const { idOf, service } = setUpPage();

it('BroadcastWidget keeps and saves a language that is chosen while another is being saved', async () => {
  const channel = service().context.world.userByLogin('marlow');
  render(<BroadcastWidget channelID={idOf('marlow')} channelLogin="marlow" />, { wrapper: PageProviders });
  const select = await screen.findByLabelText<HTMLSelectElement>('Language');
  for (const value of ['de', 'fr']) {
    fireEvent.change(select, { target: { value } });
    expect(select.value).toBe(value);
  }
  await waitFor(() => expect(channel?.broadcastSettings).toMatchObject({ language: 'fr' }));
  expect(select.value).toBe('fr');
});
