/*
 * Holds back operations by name until a waiting challenge is passed. A control adds challenges to
 * the world's state, and each incoming operation is compared with them before it runs. A match is
 * answered with the challenge's details in place of data. Phone challenges leave the set when a
 * code is confirmed and nudges when they are acknowledged; other kinds leave as soon as they have
 * stopped one operation. The password page supports the phone path, by handing out the tokens that
 * a reauth challenge asks for.
 */
import { randomUUID } from 'node:crypto';
import type { Domain } from '../../part';
import { checkPassword } from './password';
import { confirmCode, sendCode } from './phone';
import { isNudge, isPhoneChallenge, stateOf } from './state';

export { requirePassword } from './state';

const FOLLOW = { operation: 'FollowUser' };

/** Challenges that stop an operation, and what passes them: a phone code, a password, an acknowledged nudge. */
export const challenges: Domain = {
  title: 'Challenges',
  interceptOperation({ operationName }, { world }) {
    const waiting = stateOf(world).challenges;
    // The set keeps the order of adding, so of two challenges for one operation the older is met
    // first. The viewer plays no part in the match.
    const challenge = [...waiting].find(({ operation }) => operation === operationName);
    // Returning undefined lets the operation run as usual.
    if (!challenge) return undefined;
    // Nothing could ever pass the other kinds, so they stop the operation once.
    if (!isPhoneChallenge(challenge) && !isNudge(challenge)) waiting.delete(challenge);
    const { id, kind, content } = challenge;
    const details = { kind, origin: operationName, 'challenge-id': id, 'challenge-content': content };
    // The challenge travels in the extensions of an ordinary GraphQL response, with null as its
    // data.
    return { data: null, extensions: { challenge: { type: 'challenge-gates', ...details } } };
  },
  resolvers: {
    Mutation: {
      updatePhoneNumber: (_root, { input }, request) => sendCode(input.phoneNumber, request),
      updatePhoneNumberConfirmation: (_root, { input }, request) => confirmCode(input.code, request),
      acknowledgeChallenge(_root, { input }, { world, viewer }) {
        const waiting = stateOf(world).challenges;
        const challenge = [...waiting].find(({ id }) => id === input.challengeID);
        // Acknowledging can't get past a phone challenge or an outright deny: those ids are
        // answered with false and stay in the set.
        if (!viewer || (challenge && !isNudge(challenge))) return { isPassed: false };
        // A nudge that is gone was passed already, by a request whose response was lost.
        if (challenge) waiting.delete(challenge);
        // An id that isn't waiting also ends here, so a signed-in viewer can repeat the call and
        // get the same answer.
        return { isPassed: true };
      },
    },
  },
  pages: { '/oauth2/password': checkPassword },
  controls: {
    'require-challenge': {
      about:
        'Stops an operation until its challenge is passed. Kinds: phone-verification, reverify-phone, nudge, pii-nudge, outright-deny. With reauth, the password is asked for too.',
      example: { ...FOLLOW, kind: 'phone-verification', reauth: false },
      run({ operation, kind = 'phone-verification', content = '', reauth }, { world }) {
        if (typeof operation !== 'string' || !operation) throw new Error('Name an operation');
        const challenge = { id: randomUUID(), operation, kind: String(kind), content: String(content) };
        // Only the boolean true turns reauth on; a string such as "true" leaves it off.
        stateOf(world).challenges.add({ ...challenge, reauth: reauth === true });
      },
    },
    'forget-challenges': {
      about: 'Drops the challenges that nobody has passed.',
      // The examples below run this first, since an older challenge for the same operation would
      // be met before the new one.
      run: (_input, { world }) => stateOf(world).challenges.clear(),
    },
  },
  thingsToTry: [
    {
      title: 'Verify a phone number to follow',
      hint: 'Tap Follow. Try 06 12345678; the code shows on /service.',
      channel: 'kestrel',
      before: [['unfollow', { channel: 'kestrel' }], ['forget-challenges'], ['require-challenge', FOLLOW]],
    },
    {
      title: 'The same, with the password step',
      hint: 'Tap Follow. The password is me-password.',
      channel: 'kestrel',
      before: [
        ['unfollow', { channel: 'kestrel' }],
        ['forget-challenges'],
        ['require-challenge', { ...FOLLOW, reauth: true }],
      ],
    },
    {
      title: 'A nudge before a chat message',
      hint: 'Send a message. Rotate the phone while the nudge shows.',
      channel: 'orla',
      before: [
        ['forget-challenges'],
        ['require-challenge', { operation: 'SendChatMessage', kind: 'pii-nudge' }],
      ],
    },
  ],
};
