import type { ApolloClient } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { map, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle, noop, REGISTERED_MS, setNetworkType } from '#app/platform';
import { AuthSession } from '#app/session';
import { createTestPlatform } from '#test/kit';
import { rulesOf } from '../../../../service/domains/clip-comments/rules';
import { requireChannel, requireUser, type World } from '../../../../service/world';
import { renderScreen } from '../../../../test/kit/navigation';
import { createServiceGraphQLClient, holdNextResponse } from '../../../../test/kit/service';
import { ClipCommentsSheetSlot } from './slot';

/** Opens the comments of a channel's first clip as "me", against the stand-in's rules. */
function openSheet(login: string, prepare: (client: ApolloClient, world: World) => void = noop) {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  prepare(client, world);
  const clip = [...world.clips.values()].find(({ broadcaster }) => broadcaster.login === login);
  if (!clip) throw new Error(`${login} has no clip`);
  const session = new AuthSession();
  session.setToken('token');
  const { platform, events } = createTestPlatform();
  const onCommentCount = vi.fn();
  const Card = () => (
    <ClipCommentsSheetSlot
      visible
      clipSlug={clip.slug}
      commentCount={69}
      channelID={clip.broadcaster.id}
      channelDisplayName={clip.broadcaster.displayName}
      onClose={noop}
      onCommentCount={onCommentCount}
      trackingSurface={{ screenName: 'feed', itemTrackingID: null }}
      testID="sheet"
    />
  );
  renderScreen(Card, { name: 'DiscoveryFeed' }, { graphql: client, platform, session });
  const eventsOf = (name: string) =>
    events.filter(({ event }) => event === name).map(({ properties }) => properties);
  return { client, world, onCommentCount, eventsOf };
}

async function post(text: string) {
  await screen.findByTestId('sheet-list');
  const input = screen.getByTestId<HTMLInputElement>('sheet-input');
  fireEvent.change(input, { target: { value: text } });
  fireEvent.click(screen.getByTestId('sheet-input-send'));
  return input;
}

it('the clip comments sheet counts a comment at once, and tracks it when it is stored', async () => {
  const { onCommentCount, eventsOf } = openSheet('orla');
  const input = await post('  What a lap ');
  expect(input.value).toBe('');
  expect(onCommentCount.mock.calls).toEqual([[69], [70]]);
  await waitFor(() => expect(eventsOf('clip_comment_create')).toHaveLength(1));
  const [event] = eventsOf('clip_comment_create');
  expect(event).toMatchObject({ status: 'success', comment_text: 'What a lap', commenter_role: 'viewer' });
  expect(event).not.toHaveProperty('parent_comment_id');
  expect(event).not.toHaveProperty('item_tracking_id');
});

it.each([
  ['link_blocked', 'see www.apples.example', /Links are not allowed/],
  ['failed_moderation', 'what a nitwit', /moderation policy/],
  ['char_limit', 'a'.repeat(501), /Something went wrong/],
])('the clip comments sheet returns a comment refused as %s to the input', async (reason, text, message) => {
  const { onCommentCount, eventsOf } = openSheet('orla');
  const input = await post(text);
  await screen.findByText(message);
  expect(input.value).toBe(text);
  expect(onCommentCount).toHaveBeenLastCalledWith(69);
  expect(eventsOf('clip_comment_create')).toMatchObject([{ status: 'failure', failure_reason: reason }]);
});

it.each([
  [true, 'success', '', 70, null],
  [false, 'failure', 'What a lap', 69, /couldn't confirm/],
])('the clip comments sheet, after a lost response, with the list readable: %s', async (...row) => {
  const [isReadable, status, text, count, message] = row;
  const { client, onCommentCount, eventsOf } = openSheet('orla');
  await screen.findByTestId('sheet-list');
  const respond = holdNextResponse(client);
  const input = await post('What a lap');
  if (!isReadable) client.setLink(new ApolloLink(() => throwError(() => new Error('offline'))));
  await respond(new Error('cut'));
  await waitFor(() => expect(eventsOf('clip_comment_create')).toMatchObject([{ status }]));
  expect([input.value, onCommentCount.mock.lastCall]).toEqual([text, [count]]);
  if (message) await screen.findByText(message);
});

it.each([
  ['quill_club', 'Subscribe to comment'],
  ['postcard_pia', 'Verify email to comment'],
  ['switchboard_sam', 'Verify phone to comment'],
  ['captain_mundane', "You've been banned from comments"],
])('the clip comments sheet: %s locks the input with "%s"', async (login, hint) => {
  openSheet(login);
  await screen.findByText(hint);
  expect(screen.queryByTestId('sheet-input')).toBeNull();
});

it('the clip comments sheet opens its input for a viewer who has verified their address in another app', async () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const { world } = openSheet('postcard_pia');
  await screen.findByText('Verify email to comment');
  // A second look at the rules is over by now.
  await new Promise((resolve) => setTimeout(resolve, 1.2 * REGISTERED_MS));
  act(() => app.moveTo('background'));
  requireUser(world, 'me').isEmailVerified = true;
  act(() => app.moveTo('active'));
  await screen.findByTestId('sheet-input');
});

it('the clip comments sheet loads comments and rules by itself once the device is back online', async () => {
  let isOnline = false;
  const network = new ApolloLink((operation, forward) =>
    isOnline ? forward(operation) : throwError(() => new Error('offline')),
  );
  openSheet('quill_club', (client) => client.setLink(network.concat(client.link)));
  await screen.findByTestId('sheet-error');
  act(() => setNetworkType('none'));
  isOnline = true;
  act(() => setNetworkType('wifi'));
  await screen.findByTestId('sheet-list');
  await screen.findByText('Subscribe to comment');
});

it.each([
  ['right', 0],
  ['ahead of the service', 3000],
])(
  'the clip comments sheet opens its input after the wait, by a clock that is %s',
  async (_case, aheadMs) => {
    // Time stands still, however long the sheet takes to load.
    const start = Date.now();
    vi.setSystemTime(start);
    openSheet('lumi', (_client, world) => {
      world.now = () => Date.now() - aheadMs;
      const followedAt = new Date(world.now() - 119_000).toISOString();
      const follows = world.follows.get(requireUser(world, 'me').id);
      follows?.set(requireChannel(world, 'lumi').id, { followedAt, disableNotifications: false });
    });
    await screen.findByText('Follow longer to comment');
    vi.setSystemTime(start + 10_000);
    await screen.findByTestId('sheet-input');
  },
);

it('the clip comments sheet locks its input after a new rule has refused a comment', async () => {
  const { world } = openSheet('orla');
  await screen.findByPlaceholderText('Add a comment');
  rulesOf(world).set(requireChannel(world, 'orla'), { audience: 'subscribers' });
  await post('What a lap');
  await screen.findByText("You can't comment on this clip right now.");
  await screen.findByText('Subscribe to comment');
});

it('the clip comments sheet opens its input once the service knows of a follow from just before', async () => {
  const { world } = openSheet('tamsin');
  await screen.findByText('Follow to comment');
  const follow = { followedAt: new Date(world.now()).toISOString(), disableNotifications: false };
  world.follows.get(requireUser(world, 'me').id)?.set(requireChannel(world, 'tamsin').id, follow);
  await screen.findByTestId('sheet-input');
});

it('the clip comments sheet opens its input after a follow from the restriction dialog', async () => {
  const answers: ApolloLink.Result[] = [];
  // As a real service may for a moment, this one answers as before after the follow.
  const lag = new ApolloLink((operation, forward) =>
    forward(operation).pipe(
      map((answer) => {
        if (operation.operationName !== 'ClipCommentEligibilityQuery') return answer;
        answers.push(answer);
        return (answers.length === 2 && answers[0]) || answer;
      }),
    ),
  );
  const { eventsOf } = openSheet('tamsin', (client) => client.setLink(lag.concat(client.link)));
  fireEvent.click(await screen.findByText('Follow to comment'));
  fireEvent.click(screen.getByText('Follow'));
  await screen.findByTestId('sheet-input');
  expect(eventsOf('clip_comment_panel_interaction')).toContainEqual(
    expect.objectContaining({ action: 'follow_prompt' }),
  );
});
