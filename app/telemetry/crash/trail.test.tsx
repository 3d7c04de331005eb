/*
 * Tests the trail from its parts up to its users. The functions that append and encode steps are
 * tested on plain arrays, and the mirror on a sink that is a simple object. The last two tests go
 * through the module's shared mirror instead and read it with inspectCrashUiState; both expect a
 * trail that holds nothing from before.
 */
import { render } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { createRecordingAnalytics } from '#test/kit';
import {
  animationTrailValue,
  appendTrailEntry,
  crashDestinationForPageView,
  createCrashUiStateMirror,
  encodeCrashTrail,
  inspectCrashUiState,
  recordCrashScreen,
  type TrailEntry,
  useCrashAnimationTrail,
  withCrashNavigationContext,
} from '.';

// The mirror defers its writes with a timer and stamps steps from the clock, so the tests move
// time by hand.
beforeEach(() => void vi.useFakeTimers());

/**
 * The key holds both label and value, so steps merge only if both are equal.
 */
const step = (value: string, label = 'do') => ({ t: 1, label, value, collapseKey: `${label}=${value}` });
const trailOf = (steps: ReturnType<typeof step>[]) => steps.reduce<TrailEntry[]>(appendTrailEntry, []);

test('appendTrailEntry keeps the newest steps, and few animations', () => {
  // Steps s0 to s40 are one more than the capacity of 40, so s0 falls out and s1 comes first.
  expect(trailOf(Array.from({ length: 41 }, (_, index) => step(`s${index}`)))).toMatchObject({
    length: 40,
    0: { value: 's1' },
  });
  // These 26 steps stay below the capacity, so only the quota of 12 animations can remove one: a0,
  // the oldest.
  const mixed = Array.from({ length: 13 }, (_, index) => [step(`a${index}`, 'anim'), step(`s${index}`)]);
  const animations = trailOf(mixed.flat()).filter(({ label }) => label === 'anim');
  expect(animations.map(({ value }) => value)).toEqual(
    Array.from({ length: 12 }, (_, index) => `a${index + 1}`),
  );
});

test('appendTrailEntry merges the steps of one animation into one entry', () => {
  // The two phases share a collapse key, so the entry ends with the time and value of "out" and a
  // count of 2.
  const steps = (['in', 'out'] as const).map((phase, t) => ({
    t,
    ...animationTrailValue('stack_card', phase),
  }));
  expect(encodeCrashTrail(steps.reduce<TrailEntry[]>(appendTrailEntry, []))).toBe(
    '1.0 anim=stack_card_out x2',
  );
});

test('encodeCrashTrail drops the oldest entries of a trail that is too long', () => {
  const trail = trailOf([step('a'.repeat(20)), step('b'.repeat(20)), step('c')]);
  // The entries take 27, 27 and 8 characters, and two commas make 64. With a budget of 63 the
  // first entry goes with its comma, which leaves 36.
  const whole = encodeCrashTrail(trail);
  expect(encodeCrashTrail(trail, whole.length)).toBe(whole);
  expect(encodeCrashTrail(trail, whole.length - 1)).toBe(`1.0 do=${'b'.repeat(20)},1.0 do=c`);
  // Not even the last entry, with its 8 characters, fits into 3.
  expect(encodeCrashTrail(trail, 3)).toBe('');
});

function setUpMirror() {
  const context: Record<string, string> = {};
  const flush = vi.fn();
  const setValue = (key: string, value: string) => {
    context[key] = value;
  };
  return { mirror: createCrashUiStateMirror({ setValue, flush }), context, flush };
}

test('createCrashUiStateMirror gives the host changed fields, batched per turn or at once', () => {
  const { mirror, context, flush } = setUpMirror();
  mirror.setState({ theatreChannel: 'mira', playback: 'playing', chatPaused: false });
  // This runs the deferred flush, the first of the two counted at the end, and moves later steps
  // to 1.5 seconds.
  vi.advanceTimersByTime(1_500);
  mirror.setState({ playback: 'paused', animationEngine: 'ui-thread' });
  mirror.recordInteraction('chat_send');
  mirror.recordJsError('error');
  mirror.recordJsError('error');
  mirror.setJoinId('j1');
  mirror.flush();
  // The engine, the error count and the join id have keys of their own but leave no step in the
  // trail.
  expect(context).toEqual({
    vx_qv_theatre_channel: 'mira',
    vx_qv_playback: 'paused',
    vx_qv_chat_paused: 'false',
    vx_qv_anim_engine: 'ui-thread',
    vx_qv_js_errors: 'error:2',
    vx_crash_join_id: 'j1',
    vx_qv_trail: '0.0 chan=mira,0.0 play=playing,0.0 chatpause=false,1.5 play=paused,1.5 do=chat_send',
  });
  // The direct flush cancelled the waiting timer, so no third flush follows.
  vi.runAllTimers();
  expect(flush).toHaveBeenCalledTimes(2);
});

test('createCrashUiStateMirror: frequently changing fields collapse, and malformed values are not forwarded', () => {
  const { mirror, context } = setUpMirror();
  for (const feedIndex of [1, 2, 3]) mirror.setState({ feedIndex });
  mirror.setState({ theatreChannel: 'mira' });
  // The address fails the channel's pattern, so an empty value replaces "mira" both in the context
  // and as a new step.
  mirror.setState({ theatreChannel: 'https://example.com/?token=1' });
  mirror.recordScreen('a, b=c');
  vi.runAllTimers();
  expect(context).toMatchObject({
    vx_qv_theatre_channel: '',
    vx_qv_trail: '0.0 feed=3 x3,0.0 chan=mira,0.0 chan=,0.0 screen=a_b_c',
  });
});

// The rows pin how exact the match is: "#games" may follow the live feed, but "#more" may not
// follow the following tab, and "live_feeding" is not a live feed.
test.each([
  ['TheatrePage', 'theater_mode', 'theatre'],
  ['TheatrePage', 'profile', undefined],
  ['DiscoveryFeedPage', 'home#following_tab', 'feed_following'],
  ['DiscoveryFeedPage', 'home#following_tab#more', undefined],
  ['DiscoveryFeedPage', 'home#live_feed#games', 'feed_live'],
  ['DiscoveryFeedPage', 'home#live_feed_free_scrolling', 'feed_live_free_scrolling'],
  ['DiscoveryFeedPage', 'home#live_feeding', undefined],
  ['ProfilePage', 'home#live_feed', undefined],
])('crashDestinationForPageView: a view of %s at %s leads to %s', (page, location, destination) => {
  expect(crashDestinationForPageView(page, location)).toBe(destination);
});

test('withCrashNavigationContext mirrors a page view, whatever fails on the way', () => {
  const analytics = createRecordingAnalytics();
  const addBreadcrumb = vi.fn();
  // The recorder throws, yet the breadcrumb, the trail and the analytics event must all still
  // arrive.
  const recordNavigation = vi.fn(() => {
    throw new Error('no recorder');
  });
  const wrapped = withCrashNavigationContext(analytics, { addBreadcrumb }, { recordNavigation });
  wrapped.trackPageView('TheatrePage', 'theater_mode', { medium: 'push' });
  expect(addBreadcrumb).toHaveBeenCalledWith(expect.objectContaining({ data: { destination: 'theatre' } }));
  expect(inspectCrashUiState().trail).toMatchObject([{ label: 'screen', value: 'theatre' }]);
  expect(analytics.events).toMatchObject([{ properties: { page: 'TheatrePage', medium: 'push' } }]);
});

test("useCrashAnimationTrail records the component's mount and unmount", () => {
  const Probe = ({ enabled }: { enabled: boolean }) => {
    useCrashAnimationTrail('ebar_item', enabled);
    return null;
  };
  const shown = render(<Probe enabled />);
  // Without a step in between, the mount and the unmount would merge into one entry.
  recordCrashScreen('theatre');
  // The hook keeps the first `enabled`, so the unmount is still recorded; the component mounted
  // with false records nothing.
  shown.rerender(<Probe enabled={false} />);
  shown.unmount();
  render(<Probe enabled={false} />);
  expect(inspectCrashUiState().trail.map(({ value }) => value)).toEqual([
    'ebar_item_in',
    'theatre',
    'ebar_item_out',
  ]);
});
