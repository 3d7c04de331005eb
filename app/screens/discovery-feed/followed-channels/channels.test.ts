import { expect, it } from 'vitest';
import { bigSixGridChannels, selectFollowedChannels } from './channels';

/** A capital letter is a live channel, a small one an offline one, "-" a stream without a broadcaster. */
function sideNavOf(letters: string, id = 'provider-side-nav-followed-channels-1') {
  const edges = [...letters].map((login) => {
    const user = { __typename: 'User', id: login, login };
    const isOffline = /[a-z]/.test(login);
    return { node: isOffline ? user : { __typename: 'Stream', broadcaster: login === '-' ? null : user } };
  });
  return { sections: { edges: [{ node: { id, content: { edges } } }] } } as never;
}

const loginsOf = (channels: readonly { login: string }[]) => channels.map(({ login }) => login).join('');

it.each([
  ['aAbBcCdDe', 'ABCDab', 'ABCD'],
  ['ABCDEFGH', 'ABCDEF', 'ABCDEF'],
  ['A-BCDEf', 'ABCDEf', 'ABCD'],
  ['aA', 'Aa', ''],
])('selectFollowedChannels of %s is %s, and bigSixGridChannels gives %s', (letters, row, grid) => {
  const channels = selectFollowedChannels(sideNavOf(letters));
  expect([loginsOf(channels), loginsOf(bigSixGridChannels(channels))]).toEqual([row, grid]);
});

it('selectFollowedChannels ignores other sections, and people whom the viewer has blocked', () => {
  expect(loginsOf(selectFollowedChannels(sideNavOf('ABa'), new Set(['A'])))).toBe('Ba');
  expect(selectFollowedChannels(sideNavOf('AB', 'recommended'))).toEqual([]);
});
