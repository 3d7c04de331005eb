/*
 * Checks that switching on one audience in the section keeps a saved audience that has no
 * checkbox.
 */
import { fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { useBansSharingSettings, useUpdateBansSharingSettings } from '../shared-bans';
import { SharedBansSection } from './shared-bans-section';

const { idOf } = setUpPage();

it('SharedBansSection keeps an audience that it does not list', async () => {
  const wrapper = PageProviders;
  const channelID = idOf('marlow');
  const { result: update } = renderHook(() => useUpdateBansSharingSettings(channelID), { wrapper });
  // FRIENDS can't be ticked on the page, so it has to be saved before the section renders.
  await update.current({ shareWithTypes: ['FRIENDS', 'PARTNERS'] });
  render(<SharedBansSection channelID={channelID} channelLogin="marlow" />, { wrapper });
  fireEvent.click(await screen.findByLabelText('Affiliates'));
  const { result: saved } = renderHook(() => useBansSharingSettings({ channelLogin: 'marlow' }), { wrapper });
  // The section sends AFFILIATES, PARTNERS, FRIENDS, with the unlisted one last, so a copy is
  // sorted to make the order irrelevant.
  await waitFor(() =>
    expect([...saved.current.shareWithTypes].sort()).toEqual(['AFFILIATES', 'FRIENDS', 'PARTNERS']),
  );
});
