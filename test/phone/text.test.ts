import { expect, it } from 'vitest';
import { type Device, windowOf } from './runtime/device';
import { systemFontsFor } from './views/fonts';
import { createParagraph } from './views/text';
import { NativeView, type Props, ShadowNode } from './views/tree';

function createView(name: string, props: Props, children: NativeView[] = []): NativeView {
  const view = new NativeView(0, name, null);
  view.node = new ShadowNode(
    view,
    props,
    children.map(({ node }) => node as ShadowNode),
  );
  return view;
}

const EMOTE = { width: 28, height: 28 };
const STYLE = { fontFamily: 'Inter-Regular', fontSize: 14, lineHeight: 20 };

interface Settings extends Props {
  platform?: Device['platform'];
  fontScale?: number;
  room?: number;
}

/** Lays out a text in which each asterisk is an emote. */
function layOut(content: string, { platform = 'android', fontScale, room = 1000, ...props }: Settings) {
  const parts = content.split(/(\*)/).filter(Boolean);
  const children = parts.map((text) => createView(text === '*' ? 'RCTView' : 'RCTRawText', { text }));
  const device = { platform, isRightToLeft: false, ...windowOf({ fontScale }) } as Device;
  const emotes = parts.filter((text) => text === '*').map(() => EMOTE);
  return createParagraph(createView('RCTText', { ...STYLE, ...props }, children), emotes, device).layOut(
    room,
  );
}

it.each([
  // Half of what the line lacks is taken from below: that cuts off the tails of the letters.
  ['android', { text: 22.3, emote: -5.7 }],
  ['ios', { text: 15.1, emote: -12.9 }],
] as const)('lets a large emote overhang a line of a given height on %s', (platform, baselines) => {
  const { height, lines, places } = layOut('gg *', { platform });
  expect(height).toBe(20);
  expect(lines[0]?.baseline).toBeCloseTo(baselines.text, 1);
  expect(places[0]?.y).toBeCloseTo(baselines.emote, 1);
});

it('leaves out what doesn’t fit into the given lines, and the views in it', () => {
  const { height, isTruncated, places } = layOut('A text that wraps * in two lines of three *', {
    room: 150,
    numberOfLines: 2,
  });
  expect({ height, isTruncated }).toEqual({ height: 40, isTruncated: true });
  expect(places.map((place) => place !== undefined)).toEqual([true, false]);
});

it.each([
  ['the phone’s size', {}, 40],
  ['a limit of its own', { maxFontSizeMultiplier: 1.5 }, 30],
  ['no scaling', { allowFontScaling: false }, 20],
])('enlarges a text with %s', (_name, props, height) => {
  expect(layOut('Large', { ...props, fontScale: 2 }).height).toBe(height);
});

it.each([
  ['Привет, Γειά, Tiếng Việt', []],
  ['سلام', ['arabic']],
  ['שלום', ['hebrew']],
  ['สวัสดี', ['thai']],
  ['안녕', ['kr']],
  ['漢字 汉字 ひらがな', ['kr', 'sc']],
  ['🎉', ['emoji']],
])('has a font for %s', (text, scripts) => {
  const files = systemFontsFor(text).map((file) => /noto-(?:sans-)?(\w+)/.exec(file)?.[1]);
  expect([...new Set(files)]).toEqual(scripts);
});
