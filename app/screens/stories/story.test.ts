import { waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { CHANNEL, createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import { useCreatorStory } from './story';

it('useCreatorStory never shows a story that was replaced since it was last seen', async () => {
  const ids = ['first', 'second'];
  const { client } = createTestGraphQLClient({
    CreatorStory() {
      const story = { __typename: 'Story', id: ids.shift(), createdAt: '2026-03-01T20:00:00Z', segments: [] };
      return { storyPreviewForChannel: { __typename: 'StoryPreview', id: 'preview', story } };
    },
  });
  async function open(): Promise<Set<string | undefined>> {
    const shown = new Set<string | undefined>();
    const { result, unmount } = renderHookWithProviders(
      () => {
        const story = useCreatorStory(CHANNEL.id);
        shown.add(story.id);
        return story;
      },
      { graphql: client },
    );
    await waitFor(() => expect(result.current.loading).toBe(false));
    unmount();
    return shown;
  }
  expect(await open()).toEqual(new Set([undefined, 'first']));
  expect(await open()).toEqual(new Set([undefined, 'second']));
});
