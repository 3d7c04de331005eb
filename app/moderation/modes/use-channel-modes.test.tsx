import { waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { EMPTY_ROOM_MODES } from '#app/chat';
import { createTestGraphQLClient, createTestPlatform, renderHookWithProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { type ChannelModesOptions, useChannelModes } from './use-channel-modes';

type Actions = ReturnType<typeof useChannelModes>['actions'];

function setUp(
  options: Partial<ChannelModesOptions> = {},
  graphql = createServiceGraphQLClient({ viewer: 'orla' }).client,
) {
  const { platform, events } = createTestPlatform();
  const sinks = { onSuccess: vi.fn(), onError: vi.fn(), onShieldSuccess: vi.fn() };
  const room = { channelID: '900', currentUserID: '900', roomModes: EMPTY_ROOM_MODES, roomModesKnown: true };
  const { result } = renderHookWithProviders(() => useChannelModes({ ...room, ...sinks, ...options }), {
    platform,
    graphql,
  });
  const tracked = () =>
    events.map(({ properties: p = {} }) =>
      `${p.setting_name ?? p.action} ${p.new_value ?? p.args ?? ''}`.trim(),
    );
  return { ...result.current.actions, ...sinks, tracked };
}

it.each<[string, (actions: Actions) => void, string[]]>([
  [
    'Followers-only chat set to 10 minutes (Most used)',
    (modes) => modes.setFollowersOnly(10),
    ['followerMode true', 'followerDuration 10', 'followers 10'],
  ],
  [
    'Slow mode set to 30 seconds (default)',
    (modes) => modes.setSlowMode(30),
    ['slowModeDuration 30', 'slowMode true', 'slow 30'],
  ],
  ['Emote-only chat disabled', (modes) => modes.setEmoteOnly(false), ['emoteonlyoff']],
  [
    'Subscribers-only chat enabled',
    (modes) => modes.setSubscribersOnly(true),
    ['subscribers', 'subscribersOnly true'],
  ],
  [
    'Followers-only chat disabled',
    (modes) => {
      modes.setFollowersOnly(10);
      // The room still reads "off", since the first choice is in flight.
      modes.setFollowersOnly(-1);
    },
    ['followerMode false', 'followersoff'],
  ],
])('useChannelModes confirms and tracks: %s', async (notice, change, events) => {
  const modes = setUp({ sendRoomModeCommand: vi.fn() });
  change(modes);
  await waitFor(() => expect(modes.onSuccess).toHaveBeenCalledExactlyOnceWith(notice));
  expect(modes.tracked()).toEqual(events);
});

it.each<[string, Partial<ChannelModesOptions>, number]>([
  ['modes that are off', {}, 0],
  ['modes that read off and may be on', { roomModesKnown: false }, 2],
  ['chat for followers of any age', { roomModes: { ...EMPTY_ROOM_MODES, followerOnlyMinutes: 0 } }, 1],
])('useChannelModes switches off %s with the requests that it takes', (_title, room, count) => {
  const { client } = createTestGraphQLClient();
  const mutate = vi.spyOn(client, 'mutate');
  const modes = setUp(room, client);
  modes.setFollowersOnly(-1);
  modes.setSlowMode(0);
  expect(mutate).toHaveBeenCalledTimes(count);
});

it.each<[string, (actions: Actions) => void]>([
  ['Unable to update slow mode.', (modes) => modes.setSlowMode(5)],
  ['Unable to update Shield Mode.', (modes) => modes.setShieldMode(true)],
  [
    'Unable to update subscribers-only mode while chat is reconnecting.',
    (modes) => modes.setSubscribersOnly(true),
  ],
])('useChannelModes fails without a payload or a connection: %s', async (notice, change) => {
  const { client } = createTestGraphQLClient({
    UpdateChannelChatSettings: { updateChatSettings: null },
    SetChannelShieldModeStatus: { setChannelShieldModeStatus: null },
  });
  const modes = setUp({}, client);
  change(modes);
  await waitFor(() => expect(modes.onError).toHaveBeenCalledExactlyOnceWith(notice));
  expect([...modes.onSuccess.mock.calls, ...modes.onShieldSuccess.mock.calls, ...modes.tracked()]).toEqual(
    [],
  );
});
