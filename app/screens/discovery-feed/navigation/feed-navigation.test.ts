/*
 * Checks where each kind of navigation ends up: with the host if it takes the request, else on a
 * screen of the app itself. Each test builds its navigation through setUp, with mocks for the
 * navigator and the report, and then reads the calls that those mocks received.
 */
import { expect, it, vi } from 'vitest';
import { installFakeHost } from '../../../../test/kit/host';
import type { RecapCard } from '../model';
import { createFeedNavigation, type FeedNavOrigin } from './feed-navigation';

const CLIPS: FeedNavOrigin = { medium: 'home', content: 'home#clips_feed', isVerticalFeed: true };

/**
 * The previews sit in an object with a current field, as they would in a ref, and the origin is
 * the same at each call.
 */
function setUp(origin = CLIPS, previews: unknown[] = []) {
  const navigate = vi.fn();
  const reportFeedNavigation = vi.fn();
  const navigation = createFeedNavigation(
    { navigate } as never,
    reportFeedNavigation,
    { current: previews as never },
    () => origin,
  );
  return { navigation, navigate, reportFeedNavigation };
}

it('createFeedNavigation opens a channel through the host, else in our own theatre', () => {
  const own = setUp();
  own.navigation.openChannel('orla', 'livestream', {
    channelId: '1',
    isDualFormat: true,
    height: 1080,
    width: 1920,
  });
  // The dual format flag arrives as hasPortraitRendition, while the channel id and the size are
  // not among the route's parameters.
  expect(own.navigate).toHaveBeenCalledWith('Theatre', {
    channelLogin: 'orla',
    hasPortraitRendition: true,
    medium: 'home',
    content: 'home#clips_feed',
  });
  expect(own.reportFeedNavigation).toHaveBeenCalledWith('livestream');

  const openChannel = vi.fn(() => true);
  // Installed after the first half, which relies on the host not opening the channel.
  installFakeHost({ VexoraRNHostNavigation: { openChannel } });
  const hosted = setUp({ medium: 'following', content: 'following_tab', isVerticalFeed: false });
  hosted.navigation.openChannel('orla', 'livestream', { channelId: '1' });
  expect(openChannel).toHaveBeenCalledOnce();
  // The host opened the channel, so there is no navigation. There is no report either, because the
  // Following origin isn't a vertical feed.
  expect([hosted.navigate, hosted.reportFeedNavigation].flatMap(({ mock }) => mock.calls)).toEqual([]);
});

it('createFeedNavigation rotates the stories so that the tapped one comes first', () => {
  const preview = (id: string, creator: string) => ({
    id,
    story: { id: `s${id}`, creator: { id: creator } },
  });
  const stories = setUp(CLIPS, [
    preview('a', '1'),
    preview('b', '2'),
    preview('c', '2'),
    { id: 'd', story: null },
  ]);
  const openedAt = (id: string) => {
    stories.navigation.openStories(id);
    return stories.navigate.mock.lastCall?.[1].initialIndex;
  };
  // The creators are 1, 2 and 2, as the entry without a story is dropped. Preview c belongs to
  // creator 2, whose first place is 1. An unknown preview matches no creator and falls back to 0.
  expect([openedAt('c'), openedAt('gone')]).toEqual([1, 0]);

  const cards = [0, 1, 2, 3].map((n) => ({ creatorId: `${n}`, storyId: `s${n}` }) as RecapCard);
  stories.navigation.openRecapStory(cards, 2);
  const { creators, initialIndex } = stories.navigate.mock.lastCall?.[1] ?? {};
  // Starting at index 2, the cards 0123 become 23 followed by 01, so the viewer opens at 0.
  expect([creators.map(({ id }: { id: string }) => id).join(''), initialIndex]).toEqual(['2301', 0]);
});

it("createFeedNavigation opens the viewer's own story without a host, too", () => {
  const { navigation, navigate } = setUp();
  navigation.openMyStoryView({ id: '7', login: 'orla' }, 's7');
  expect(navigate).toHaveBeenCalledWith('StoriesViewer', {
    creators: [{ id: '7', login: 'orla' }],
    initialIndex: 0,
  });
});
