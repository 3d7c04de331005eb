import { waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { registerHostView } from '#app/host';
import { renderWithProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { MutedLivePreview } from './muted-live-preview';

afterEach(() => void vi.unstubAllGlobals());

it('MutedLivePreview gets its video’s address with the answer that opens it', async () => {
  const sources: unknown[] = [];
  registerHostView('VexoraPrennicPlayerView', ({ sourceUrl }) => {
    sources.push(sourceUrl);
    return null;
  });
  const fetch = vi.fn(() => new Promise(() => {}));
  vi.stubGlobal('fetch', fetch);
  const { client } = createServiceGraphQLClient();
  renderWithProviders(<MutedLivePreview login="orla" latencyName="Preview" />, { graphql: client });
  await waitFor(() => expect(sources[0]).toContain('/orla.m3u8'));
  expect(fetch).not.toHaveBeenCalled();
});
