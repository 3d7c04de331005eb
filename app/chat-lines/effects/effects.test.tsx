/*
 * Checks message effects through the rendered chat line and its action menu, and the particle
 * maths directly. A fake host view stands in for the native video and copies its props into a
 * shared object, through which the tests read the paused state and raise a playback error. The
 * first two tests share one platform, and the close mock counts calls across the whole run.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { ChatMessageEvent } from '#app/chat';
import { type LoopingVideoProps, registerHostView } from '#app/host';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import {
  ChatLine,
  ChatMessageActionMenu,
  ChatRowAnimatesProvider,
  EMPTY_BADGE_REGISTRY,
  useMessageMenu,
} from '..';
import { readMessage } from '../model/read-message';
import { message } from '../testing/sample-lines';
import {
  ALLOWED_APEX_GRAZE_PX,
  ARC_BUCKETS,
  apexReachOf,
  createParticles,
  DEPTH_SCALE_MAX,
} from './emote-party-particles';
import { EMOTE_PARTY_BAND_HEIGHT } from './kinds';

/**
 * Holds the props of the latest render and keeps them after the view unmounts, so the tests look
 * for the "video" element to learn whether a video is still shown.
 */
const video = {} as LoopingVideoProps;
registerHostView('VexoraLoopingVideoView', (props) => {
  Object.assign(video, props);
  return <div data-testid="video" />;
});

const author = { user: 'mira', displayName: 'Mira', color: '', badges: new Map<string, string>() };
/**
 * The fields in `more` are spread last, so they override the defaults.
 */
const lineWith = (more: object) =>
  ({
    ...message(author, 'wow', { id: 'm' }),
    type: 'channelpointsreward',
    rewardId: 'r',
    ...more,
  }) as ChatMessageEvent;
const abyss = lineWith({ animationId: 'cosmic-abyss' });
const onClose = vi.fn();
const viewer = { isCurrentUserModerator: false };

function Surface({ line, isOnScreen = true }: { line: ChatMessageEvent; isOnScreen?: boolean }) {
  const { openMessageMenu, menu } = useMessageMenu('orla', vi.fn());
  return (
    <ChatRowAnimatesProvider value={isOnScreen}>
      <ChatLine line={line} badgeRegistry={EMPTY_BADGE_REGISTRY} />
      <i
        data-testid="open"
        onPointerDown={() =>
          openMessageMenu(line, { anchorRef: { current: null }, reading: readMessage(line, viewer), onClose })
        }
      />
      {menu && <ChatMessageActionMenu {...menu} />}
    </ChatRowAnimatesProvider>
  );
}
const { platform } = createTestPlatform({ flags: { 'pemmaro-animation-engine': 'ui-thread' } });

it('ChatMessageActionMenu pauses and plays an effect; a row off screen has no video', async () => {
  const { rerender } = renderWithProviders(<Surface line={abyss} />, { platform });
  // The order matters: the play entry is awaited only after pausing, and the menu is opened afresh
  // for each choice.
  for (const [label, paused] of [
    ['Pause animation', true],
    ['Play animation', false],
  ] as const) {
    fireEvent.pointerDown(screen.getByTestId('open'));
    fireEvent.click(await screen.findByText(label));
    expect(video.paused).toBe(paused);
  }
  expect(onClose).toHaveBeenCalledTimes(2);
  rerender(<Surface line={abyss} isOnScreen={false} />);
  expect(screen.queryByTestId('video')).toBeNull();
});

it('ChatLine keeps a message when the video of its effect fails', () => {
  renderWithProviders(<Surface line={abyss} />, { platform });
  act(() => video.onError());
  expect(screen.queryByTestId('video')).toBeNull();
  expect(screen.getByTestId('chat-message-effect').textContent).toContain('wow');
});

// "constructor" is a name that every plain object inherits, so it would slip through a lookup by
// key. The deleted line has a valid effect, which its deletion must suppress.
it.each([{ animationId: 'constructor' }, { animationId: 'simmer', deleted: true }])(
  'shows no effect for %j',
  (more) => {
    renderWithProviders(<Surface line={lineWith(more)} />);
    expect(screen.queryByTestId('chat-message-effect')).toBeNull();
  },
);

it('createParticles makes 14 emotes for the party, which stay within their band', () => {
  // Each arc gets the ceiling of (14 - its index) / 3, so 5, 5 and 4. Positions are random but
  // counts are not, so a new set for each arc does no harm.
  expect(
    ARC_BUCKETS.map((arc) => createParticles().filter((particle) => particle.arc === arc).length),
  ).toEqual([5, 5, 4]);
  for (const arc of ARC_BUCKETS) {
    // The highest arc rises 14.5 and half of the largest emote is 18, so the reach is 32.5 against
    // a limit of 33.
    expect(apexReachOf(arc, DEPTH_SCALE_MAX)).toBeLessThanOrEqual(
      EMOTE_PARTY_BAND_HEIGHT + ALLOWED_APEX_GRAZE_PX,
    );
  }
});
