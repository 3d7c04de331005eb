import { ApolloLink } from '@apollo/client';
import { act, renderHook, waitFor } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { HOST_EVENTS } from '#app/host';
import { accessibility } from '#app/platform';
import { installFakeHost, OTHER_CHANNEL, renderHookWithProviders, TestProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { unfollowUserCacheUpdate } from '../cache-writers';
import { changeFollow } from '../requests';
import { isFollowing } from '../user-follow';
import { changeNotificationLevel } from './change-level';
import { type NotificationLevel, notificationLevel } from './level';
import { beginPermissionRequest, useNotificationPermission } from './permission';
import { cachedFollowOf, fetchFollow, useFollowNotificationSettings } from './settings';
import { useLevelChoice } from './use-level-choice';

type Follow = Awaited<ReturnType<typeof fetchFollow>>;
const levelOf = (user: Follow) => notificationLevel(user?.self?.follower?.notificationSettings ?? {});

async function followOrla(level: NotificationLevel) {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const channelId = world.userByLogin('orla')?.id ?? '';
  const notificationSettingsId = (await fetchFollow(client, channelId))?.self?.follower?.notificationSettings
    ?.id;
  const change = (to: NotificationLevel) =>
    changeNotificationLevel(client, { channelId, notificationSettingsId }, to);
  await change(level);
  const asked: unknown[] = [];
  const sent: unknown[] = [];
  const spy = new ApolloLink((operation, forward) => {
    asked.push(operation.operationName);
    if (operation.operationType === 'mutation') sent.push(operation.operationName);
    return forward(operation);
  });
  client.setLink(spy.concat(client.link));
  return {
    client,
    channelId,
    change,
    asked,
    /** The changes that were requested. */
    sent,
    shown: () => levelOf(client.readFragment({ ...cachedFollowOf(channelId), optimistic: true })),
    saved: async () => levelOf(await fetchFollow(client, channelId)),
  };
}

it.each([
  ['ALWAYS', 'LIVE_UP_ONLY', ['SetLiveNotificationsEnrollment']],
  ['PERSONALIZED', 'NEVER', ['SetFollowNotifications']],
  ['NEVER', 'ALWAYS', ['SetFollowNotifications', 'SetLiveNotificationsEnrollment']],
] as const)('changeNotificationLevel: from %s to %s', async (from, to, operations) => {
  const { change, sent, shown, saved } = await followOrla(from);
  const result = change(to);
  expect(shown()).toBe(to);
  expect(await result).toBe(true);
  expect([shown(), sent]).toEqual([to, operations]);
  expect(await saved()).toBe(to);
});

it.each([
  ['NEVER', { followUser: null }],
  ['NEVER', { followUser: { follow: null, error: null } }],
  ['LIVE_UP_ONLY', { setLiveNotificationsEnrollment: null }],
  ['LIVE_UP_ONLY', { setLiveNotificationsEnrollment: { error: 'NOT_FOLLOWING' } }],
] as const)('changeNotificationLevel: %s is rolled back after %j', async (to, data) => {
  const { client, change, shown } = await followOrla('ALWAYS');
  client.setLink(new ApolloLink(() => of({ data })));
  expect(await change(to)).toBe(false);
  expect(shown()).toBe('ALWAYS');
});

it('changeNotificationLevel: quick changes end on the last one', async () => {
  const { change, asked, sent, shown, saved } = await followOrla('ALWAYS');
  const first = change('NEVER');
  while (asked.length === 0) await Promise.resolve();
  const changes = [first, change('PERSONALIZED'), change('LIVE_UP_ONLY')];
  expect(shown()).toBe('LIVE_UP_ONLY');
  await Promise.all(changes);
  expect(sent).toHaveLength(3);
  expect([shown(), await saved()]).toEqual(['LIVE_UP_ONLY', 'LIVE_UP_ONLY']);
});

it('changeNotificationLevel: starts from the level that another device has set, and leaves an unfollow', async () => {
  const { client, channelId, change, shown, saved } = await followOrla('ALWAYS');
  const old = client.cache.extract();
  await change('NEVER');
  client.cache.restore(old);
  await change('LIVE_UP_ONLY');
  expect(await saved()).toBe('LIVE_UP_ONLY');

  const followed = client.cache.extract();
  await changeFollow(client, channelId, false);
  client.cache.restore(followed);
  expect(shown()).toBe('LIVE_UP_ONLY');
  await change('NEVER');
  expect(isFollowing(client.readFragment(cachedFollowOf(channelId)))).toBe(false);
});

it('changeNotificationLevel: a late change never follows an unfollowed channel again', async () => {
  const { client, channelId, change, sent } = await followOrla('NEVER');
  unfollowUserCacheUpdate(client.cache, channelId);
  await change('ALWAYS');
  expect(sent).toEqual([]);
});

it.each([
  ['works', []],
  ['fails', ["Couldn't change your notifications. Please try again."]],
])('useLevelChoice: a change that %s says %j', async (outcome, texts) => {
  const announce = vi.spyOn(accessibility(), 'announce');
  const { client, channelId, saved } = await followOrla('ALWAYS');
  const { link } = client;
  if (outcome === 'fails') client.setLink(new ApolloLink(() => of({ data: { followUser: null } })));
  const { result } = renderHookWithProviders(
    () => useLevelChoice(channelId, useFollowNotificationSettings(channelId)),
    { graphql: client },
  );
  await act(async () => result.current.choose('NEVER'));
  client.setLink(link);
  await waitFor(async () => expect(await saved()).toBe(outcome === 'works' ? 'NEVER' : 'ALWAYS'));
  await waitFor(() => expect(result.current.level).toBe(outcome === 'works' ? 'NEVER' : 'ALWAYS'));
  expect(announce.mock.calls.flat()).toEqual(texts);
});

it('useFollowNotificationSettings never shows one channel’s settings for another', async () => {
  const { client, channelId } = await followOrla('ALWAYS');
  const { result, rerender } = renderHook(useFollowNotificationSettings, {
    initialProps: channelId,
    wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders>,
  });
  expect(result.current.notificationSetting).toBe('ALWAYS');
  rerender(OTHER_CHANNEL.id);
  expect(result.current.notificationSettingsId).toBeUndefined();
});

it('beginPermissionRequest: the level waits for the permission, and only for the viewer who chose it', async () => {
  const [requestPermission, applyLevel] = [vi.fn(), vi.fn()];
  const getSystemState = async () => ({ systemEnabled: true, pushEnabled: true });
  const host = installFakeHost({ VexoraRNNotifications: { getSystemState, requestPermission } });
  const allow = (systemEnabled: boolean) =>
    host.emit(HOST_EVENTS.notificationsChanged, {
      systemEnabled,
      pushEnabled: true,
    });
  const { rerender } = renderHook(useNotificationPermission, { initialProps: 'ada' });
  // The event wins over the older answer of getSystemState.
  await act(async () => allow(false));
  beginPermissionRequest('ALWAYS', '900', applyLevel);
  expect(requestPermission).toHaveBeenCalledWith('ALWAYS');
  expect(applyLevel).not.toHaveBeenCalled();
  allow(true);
  allow(true);
  expect(applyLevel).toHaveBeenCalledOnce();

  allow(false);
  beginPermissionRequest('ALWAYS', '900', applyLevel);
  rerender('ben');
  allow(true);
  expect(applyLevel).toHaveBeenCalledOnce();
});
