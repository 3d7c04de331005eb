import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import type { HostInstance } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { OverlayProvider } from '#app/components';
import { setViewerIdentity } from '#app/platform';
import { CHANNEL, createTestPlatform, TestProviders, VIEWER } from '#test/kit';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { RecommendedFollowsPopover, useRecommendedFollowNudge } from '.';
import { isFollowNudgeDismissed, markFollowNudgeDismissed } from './dismissed';

// Without this, the fixed Math.random of the last test's cases would stay in place after them.
afterEach(() => void vi.restoreAllMocks());

const CALLOUT = 'recommended-follows-callout';
const anchorRef = createRef<HostInstance>();

/**
 * The defaults let a nudge through except for the empty channel id, which the hook treats as not
 * eligible. The popover is mounted only while there is a nudge, so losing the nudge unmounts it.
 */
function Theatre({
  channelID = '',
  sessionToken = {},
  isFollowing = false,
  canRender = true,
  visible = true,
}) {
  const inputs = { channelID, sessionToken, isFollowing, canRender };
  const nudge = useRecommendedFollowNudge({
    ...inputs,
    canFollow: true,
    afterInteractive: true,
    surface: 'theatre',
  });
  const popover = { visible, anchorRef, channelDisplayName: 'Kestrel', isCardExpanded: false };
  return nudge && <RecommendedFollowsPopover {...popover} nudge={nudge} />;
}

/**
 * Resolves once the callout is on screen. An unknown login gives an empty channel id, so no
 * callout appears and the wait fails.
 */
async function showNudge(login: string) {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const { platform, events } = createTestPlatform({
    flags: { 'Recommended-Follows-Client-Follow-Callout': true },
  });
  const own = { channelID: world.userByLogin(login)?.id ?? '', sessionToken: {} };
  const theatre = (props = {}) => (
    <TestProviders platform={platform} graphql={client}>
      <OverlayProvider>
        <Theatre {...own} {...props} />
      </OverlayProvider>
    </TestProviders>
  );
  const { rerender } = render(theatre());
  await screen.findByTestId(CALLOUT);
  return {
    ...own,
    // Calling this without props brings back the first inputs, including the same session token,
    // so the theatre counts as the same one.
    update: (props?: object) => act(async () => rerender(theatre(props))),
    interactions: () => events.map(({ properties }) => properties?.interaction),
  };
}

// Following unmounts the popover too, but the reason set beforehand wins. A hidden popover stays
// mounted and reports a collapse, while canRender turns the nudge into null and so unmounts it.
it.each([
  [{ isFollowing: true }, 'follow'],
  [{ visible: false }, 'metadata_collapse'],
  [{ canRender: false }, 'unmount'],
])('Follow nudge: %j ends the display with %s, for the rest of the theatre', async (change, reason) => {
  const { update, interactions } = await showNudge('kestrel');
  await update(change);
  // The inputs allow a nudge again, so what keeps it away now is the session recorded when the
  // display ended.
  await update();
  expect(screen.queryByTestId(CALLOUT)).toBeNull();
  expect(interactions()).toEqual(['display', reason]);
  // A new token object gets a new session id, which makes the nudge due once more.
  await update({ sessionToken: {} });
  await screen.findByTestId(CALLOUT);
});

it('Follow nudge: a dismissal holds for later theatres', async () => {
  const { update, interactions, channelID } = await showNudge('tamsin');
  fireEvent.click(screen.getByTestId(`${CALLOUT}-dismiss`));
  // The dismissal is written without being awaited by the click, so the test has to poll for it.
  await vi.waitFor(() => expect(isFollowNudgeDismissed(channelID, null)).toBe(true));
  // With a new session, the stored dismissal is what still holds the callout back.
  await update({ sessionToken: {} });
  expect(screen.queryByTestId(CALLOUT)).toBeNull();
  expect(interactions()).toEqual(['display', 'dismiss']);
});

it('Follow nudge: a viewer whom the service names late keeps a dismissal, and leaves none to guests', async () => {
  // Here undefined is a viewer whose identity isn't known yet, unlike null, which is a guest.
  await markFollowNudgeDismissed(CHANNEL.id, undefined);
  setViewerIdentity({ userId: VIEWER.id });
  await expect.poll(() => isFollowNudgeDismissed(CHANNEL.id, VIEWER.id)).toBe(true);
  expect(isFollowNudgeDismissed(CHANNEL.id, null)).toBe(false);
});

it.each([
  ['kestrel', [/wave$/, /ward$/, /nest$/, /^305954156$/, /^25$/]],
  ['hex_and_honey', [/^305954156$/, /^25$/, /^425618$/, /^354$/, /^81248$/]],
])('Follow nudge: the emote variant of %s shows follower emotes first', async (login, ids) => {
  // 0.3 * 4 is 1.2, rounded down to index 1, which is variant_b, the one with emotes.
  vi.spyOn(Math, 'random').mockReturnValue(0.3);
  await showNudge(login);
  // The emote's id is the fourth path segment from the end of the image URL.
  const images = () => [...screen.getByTestId(CALLOUT).querySelectorAll('img')];
  await expect
    .poll(() => images().map(({ src }) => src.split('/').at(-4)))
    .toEqual(ids.map((id) => expect.stringMatching(id)));
});
