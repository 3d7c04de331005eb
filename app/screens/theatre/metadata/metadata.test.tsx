import { type ApolloClient, ApolloLink } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { of, Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { SnackbarProvider } from '#app/components';
import { isFollowing } from '#app/follow';
import { AuthProvider, AuthSession } from '#app/session';
import { NATIVE_CHANNEL_LIVE_QUERY, TheatreStoreProvider } from '#app/theatre-session';
import { createTestPlatform, installFakeHost, renderWithProviders, TestProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { TheatreMetadataSlot } from '.';
import { SubscribeButton } from './support/commerce-buttons';

interface MetadataProps {
  login: string;
  onRequireLogin?: () => void;
  pressCategory?: (category: string) => void;
}

function Metadata({ login, onRequireLogin, pressCategory }: MetadataProps) {
  const { data } = useQuery(NATIVE_CHANNEL_LIVE_QUERY, { variables: { login } });
  const channel = data?.channel;
  if (!channel) return null;
  const theatre = sampleTheatre({
    channel: { channel, channelId: channel.id, login, displayName: channel.displayName ?? login },
    viewer: {
      isFollowing: isFollowing(channel),
      supportButtonState: {
        isCreator: false,
        hasSubscriptionProducts: false,
        isFollowing: isFollowing(channel),
        isSubscribed: false,
        isUpgradeEligible: false,
      },
    },
    actions: { requireLogin: onRequireLogin, pressCategory },
  });
  return (
    <LiveTheatreContexts theatre={theatre}>
      <TheatreMetadataSlot />
    </LiveTheatreContexts>
  );
}

/** Runs against the stand-in service, whose responses a test may override. */
async function openChannel(
  login: string,
  { isLoggedIn = true, onRequireLogin = () => {}, pressCategory = (_category: string) => {} } = {},
) {
  const { client, world } = createServiceGraphQLClient({ viewer: isLoggedIn ? 'me' : undefined });
  const { platform, events } = createTestPlatform();
  const session = new AuthSession();
  if (isLoggedIn) session.setToken('viewer-token');
  render(
    <TestProviders platform={platform} graphql={client}>
      <AuthProvider session={session} clientId="test">
        <SnackbarProvider>
          <TheatreStoreProvider>
            <Metadata login={login} onRequireLogin={onRequireLogin} pressCategory={pressCategory} />
          </TheatreStoreProvider>
        </SnackbarProvider>
      </AuthProvider>
    </TestProviders>,
  );
  await screen.findByTestId('channel-metadata');
  // Drop the impression, which is tracked only once per run.
  events.length = 0;
  const [viewerId = '', channelId = ''] = ['me', login].map((name) => world.userByLogin(name)?.id);
  const follows = () => world.follows.get(viewerId)?.has(channelId) ?? false;
  return { client, events, follows };
}

const answerWith = (client: ApolloClient, data: Record<string, unknown>) =>
  client.setLink(new ApolloLink(() => of({ data })));

const named = (name: string) => screen.queryByRole('button', { name });

it('follows optimistically, and keeps the button in place', async () => {
  const { events, follows } = await openChannel('kestrel');
  fireEvent.click(screen.getByTestId('support-follow'));
  await screen.findByRole('button', { name: 'Following Kestrel' });
  await screen.findByText('You are now following Kestrel!');
  expect(follows()).toBe(true);
  expect(screen.getByTestId('support-follow')).toBe(named('Following Kestrel'));
  expect(events.map(({ event }) => event)).toEqual(['ui_interaction', 'follow_attempt', 'follow']);
  expect(events[2]?.properties).toMatchObject({
    channel: 'kestrel',
    channel_game: 'Five Wardens',
    src: 'channel',
    channel_state: 'live',
    cta_visible: false,
  });
});

it.each([
  ['TOO_MANY_FOLLOWS', /^You're at the channel follow limit/],
  ['SOMETHING_NEW', "Couldn't follow. Please try again."],
  [null, "Couldn't follow. Please try again."],
])('says why following failed (%s)', async (code, text) => {
  const { client, events } = await openChannel('kestrel');
  const error = { __typename: 'FollowUserError', code };
  answerWith(client, { followUser: code && { __typename: 'FollowUserPayload', follow: null, error } });
  fireEvent.click(screen.getByTestId('support-follow'));
  await screen.findByText(text);
  expect(named('Follow Kestrel')).toBeTruthy();
  expect(events.map(({ event }) => event)).not.toContain('follow');
});

it('offers to follow again when a follow fails after the card was expanded and collapsed', async () => {
  const { client } = await openChannel('kestrel');
  const response = new Subject<ApolloLink.Result>();
  client.setLink(new ApolloLink(() => response));
  fireEvent.click(screen.getByTestId('support-follow'));
  await waitFor(() => {
    for (const _ of ['expand', 'collapse']) fireEvent.click(screen.getByTestId('channel-metadata-title'));
    expect(screen.queryByTestId('support-follow')).toBeNull();
  });
  act(() => response.error(new Error('offline')));
  await screen.findByText("Couldn't follow. Please try again.");
  expect(named('Follow Kestrel')).toBeTruthy();
});

it('sends a signed-out viewer to the login', async () => {
  const onRequireLogin = vi.fn();
  const { events } = await openChannel('kestrel', { isLoggedIn: false, onRequireLogin });
  fireEvent.click(screen.getByTestId('support-follow'));
  expect(onRequireLogin).toHaveBeenCalledOnce();
  expect(named('Follow Kestrel')).toBeTruthy();
  expect(events.map(({ event }) => event)).toEqual(['ui_interaction', 'follow_attempt']);
});

it('has no follow button for a viewer who logs in and follows already', async () => {
  const { client } = await openChannel('orla', { isLoggedIn: false });
  expect(named('Follow Orla')).toBeTruthy();
  const query = { query: NATIVE_CHANNEL_LIVE_QUERY, variables: { login: 'orla' } };
  const { data } = await createServiceGraphQLClient({ viewer: 'me' }).client.query(query);
  act(() => void client.writeQuery({ ...query, data }));
  await waitFor(() => expect(screen.queryByTestId('support-follow')).toBeNull());
});

async function unfollow() {
  fireEvent.click(screen.getByTestId('channel-metadata-title'));
  fireEvent.click(screen.getByTestId('support-follow'));
  fireEvent.click(await screen.findByText('Yes, unfollow'));
}

it('unfollows after a confirmation', async () => {
  const { events, follows } = await openChannel('orla');
  expect(screen.queryByTestId('support-follow')).toBeNull();
  await unfollow();
  await screen.findByText('Unfollowed');
  expect(follows()).toBe(false);
  expect(named('Follow Orla')).toBeTruthy();
  expect(events.map(({ event }) => event)).toEqual(['availability', 'unfollow']);
});

it('goes on following where the service refuses to end it', async () => {
  const { client, events, follows } = await openChannel('orla');
  answerWith(client, { unfollowUser: null });
  await unfollow();
  await waitFor(() => expect(events).toHaveLength(1));
  expect(events[0]?.properties).toMatchObject({ name: 'UnFollowButtonPress', is_available: false });
  expect(follows()).toBe(true);
  expect(named('Following Orla')).toBeTruthy();
  expect(screen.queryByText('Unfollowed')).toBeNull();
});

it('shows the host the tag that was tapped', async () => {
  const openTag = vi.fn();
  installFakeHost({ VexoraRNHostNavigation: { openTag } });
  await openChannel('orla');
  act(() => fireEvent.click(screen.getByRole('button', { name: 'Tag, Racing' })));
  expect(openTag).toHaveBeenCalledWith('Racing');
});

it('opens the category that was tapped', async () => {
  const pressCategory = vi.fn();
  await openChannel('orla', { pressCategory });
  act(() => fireEvent.click(screen.getByRole('button', { name: 'Orchard Racer' })));
  expect(pressCategory).toHaveBeenCalledWith('orchard-racer');
});

it('takes a tap on "Subscribe" while its discount appears', () => {
  const onOpenPanel = vi.fn();
  const button = (percent?: number) => (
    <SubscribeButton
      channelId="1"
      isSubscribed={false}
      variant="primary"
      promoDiscountPercent={percent}
      onOpenPanel={onOpenPanel}
    />
  );
  const { rerender } = renderWithProviders(button());
  fireEvent.mouseDown(screen.getByRole('button'), { button: 0 });
  rerender(button(25));
  fireEvent.mouseUp(screen.getByRole('button'));
  fireEvent.click(screen.getByRole('button'));
  expect(onOpenPanel).toHaveBeenCalledOnce();
});
