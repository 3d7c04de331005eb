import { render, screen, waitFor } from '@testing-library/react';
import { MemoryRouter } from 'react-router';
import { expect, it } from 'vitest';
import { PageProviders, setUpPage } from '../../platform/testing';
import { ClipFlow } from './clip-flow';

const { service } = setUpPage();

it('ClipFlow: a new clip opens with its video, which the service makes after the clip', async () => {
  const { world } = service().context;
  const broadcastID = world.userByLogin('orla')?.stream?.id ?? '';
  const clipCount = world.clips.size;
  const show = (subject: Parameters<typeof ClipFlow>[0]['subject']) =>
    render(<ClipFlow subject={subject} />, {
      wrapper: ({ children }) => (
        <MemoryRouter>
          <PageProviders>{children}</PageProviders>
        </MemoryRouter>
      ),
    });
  show({ broadcastID, offsetSeconds: 60 }).unmount();
  await waitFor(() => expect(world.clips.size).toBe(clipCount + 1));

  const { container } = show({ slug: [...world.clips.values()].at(-1)?.slug ?? '' });
  await screen.findByLabelText(/Title/, undefined, { timeout: 10_000 });
  expect(container.querySelector('video')).not.toBeNull();
  expect(screen.queryByText("This clip can't be played right now.")).toBeNull();
});
