/*
 * Checks that the search field closes its results when a search fails, and shows them once the
 * same search is repeated successfully.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { refetchFailedQueries } from '#app/graphql';
import { noop } from '#app/platform';
import { getGraphQLClient } from '#web/platform';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { CoStreamingAllowlistUserSearch } from './allowlist-user-search';

const { service } = setUpPage();

it('CoStreamingAllowlistUserSearch shows no results for a failed search, and searches again', async () => {
  service().control('next-answer', { operation: 'PortalUserSearch', error: 'service error' });
  render(<CoStreamingAllowlistUserSearch onOptionClick={noop} />, { wrapper: PageProviders });
  const type = (value: string) => fireEvent.change(screen.getByRole('combobox'), { target: { value } });
  type('tamsin');
  // The list must open as soon as text is typed, before the answer arrives; otherwise its absence
  // later would prove nothing about the failure.
  expect(screen.queryByRole('listbox')).not.toBeNull();
  await waitFor(() => expect(screen.queryByRole('listbox')).toBeNull());
  // In time, the client does this by itself.
  refetchFailedQueries(getGraphQLClient());
  // Nothing is typed again, so this option can come only from the repeated search.
  await screen.findByRole('option', { name: /Tamsin/ });
});
