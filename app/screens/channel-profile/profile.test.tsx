/*
 * Exercises the channel profile from its pure helpers up to the whole screen. The helpers for
 * colour, age, icon and banner frame are checked with plain values, mostly at the edges where
 * their answer changes. The data hook runs against a GraphQL client backed by a small fake
 * service, whose world the tests alter either before the first read or in the cache afterwards.
 * The remaining tests follow visible effects: a route after a click, a store's first snapshot, and
 * the order of latency calls.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { IconLink, IconOrvane, IconWispel } from '#app/components';
import { createTestPlatform, renderHookWithProviders, renderWithProviders } from '#test/kit';
import { renderScreen } from '../../../test/kit/navigation';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { ChannelProfileScreen } from '.';
import {
  blendHexColors,
  contrastTextColor,
  profileColor,
  useChannelProfileCWT,
  useChannelProfileData,
} from './core';
import { bottomAnchoredFrame } from './header/banner';
import { ChannelProfileDescription } from './header/description';
import { socialLinkIcon } from './header/social-icons';
import { ageOf, formatAgo } from './header/status-line';
import { createChannelProfileHostStateStore } from './host-state';

it('the colour helpers read, blend and contrast six-digit hex colours, and ignore other texts', () => {
  // Six digits are accepted with or without the hash, and the hash is added when absent. The case
  // of the digits is kept, and a short form such as #abc counts as unreadable.
  expect(['E4572e', '#E4572e', '', 'red', '#abc', null].map(profileColor)).toEqual([
    '#E4572e',
    '#E4572e',
    undefined,
    undefined,
    undefined,
    undefined,
  ]);
  // Halfway between 255 and 0 is 127.5, which rounds up to 128, or 80 in hex. When a colour can't
  // be read, as the three-digit one below, the first colour comes back unblended.
  expect(blendHexColors('#FF0000', '#0000FF', 0.5)).toBe('#800080');
  expect(blendHexColors('#FF0000', '#00F', 0.5)).toBe('#FF0000');
  // The switch from white to black text falls between the greys 150 and 151. A text that is no hex
  // colour gets white.
  expect(['#969696', '#979797', 'white'].map(contrastTextColor)).toEqual(['white', 'black', 'white']);
});

// Ages round down, so one millisecond short of an hour is still 59 minutes. A moment in the
// future, which clocks that disagree can produce, counts as one minute instead of a negative age.
it.each([
  [-5000, [1, 'minute']],
  [3_599_999, [59, 'minute']],
  [3_600_000, [1, 'hour']],
  [86_400_000, [1, 'day']],
])('ageOf(%d) is %j', (elapsed, age) => expect(ageOf(elapsed)).toEqual(age));

it.each([
  ['en', '3d ago'],
  ['fr', 'il y a 3 jours'],
  ['sv', 'för 3 dagar sedan'],
])('formatAgo in "%s" says "%s"', (locale, text) =>
  expect(formatAgo(createIntl({ locale }), 3 * 86_400_000)).toBe(text),
);

it.each([
  ['Or_va-ne ', 'https://other.example', IconOrvane],
  ['', 'https://www.vexora.example/orla', IconWispel],
  ['My site', 'https://vexora.example', IconLink],
  [null, 'https://vexora.example@other.example', IconLink],
  ['constructor', 'https://', IconLink],
  [null, 'https://', IconLink],
])('socialLinkIcon of the link %j at %s', (name, url, icon) => expect(socialLinkIcon(name, url)).toBe(icon));

it('bottomAnchoredFrame covers the banner box with the bottom of the image', () => {
  // The image is scaled by the larger of the two ratios, so that it fills the box both ways. For
  // 1200 by 480 the width decides: 375 / 1200 = 0.3125, which gives a height of 150.
  const box = { width: 375, height: 88 };
  expect(bottomAnchoredFrame(box, { width: 1200, height: 480 })).toMatchObject({
    left: 0,
    width: 375,
    height: 150,
  });
  // Here the height decides: 88 / 100 = 0.88 gives a width of 528, and the surplus of 153 is split
  // evenly, hence a left edge of -76.5.
  expect(bottomAnchoredFrame(box, { width: 600, height: 100 })).toMatchObject({
    left: -76.5,
    width: 528,
    height: 88,
  });
});

// Length alone doesn't settle it: a line break is enough, and wide characters fill the lines
// sooner. The Japanese sentence has 21 characters, so three of them make 63, which is under the
// limit of 80 for narrow letters and still too long.
it.each([
  ['x'.repeat(80), false],
  ['x'.repeat(81), true],
  ['two\nlines', true],
  // Two lines hold about fifty of these.
  ['毎晩のんびり歌とピアノの配信をしています。', false],
  ['毎晩のんびり歌とピアノの配信をしています。'.repeat(3), true],
])('ChannelProfileDescription of %j offers the rest: %s', (description, isOffered) => {
  renderWithProviders(<ChannelProfileDescription description={description} />);
  expect(screen.queryByText('more') !== null).toBe(isOffered);
});

it('useChannelProfileData keeps a profile when a later response lacks its name', async () => {
  const { client, world } = createServiceGraphQLClient();
  const target = { kind: 'channel-login', channelLogin: 'orla' } as const;
  const { result } = renderHookWithProviders(() => useChannelProfileData(target), { graphql: client });
  await waitFor(() => expect(result.current.status).toBe('ready'));
  // The name is blanked in the cache, after the first answer has arrived, so the hook sees a
  // change to a profile that it has already shown.
  const id = client.cache.identify({ __typename: 'User', id: world.userByLogin('orla')?.id });
  await act(async () => void client.cache.modify({ id, fields: { displayName: () => '' } }));
  expect(result.current).toMatchObject({ status: 'ready', profile: { displayName: 'Orla' } });
});

it.each([null, ''])(
  'useChannelProfileData names a channel without a display name by its login: %j',
  async (name) => {
    const { client, world } = createServiceGraphQLClient();
    // The name is removed before the hook first reads, so there is no earlier name to keep. The
    // login "orla" differs from the usual name "Orla" in its capital, which lets the assertion
    // tell them apart.
    Object.assign(world.userByLogin('orla') ?? {}, { displayName: name });
    const useOrla = () => useChannelProfileData({ kind: 'channel-login', channelLogin: 'orla' });
    const { result } = renderHookWithProviders(useOrla, { graphql: client });
    await waitFor(() =>
      expect(result.current).toMatchObject({ status: 'ready', profile: { displayName: 'orla' } }),
    );
  },
);

it('useChannelProfileData knows the viewer’s own page before the service has named them', async () => {
  const { client } = createServiceGraphQLClient({ viewer: 'orla' });
  const useOwn = () => useChannelProfileData({ kind: 'current-user' }, undefined);
  const { result } = renderHookWithProviders(useOwn, { graphql: client });
  // Status and ownership are matched on the same result, so a ready profile that isn't yet marked
  // as the viewer's own doesn't satisfy the wait.
  await waitFor(() => expect(result.current).toMatchObject({ status: 'ready', ownership: 'own' }));
});

it('ChannelProfileScreen offers a login in place of the own profile of somebody whose login has ended', async () => {
  // Without a viewer the service answers as for somebody logged out, while the route below names
  // no channel and so asks for the own profile.
  const { client } = createServiceGraphQLClient();
  const { currentRoute } = renderScreen(
    ChannelProfileScreen,
    { name: 'ChannelProfile' },
    { graphql: client },
  );
  fireEvent.click(await screen.findByText('Log in'));
  expect(currentRoute().name).toBe('Login');
});

it('createChannelProfileHostStateStore shows a profile that the host presents without a surface id', () => {
  expect(createChannelProfileHostStateStore({ presentedByHost: true }).getSnapshot().visible).toBe(true);
});

it('useChannelProfileCWT cancels the wait time when hidden, and reports it once', () => {
  // All three spies write to one list, so the assertion covers the order between the methods as
  // well as the number of calls.
  const calls: string[] = [];
  const { platform } = createTestPlatform();
  for (const name of ['startPageLoad', 'mark', 'reportInteractive'] as const) {
    vi.spyOn(platform.latency, name).mockImplementation(() => void calls.push(name));
  }
  function Timer({ visible = false, homeContentLoaded = false }) {
    useChannelProfileCWT({ visible, homeContentLoaded });
    return null;
  }
  // Showing starts a wait and hiding before the content has loaded marks it as cancelled. The
  // second showing starts a new wait and, with content present, reports it. The last two renders
  // hide and show again and add nothing, because the report has been made.
  const { rerender } = renderWithProviders(<Timer visible />, { platform });
  rerender(<Timer />);
  rerender(<Timer visible homeContentLoaded />);
  rerender(<Timer homeContentLoaded />);
  rerender(<Timer visible homeContentLoaded />);
  expect(calls).toEqual(['startPageLoad', 'mark', 'startPageLoad', 'reportInteractive']);
});
