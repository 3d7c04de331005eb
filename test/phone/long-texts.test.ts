import { expect, it } from 'vitest';
import { createFakeStore } from '../kit/store';
import type { PhoneOptions } from './boot';
import { withPhones } from './phone';
import { WINDOW } from './runtime/device';
import { find, press, type Step, setFlags, start, takeStep } from './walks/steps';

const phones = withPhones();

const CLIP = 'the-apple-incident-90051';
const clip = [
  setFlags({ 'pemmaro-clip-comments': true, 'pemmaro-clip-menu-options': true }),
  start('VexoraRNFeed', { tab: 'clips', clipSlug: CLIP }),
];

async function walk(options: PhoneOptions, steps: Step[]) {
  const phone = phones.boot({ token: 'me-token', ...options });
  for (const step of steps) {
    await takeStep(step, phone, phones.service);
    await phone.settle();
  }
  return phone;
}

it.each<[string, PhoneOptions, Step[], string]>([
  [
    'a hidden comment',
    { locale: 'de' },
    [...clip, `feed-clip-comments-${CLIP}`, find('clip-comments-header-close')],
    'clip-comments-list',
  ],
  ['a switch in a menu', { locale: 'fi' }, [...clip, `feed-menu-${CLIP}`], 'feed-overflow-auto-advance'],
  [
    'a checkbox',
    { bundle: 'stage', fontScale: 1.5 },
    [start('Specimen', { file: 'controls.tsx', name: 'CheckBox' })],
    'specimen-CheckBox',
  ],
])('keeps %s on the screen if the text beside it is long', async (_name, options, steps, query) => {
  const phone = await walk(options, steps);
  const parts = [...(await phone.find(query)).subtree()].filter(
    ({ isText, name }) => isText || /Switch/.test(name),
  );
  const ends = parts.map(({ boxInWindow: { x, width } }) => x + width);
  expect(Math.max(...ends)).toBeLessThan(WINDOW.width);
});

it.each([
  { locale: 'de', width: 375, fontScale: 1 },
  { locale: 'de', width: 375, fontScale: 1.353 },
  { locale: 'es', width: 360, fontScale: 1 },
])('shows the names of reactions in full: %o', async (options) => {
  const control = `feed-clip-reactions-${CLIP}`;
  const areLoaded: Step = async (phone) => {
    const button = await phone.find(`${control}-button`);
    await phone.until(() => expect(button.props.accessibilityState).toMatchObject({ disabled: false }));
  };
  const phone = await walk(options, [...clip, areLoaded, `${control}-button`]);
  for (const type of ['LIKE', 'LOVE', 'LAUGH', 'HYPE', 'SAD']) {
    const option = await phone.find(`${control}-option-${type}`);
    const name = [...option.subtree()].find(({ isText }) => isText);
    expect(name?.box.width).toBeLessThan(option.box.width);
    // The phone shrinks a name to the width that it gets, which must leave it legible.
    expect(name?.props.adjustsFontSizeToFit).toBe(true);
    const { width = 0 } = name?.paragraph?.layOut(Number.POSITIVE_INFINITY) ?? {};
    expect(name?.box.width).toBeGreaterThan(width * 0.8);
  }
});

it.each(['es', 'pt-PT'])('shows “Live” in full under a profile’s small avatars, in %s', async (locale) => {
  const phone = await walk({ locale }, [start('VexoraRNChannelProfile', { login: 'orla' })]);
  const streamer = await phone.find('channel-profile-home-streamer-pax');
  const cutOff = [...streamer.subtree()].filter(
    ({ paragraph }) => paragraph?.layOut(paragraph.room).isTruncated,
  );
  expect(cutOff.map(({ text }) => text)).toEqual([]);
});

it('keeps the digits of a large cheer on one line', async () => {
  const phone = await walk({ width: 320, fontScale: 2 }, [
    start('VexoraRNTheatre', { channelLogin: 'orla' }),
    'chat-tray-button-cheer',
  ]);
  const [small, large] = [
    await phone.find('cheer-amount-Cheer-100'),
    await phone.find('cheer-amount-Cheer-10000'),
  ];
  expect(large.box.height).toBe(small.box.height);
});

it.each<[string, PhoneOptions]>([
  ['large text', { fontScale: 1.5 }],
  ['long labels', { locale: 'pl', width: 360 }],
])(
  'moves buttons below a channel’s name rather than shortening that to a few letters: %s',
  async (_, options) => {
    const phone = await walk(options, [start('VexoraRNTheatre', { channelLogin: 'kestrel' })]);
    const name = await phone.find('channel-metadata-name');
    const follow = await phone.find('support-follow');
    expect(follow.boxInWindow.y).toBeGreaterThan(name.boxInWindow.y + name.box.height);
  },
);

it('moves the buttons below a name in split view rather than shortening that to two letters', async () => {
  const phone = await walk({ width: 320, fontScale: 2 }, [
    setFlags({ 'pemmaro-corvale': true }),
    start('VexoraRNTheatre', { channelLogin: 'tamsin' }),
  ]);
  const name = await phone.find('corvale-channel-name-control');
  const follow = await phone.find('support-follow');
  expect(follow.boxInWindow.y).toBeGreaterThan(name.boxInWindow.y + name.box.height);
});

it('leaves the text of a comment in its place beside an emote', async () => {
  const phone = await walk({}, [...clip, `feed-clip-comments-${CLIP}`]);
  const baselineOf = async (query: string) => {
    const { paragraph } = await phone.find(query);
    return paragraph?.layOut(paragraph.room).lines[0]?.baseline;
  };
  const plain = await baselineOf('It was a pear. Edit: it was an apple');
  expect(await baselineOf('Who put the apple there? ')).toBe(plain);
});

it('moves “Subscribe” below a followed channel’s buttons with large text', async () => {
  const phone = await walk({ fontScale: 1.5 }, [start('VexoraRNChannelProfile', { login: 'orla' })]);
  const bell = await phone.find('channel-profile-follow-button-notifications');
  const subscribe = await phone.find('channel-profile-subscribe-button');
  expect(bell.box.width).toBeGreaterThan(bell.box.height);
  expect(subscribe.boxInWindow.y).toBeGreaterThan(bell.boxInWindow.y + bell.box.height);
});

it('opens the subscriptions at the lowest price if large text leaves no room for all', async () => {
  const hostModules = { VexoraRNInAppPurchase: createFakeStore() };
  const phone = await walk({ width: 320, height: 690, fontScale: 2, hostModules }, [
    setFlags({
      pemmaro_t2t3_subs: 'treatment',
      pemmaro_t2t3_subs_international: 'ios_android_international',
    }),
    start('VexoraRNTheatre', { channelLogin: 'orla' }),
    press('support-subscribe'),
  ]);
  await phone.find('tier-tab-bar');
  const month = await phone.find('subscription-card-1');
  const page = await phone.find('support-panel-subscribe-page');
  await phone.until(() => expect(month.boxInWindow.y).toBeCloseTo(page.boxInWindow.y, 0));
  expect(month.box.height).toBeLessThanOrEqual(page.box.height);
});
