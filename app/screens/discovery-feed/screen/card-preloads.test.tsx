import { render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { cancelPreload, preloadSource } from '#app/player';
import { TestProviders } from '#test/kit';
import { ActiveCardProvider } from '../focus';
import type { FeedEdge } from '../model';
import { CardPreloads } from './card-preloads';

vi.mock('../../../player/host/preloader');

const value = JSON.stringify({ expires: Date.now() / 1000 + 600 });
const content = { broadcaster: { login: 'orla' }, playbackAccessToken: { value, signature: 'sig' } };
const rows = ['1', '2'].map((id) => ({ id, node: { __typename: 'FeedStream', content } }) as FeedEdge);

it('CardPreloads preloads live cards only while their tab is shown', async () => {
  const tab = (isActive: boolean) => (
    <ActiveCardProvider>
      <CardPreloads rows={rows} isActive={isActive} />
    </ActiveCardProvider>
  );
  const { rerender } = render(tab(false), { wrapper: TestProviders });
  expect(preloadSource).not.toHaveBeenCalled();

  rerender(tab(true));
  await vi.waitFor(() => expect(preloadSource).toHaveBeenCalled());
  vi.mocked(cancelPreload).mockClear();
  rerender(tab(false));
  expect(cancelPreload).toHaveBeenCalledOnce();
});
