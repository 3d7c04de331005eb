/*
 * Pins down how a chat draft is read. A table gives drafts next to the record that
 * `parseChatCommand` must return, and a second test runs `isTypingCommand` over a list. The two
 * can differ for one draft: ".x" counts as typing a command, yet a lone unknown "." word is sent
 * as a plain message.
 */
import { expect, it } from 'vitest';
import { isTypingCommand, type ParsedChatCommand, parseChatCommand } from './grammar';

/**
 * Leaves out `usage`, so the rows hold whatever the usage text says.
 */
const invalid = (command: string) =>
  expect.objectContaining({ kind: 'invalid', command, preserveInput: true });

// "constructor" is tried as a command and as a colour because a lookup in a plain object would
// find the inherited property; the maps find nothing. "/Slow 30 " keeps its last space, since
// moderation arguments are passed on untrimmed.
it.each<[string, ParsedChatCommand | ReturnType<typeof invalid>]>([
  [' hello\nthere ', { kind: 'send', text: 'hello\nthere' }],
  ['/ hi', { kind: 'send', text: '/ hi' }],
  ['...', { kind: 'send', text: '...' }],
  ['.5 seconds left', { kind: 'send', text: '.5 seconds left' }],
  ['/me waves', { kind: 'send', text: '/me waves' }],
  ['.me waves', { kind: 'send', text: '/me waves' }],
  ['.me!', { kind: 'send', text: '.me!' }],
  ['/color#FF0000', { kind: 'color', color: '#FF0000' }],
  ['/COLOR Red', { kind: 'color', color: 'Red' }],
  ['/color constructor', invalid('color')],
  ['/color #abc', invalid('color')],
  ['/ban', { kind: 'moderation', command: 'ban', args: '' }],
  ['/Slow 30 ', { kind: 'moderation', command: 'slow', args: '30 ' }],
  ['／ｂａｎ ＠mira', { kind: 'moderation', command: 'ban', args: '＠mira' }],
  ['／(^o^)＼', { kind: 'send', text: '／(^o^)＼' }],
  ['.clear', { kind: 'moderation', command: 'clear', args: '' }],
  ['/announceblue hello', { kind: 'announce', color: 'BLUE', message: 'hello' }],
  ['/help', { kind: 'help', command: null }],
  ['/help /Ban', { kind: 'help', command: 'ban' }],
  ['/constructor', invalid('constructor')],
  ['/vote 2', { kind: 'vote', choiceIndex: 2 }],
  ['/vote 1000', invalid('vote')],
  ['/block @Mira now', { kind: 'block', username: 'mira' }],
  ['/block @', invalid('block')],
  [' .whisper Ann a\nsecret', { kind: 'whisper', recipientLogin: 'ann', body: 'a\nsecret' }],
  ['/whisper ann', invalid('whisper')],
  ['/marker', { kind: 'marker', description: '' }],
  ['/shoutout Some Body', { kind: 'shoutout', targetArg: 'Some Body' }],
])('parseChatCommand reads %j', (text, parsed) => {
  expect(parseChatCommand(text)).toEqual(parsed);
});

it('isTypingCommand detects commands as chat does, also after a space', () => {
  const isCommand = ['/mods', '.x', ' /clear', '/me waves', '.me waves', 'hi'].map(isTypingCommand);
  expect(isCommand).toEqual([true, true, true, false, false, false]);
});
