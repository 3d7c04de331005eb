// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest';
import {
  buildEmoteTokenMap,
  buildLocalEchoEmotesTag,
  type CheerLookup,
  createThrottledFlushScheduler,
  EMPTY_ROOM_MODES,
  foldRoomModeSnapshot,
  getAssignedUserColor,
  increaseColorContrast,
  isActionOrNormalChat,
  parseTokenForCheer,
  unslugify,
  VmxChatMessageTracker,
} from '.';

// The clock starts at 0 for every test, so a later setSystemTime value equals the age of keys
// added at the start. ExpiringMap picks up Date.now when it is constructed, so trackers have to be
// built inside a test, after this has run.
beforeEach(() => void vi.useFakeTimers({ now: 0 }));

it('createThrottledFlushScheduler runs the latest flush once a period, also after one that threw', () => {
  const schedule = createThrottledFlushScheduler();
  const ran: string[] = [];
  schedule(() => ran.push('a'));
  vi.advanceTimersByTime(150);
  // Replaces "a" but keeps its timer: the flush is due at 200 ms, not 350, hence nothing at 199
  // and "b" one millisecond later.
  schedule(() => ran.push('b'));
  vi.advanceTimersByTime(49);
  expect(ran).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(ran).toEqual(['b']);

  schedule(() => {
    throw new Error('broken');
  });
  expect(() => vi.advanceTimersByTime(200)).toThrow('broken');
  // Arms a new timer only because the scheduler clears its pending flush before running it.
  // Otherwise the one that threw would still count as pending and "c" would never run.
  schedule(() => ran.push('c'));
  vi.advanceTimersByTime(200);
  expect(ran).toEqual(['b', 'c']);
});

it('VmxChatMessageTracker forgets nonces by age and by number', () => {
  const tracker = new VmxChatMessageTracker({ maxEntries: 2 });
  // The empty nonce is ignored. Adding "a" again moves it behind "b", so "c" pushes out "b" as the
  // oldest of three.
  for (const nonce of ['', 'a', 'b', 'a', 'c']) tracker.add(nonce);
  expect(['a', 'b', 'c'].map((nonce) => tracker.has(nonce))).toEqual([true, false, true]);
  vi.setSystemTime(30_000);
  // An age equal to the 30,000 ms limit still counts; one millisecond more expires the key.
  expect(tracker.has('a')).toBe(true);
  vi.setSystemTime(30_001);
  expect(tracker.has('a')).toBe(false);
  // Looking up "a" deleted it. "c" has expired as well but is still counted, as nothing has pruned
  // it.
  expect(tracker.size).toBe(1);
});

it('buildLocalEchoEmotesTag marks the emotes of an own message in code points', () => {
  const ids = new Map([
    ['abc', '25'],
    ['xyz', '33'],
  ]);
  // The emoji is one code point but two UTF-16 units; counting units would start the first "abc"
  // at 3 instead of 2.
  expect(buildLocalEchoEmotesTag('😀 abc xyz abc', ids)).toBe('25:2-4,10-12/33:6-8');
  expect(buildLocalEchoEmotesTag('abc! constructor', ids)).toBeNull();
});

it('buildEmoteTokenMap finds a smiley, whose token is a pattern, by what is typed', () => {
  const emotes = buildEmoteTokenMap([
    { id: '1', token: '\\:-?\\)' },
    { id: '25', token: 'Grinny' },
  ]);
  expect([':)', 'Grinny'].map((word) => emotes.get(word)?.id)).toEqual(['1', '25']);
});

it.each([
  ['hi', true],
  ['/me waves', true],
  ['.ME waves', true],
  ['/ hi', true],
  ['...', true],
  ['/slow 30', false],
  ['.timeout mira', false],
])('isActionOrNormalChat("%s") is %s', (text, isChat) => {
  expect(isActionOrNormalChat(text)).toBe(isChat);
});

it('parseTokenForCheer finds the tier of a cheer', () => {
  const tier = (zibs: number) => ({
    zibs,
    imageURLDark: '',
    imageURLLight: '',
    imageURLDarkStatic: '',
    imageURLLightStatic: '',
    color: `#${zibs}`,
  });
  const cheers: CheerLookup = new Map([
    ['cheer', { prefix: 'Cheer', type: 'DEFAULT', tiers: [tier(1000), tier(100), tier(10)] }],
    ['gold', { prefix: 'Gold', type: 'DISPLAY_ONLY', tiers: [tier(1)] }],
  ]);
  // The prefix matches in any case, and 100 is the first minimum in the descending tiers that 250
  // reaches.
  expect(parseTokenForCheer('CHEER250', cheers)).toMatchObject({
    prefix: 'Cheer',
    amount: 250,
    color: '#100',
  });
  expect(parseTokenForCheer('cheer1', cheers)).toMatchObject({ color: '#1000' });
  for (const word of ['cheer0', 'cheer', 'r5', '100cheer', 'cheer5!', 'gold5', 'constructor1']) {
    expect(parseTokenForCheer(word, cheers)).toBeNull();
  }
  expect(parseTokenForCheer('gold5', cheers, true)).toMatchObject({ prefix: 'Gold' });
});

it('foldRoomModeSnapshot returns the same object when nothing changed', () => {
  const slow = foldRoomModeSnapshot(EMPTY_ROOM_MODES, {
    channel: 'orla',
    slowMode: true,
    slowModeDuration: 30,
  });
  expect(slow).toEqual({ ...EMPTY_ROOM_MODES, slowModeEnabled: true, slowModeSeconds: 30 });
  // toBe checks identity: an equal result must hand back the old object.
  expect(foldRoomModeSnapshot(slow, { channel: 'orla', slowMode: true, slowModeDuration: 30 })).toBe(slow);
  const open = foldRoomModeSnapshot(slow, {
    channel: 'orla',
    followersOnly: true,
    followersOnlyRequirement: 0,
  });
  // 0 admits any follower, so it must not collapse into null, which means the mode is off.
  expect(open.followerOnlyMinutes).toBe(0);
});

it('getAssignedUserColor and increaseColorContrast give names their colours', () => {
  // The hash of "a" is 97, and 97 % 15 picks index 7.
  expect(['', 'a', 'abc', 'viewer'].map(getAssignedUserColor)).toEqual([
    '#FF0000',
    '#2E8B57',
    '#D2691E',
    '#B22222',
  ]);
  expect(increaseColorContrast('#00FF7F', true)).toBe('00ff7f');
  expect(increaseColorContrast('#FF69B4', true)).toBe('ff69b4');
  // The image ground is lighter than the dark page, so the same pink needs more white there.
  expect(increaseColorContrast('#FF69B4', true, 'image')).not.toBe('ff69b4');
  expect(increaseColorContrast('#0000FF', true)).not.toBe('0000ff');
  // Yellow's blue channel stays 0 while darkening, so six digits depend on zero padding.
  expect(increaseColorContrast('#FFFF00', false)).toMatch(/^[0-9a-f]{6}$/);
  expect(unslugify('moss-and-mortar')).toBe('Moss And Mortar');
});
