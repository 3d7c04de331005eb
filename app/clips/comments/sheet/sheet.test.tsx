import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { AuthSession } from '#app/session';
import { createTestPlatform } from '#test/kit';
import { renderScreen } from '../../../../test/kit/navigation';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { ClipCommentsSheetSlot } from './slot';

/** Opens the comments of a channel's first clip as "me", against the stand-in's rules. */
function openSheet(login: string) {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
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
  return { onCommentCount, eventsOf };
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
  ['quill_club', 'Subscribe to comment'],
  ['postcard_pia', 'Verify email to comment'],
  ['switchboard_sam', 'Verify phone to comment'],
  ['captain_mundane', "You've been banned from comments"],
])('the clip comments sheet: %s locks the input with "%s"', async (login, hint) => {
  openSheet(login);
  await screen.findByText(hint);
  expect(screen.queryByTestId('sheet-input')).toBeNull();
});

it('the clip comments sheet opens its input after a follow from the restriction dialog', async () => {
  const { eventsOf } = openSheet('tamsin');
  fireEvent.click(await screen.findByText('Follow to comment'));
  fireEvent.click(screen.getByText('Follow'));
  await screen.findByTestId('sheet-input');
  expect(eventsOf('clip_comment_panel_interaction')).toContainEqual(
    expect.objectContaining({ action: 'follow_prompt' }),
  );
});
