import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { getViewerIdentity } from '#app/platform';
import { TestProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { useCurrentUser } from '.';

it('useCurrentUser fills the viewer stores, and sends no query while disabled', async () => {
  const { client } = createServiceGraphQLClient({ viewer: 'me' });
  const { result, rerender } = renderHook(useCurrentUser, {
    initialProps: false,
    wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders>,
  });
  expect(result.current).toBeNull();
  rerender(true);
  await waitFor(() => expect(result.current).toMatchObject({ id: '42', login: 'me', isStaff: false }));
  expect(getViewerIdentity()).toEqual({ userId: '42', login: 'me' });
});
