/*
 * Runs the tag search page against a fake service to check which texts are sent, which rows
 * appear, and what a failed search shows.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { TagSearchPage } from './tag-search-page';

function setUp() {
  // Any text but 'fail' finds the single tag 'Speed', so a row that differs between searches can
  // come only from the typed text.
  const { client, asked } = createTestGraphQLClient({
    BrowsePortalSearchFreeformTags: ({ userQuery }: { userQuery: string }) =>
      userQuery === 'fail'
        ? { errors: [{ message: 'service error' }] }
        : { searchFreeformTags: { edges: [{ node: { tagName: 'Speed' } }] } },
  });
  const onSelectTag = vi.fn();
  renderWithProviders(<TagSearchPage onSelectTag={onSelectTag} />, { graphql: client });
  const type = (value: string) =>
    fireEvent.change(screen.getByTestId('tag-search-input'), { target: { value } });
  return { asked, onSelectTag, type };
}

const rows = () => screen.queryAllByTestId(/^tag-result-/).map((row) => row.textContent);

it('TagSearchPage searches the first and the last keystroke of a burst, and offers the typed text', async () => {
  const { asked, onSelectTag, type } = setUp();
  // The first text is searched at once. The next two are overtaken before their timers fire, and
  // the last is sent trimmed, as 'speed'.
  for (const text of ['s', 'sp', 'spee', ' speed ']) type(text);
  fireEvent.click(await screen.findByTestId('tag-result-speed'));
  // Rows are compared by exact spelling, so the found 'Speed' and the typed 'speed' both stay.
  expect(rows()).toEqual(['Speed', 'speed']);
  expect(asked.map(({ variables }) => variables.userQuery)).toEqual(['s', 'speed']);
  expect(onSelectTag).toHaveBeenCalledWith('speed');

  // The cache has the same response for both texts.
  type('speedy');
  await screen.findByTestId('tag-result-speedy');
  type('speed');
  await screen.findByTestId('tag-result-speed');
  expect(rows()).toEqual(['Speed', 'speed']);

  // Blank text must clear the rows without waiting for the debounce.
  await act(async () => type(' '));
  expect(rows()).toEqual([]);
});

it('TagSearchPage reports a failed search, and offers nothing', async () => {
  setUp().type('fail');
  await screen.findByText('Error loading tags. Please try again.');
  expect(rows()).toEqual([]);
});
