import { act, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { ChannelRecordProvider, type TheatreChannel, TheatreStoreProvider } from '#app/theatre-session';
import { renderWithProviders } from '#test/kit';
import { useCorvaleMetadataSheetStore as details } from '../stores';
import { CorvaleSheets } from './host';

const sheet = vi.hoisted(() => ({ isBroken: true }));
vi.mock('./metadata-sheet', () => ({
  CorvaleMetadataSheet() {
    if (sheet.isBroken) throw new Error('broken');
    return <div data-testid="details" />;
  },
}));

it('CorvaleSheets closes a sheet that crashed, so that the next tap opens it again', async () => {
  vi.spyOn(console, 'error').mockImplementation(noop);
  renderWithProviders(
    <TheatreStoreProvider>
      <ChannelRecordProvider value={{ id: 'orla' } as TheatreChannel}>
        <CorvaleSheets isOnCorvale />
      </ChannelRecordProvider>
    </TheatreStoreProvider>,
  );
  act(details.getState().open);
  await waitFor(() => expect(details.getState().isOpen).toBe(false));

  sheet.isBroken = false;
  act(details.getState().open);
  await screen.findByTestId('details');
  expect(details.getState().isOpen).toBe(true);
});
