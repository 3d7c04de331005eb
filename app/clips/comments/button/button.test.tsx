import { act, screen } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { createTestGraphQLClient, createTestPlatform, renderWithProviders } from '#test/kit';
import { formatCommentCount } from './count-text';
import { CLIP_COMMENT_LIVE_UPDATES_FLAG, ClipCommentsButtonWithLiveUpdates } from './live-button';

it.each([
  ['en', Number.NaN, '0'],
  ['en', 999, '999'],
  ['en', 1_000, '1.0K'],
  ['en', 9_999, '9.9K'],
  ['en', 999_999, '999K'],
  ['en', 12_345_000, '12.3M'],
  ['en', 2_599_000_000, '2.5B'],
  ['de', 1_234, '1200'],
  ['ja', 45_999, '4.5万'],
])('formatCommentCount in %s shows %d as %s', (locale, count, text) => {
  expect(formatCommentCount(createIntl({ locale }), count)).toBe(text);
});

it('ClipCommentsButtonWithLiveUpdates polls through failures, counts only up, and stops with the clip', async () => {
  vi.useFakeTimers();
  const counts = [null, 7, 6];
  const { client, asked } = createTestGraphQLClient({
    ClipCommentCountQuery() {
      const topLevelCommentCount = counts.shift();
      if (!topLevelCommentCount) return { errors: [{ message: 'timeout' }] };
      return { clip: { __typename: 'Clip', id: '1', topLevelCommentCount } };
    },
  });
  const { platform, events } = createTestPlatform({ flags: { [CLIP_COMMENT_LIVE_UPDATES_FLAG]: true } });
  const button = (playing: boolean) => (
    <ClipCommentsButtonWithLiveUpdates
      clipSlug="clip"
      commentCount={5}
      state="enabled"
      onPress={noop}
      playing={playing}
      screenName="feed"
    />
  );
  const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  const { rerender } = renderWithProviders(button(true), { platform, graphql: client });

  await wait(4_999);
  expect(asked).toHaveLength(0);
  await wait(10_100);
  await wait(10_100);
  expect(asked).toHaveLength(3);
  screen.getByLabelText('7 comments');
  expect(events).toMatchObject([{ properties: { interaction: 'auto', cell_badge_count: 7 } }]);

  rerender(button(false));
  await wait(60_000);
  expect(asked).toHaveLength(3);
});
