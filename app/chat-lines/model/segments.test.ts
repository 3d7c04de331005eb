// @vitest-environment node
import { describe, expect, it } from 'vitest';
import type { CheerLookup } from '#app/chat';
import { splitGigantifiedEmote, stripGifPlaceholder } from './body-edits';
import { type MentionContext, segmentMessageBody } from './segments';

const emote = (id: string, start: number, end: number) => ({ id, start, end });
const tier = {
  zibs: 1,
  imageURLDark: 'd',
  imageURLLight: 'l',
  imageURLDarkStatic: 'ds',
  imageURLLightStatic: 'ls',
  color: '#979797',
};
/**
 * The keys are in lower case and `prefix` holds the display form, so a typed "cheer100" comes out
 * as "Cheer100".
 */
const lookup: CheerLookup = new Map([
  ['cheer', { prefix: 'Cheer', type: 'DEFAULT', tiers: [tier] }],
  ['viewer', { prefix: 'Viewer', type: 'DEFAULT', tiers: [tier] }],
]);

/** Lists a message's segments as "kind:text", with the link's URL or the cheer's amount. */
function cut(body: string, context?: MentionContext, hasZibs = false) {
  // The lookup is passed every time, so `hasZibs` alone decides whether cheers are found.
  return segmentMessageBody(body, [], context, { hasZibs, lookup }).map((segment) => {
    if (segment.kind === 'link') return `link:${segment.text}>${segment.url}`;
    if (segment.kind === 'mention') return `${segment.relationship}:${segment.text}`;
    if (segment.kind === 'cheer') return `cheer:${segment.prefix}${segment.amount}`;
    return `${segment.kind}:${segment.text}`;
  });
}

const viewer = { currentUserLogin: 'viewer', currentUserDisplayName: 'Viewer', senderLogin: 'mira' };

describe('segmentMessageBody', () => {
  it.each<[string, string[]]>([
    ['', []],
    ['see vexora.test/a/b.', ['text:see ', 'link:vexora.test/a/b>https://vexora.test/a/b', 'text:.']],
    ['http://a.tv!', ['link:http://a.tv>http://a.tv', 'text:!']],
    ['HTTPS://a.tv', ['text:HTTPS://', 'link:a.tv>https://a.tv']],
    ['a.tv/ b', ['link:a.tv>https://a.tv', 'text:/ b']],
    ['me@mail.test', ['text:me', 'default:@mail', 'text:.test']],
    [
      '(a.tv/b) a.tv/b_(c)',
      ['text:(', 'link:a.tv/b>https://a.tv/b', 'text:) ', 'link:a.tv/b_(c)>https://a.tv/b_(c)'],
    ],
    ['"a.tv/b"', ['text:"', 'link:a.tv/b>https://a.tv/b', 'text:"']],
    ['a.tv/b😀', ['link:a.tv/b>https://a.tv/b', 'text:😀']],
    ['a.tv/bを見て', ['link:a.tv/b>https://a.tv/b', 'text:を見て']],
    ['a.tv/@viewer @', ['link:a.tv/@viewer>https://a.tv/@viewer', 'text: @']],
  ])('finds the links of %j', (body, expected) => expect(cut(body)).toEqual(expected));

  it.each<[string, MentionContext, string[]]>([
    ['@VIEWER @ada', viewer, ['recipient:@VIEWER', 'text: ', 'default:@ada']],
    ["(viewer) viewer's", viewer, ['text:(', 'recipient:viewer', 'text:) ', 'recipient:viewer', "text:'s"]],
    ['@viewerさん viewer’s', viewer, ['recipient:@viewer', 'text:さん ', 'recipient:viewer', 'text:’s']],
    ['@viewer2 @viewerë', viewer, ['default:@viewer2', 'text: ', 'default:@viewerë']],
    ['reviewer ada', viewer, ['text:reviewer ada']],
    ['@viewer @ada', { ...viewer, senderLogin: 'Viewer' }, ['recipient:@viewer', 'text: ', 'sender:@ada']],
  ])('finds the mention relationship of %j', (body, context, expected) =>
    expect(cut(body, context)).toEqual(expected),
  );

  // "viewer5" contains the viewer's login, but the digit belongs to the name, so only the cheer
  // search claims it.
  it.each<[string, boolean, string[]]>([
    ['cheer100 nice', true, ['cheer:Cheer100', 'text: nice']],
    ['cheer100 nice', false, ['text:cheer100 nice']],
    ['cheer100! cheer0 constructor100', true, ['text:cheer100! cheer0 constructor100']],
    ['viewer5', true, ['cheer:Viewer5']],
  ])('finds the cheers of %j, when the message carries Zibs: %s', (body, hasZibs, expected) =>
    expect(cut(body, viewer, hasZibs)).toEqual(expected),
  );

  it('splits emotes by code points, even with invalid ranges', () => {
    // The body has 12 code points. "gone" starts past them, "back" ends before it starts and
    // "less" starts below 0, so all three are dropped. "over" starts at 3, inside "ab", and is
    // skipped. "late" is cut to the body's end.
    const ranges = [
      emote('late', 9, 99),
      emote('25', 2, 3),
      emote('over', 3, 5),
      emote('gone', 40, 41),
      emote('back', 3, 2),
      emote('less', -1, 2),
    ];
    const segments = segmentMessageBody('😀 ab cde xyz', ranges);
    expect(segments.map(({ text }) => text)).toEqual(['😀 ', 'ab', ' cde ', 'xyz']);
    // The number after "g" is the code point where a stretch of text begins, here 4, just after
    // "ab". Skipped emotes use up no number, so "late" gets e1.
    expect(segments.map(({ key }) => key)).toEqual(['g0-t0', 'e0-25-2', 'g4-t0', 'e1-late-9']);
  });

  it('hides whole pieces, and marks moderated ones only without a mask', () => {
    const body = '😀 ab a.tv x';
    // The second range covers only the "a" of "a.tv", which is enough to change the whole link.
    const ranges = [
      { start: 0, end: 0 },
      { start: 5, end: 5 },
    ];
    // The same ranges are passed as moderated and as masked, to show that the mask wins.
    const masked = segmentMessageBody(body, [], undefined, undefined, ranges, ranges);
    expect(masked.map(({ text }) => text).join('')).toBe('* ab **** x');
    expect(masked.some(({ moderated }) => moderated)).toBe(false);
    expect(masked.map(({ key }) => key)).toEqual([
      'g0-t0-mask0',
      'g0-t0-mask1',
      'g0-l0-maskatom',
      // Keys count UTF-16 units, and the emoji takes two.
      'g0-t10-mask0',
    ]);
    const moderated = segmentMessageBody(body, [], undefined, undefined, ranges);
    expect(moderated.map((segment) => [segment.text, segment.moderated])).toEqual([
      ['😀', true],
      [' ab ', undefined],
      ['a.tv', true],
      [' x', undefined],
    ]);
  });

  // The first text has no dot, so the link search ends at once. The second has one, but its single
  // word is longer than 2000 and is skipped before the quadratic pattern runs.
  it('stays fast on a very long text', () => {
    const start = performance.now();
    segmentMessageBody('a'.repeat(200_000), []);
    segmentMessageBody(`${'a'.repeat(200_000)}.`, []);
    expect(performance.now() - start).toBeLessThan(500);
  });
});

// White space after the emote doesn't stop it from being the last thing in the body, but the word
// "yes" does, and the body then stays whole.
it.each<[string, ReturnType<typeof emote>[], object]>([
  [
    'so good Grin  ',
    [emote('25', 8, 11)],
    { gigantifiedEmoteId: '25', inlineBody: 'so good', inlineEmotes: [] },
  ],
  ['Grin', [emote('25', 0, 3)], { gigantifiedEmoteId: '25', inlineBody: '' }],
  ['Grin yes', [emote('25', 0, 3)], { gigantifiedEmoteLabel: '', inlineBody: 'Grin yes' }],
])('splitGigantifiedEmote takes the last emote off %j', (body, emotes, expected) =>
  expect(splitGigantifiedEmote(body, emotes)).toMatchObject(expected),
);

// Taking out "[cat]" and the space after it moves later ranges back by 6: the emote from 9 to 3,
// the mask from 6 to 0. Where the text at `start` differs, nothing changes. In the last case the
// emote overlaps the placeholder and is dropped, while the mask inside it shrinks to an empty
// range that ends before it starts.
it.each([
  ['[cat] hi Grin', 0, 'hi Grin', [emote('25', 3, 6)], { start: 0, end: 1 }],
  ['[dog] hi Grin', 0, '[dog] hi Grin', [emote('25', 9, 12)], { start: 6, end: 7 }],
  ['so so [cat] yes', 6, 'so so  yes', [], { start: 6, end: 5 }],
])('stripGifPlaceholder takes the GIF out of %j', (body, start, rest, emotes, mask) =>
  expect(
    stripGifPlaceholder(body, [emote('25', 9, 12)], { start, text: '[cat]' }, [{ start: 6, end: 7 }]),
  ).toEqual({ body: rest, emotes, maskedRanges: [mask] }),
);
