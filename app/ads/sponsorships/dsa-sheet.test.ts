/*
 * Runs the sheet's hook through a press, a change of channel and a second press, to check what it
 * tracks, what it shows and what it keeps.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useChannelSkinsDsaSheet } from '.';
import type { ChannelSkinsDisclosure } from './disclosure';

test('useChannelSkinsDsaSheet tracks a click for the flavor "adsp" only, and closes in another channel', () => {
  const track = vi.fn();
  // The flavor is enough, because the click builder accepts a missing `transparencyInfo`.
  const disclosureOf = (flavor: string) => ({ flavor }) as ChannelSkinsDisclosure;
  const { result, rerender } = renderHook(
    ({ disclosure, channel }) => useChannelSkinsDsaSheet(disclosure, 'Lumo', channel, track),
    { initialProps: { disclosure: disclosureOf('direct'), channel: 'orla' } },
  );
  act(() => result.current.onPressDSA());
  expect(result.current).toMatchObject({ visible: true, opened: { advertiserName: 'Lumo' } });
  expect(track).not.toHaveBeenCalled();

  rerender({ disclosure: disclosureOf('adsp'), channel: 'pax' });
  // The new channel hides the sheet, but `opened` still holds the disclosure that was pressed, not
  // the one now passed in.
  expect(result.current).toMatchObject({ visible: false, opened: { disclosure: { flavor: 'direct' } } });
  act(() => result.current.onPressDSA());
  expect(result.current.visible).toBe(true);
  expect(track).toHaveBeenCalledExactlyOnceWith('ad_dsa_click', expect.objectContaining({ channel: 'pax' }));
});
