import { randomBytes } from 'node:crypto';
import { readForm, sendJson, sendPage } from '../http';
import type { CreateServicePart } from '../part';
import { tokenOf } from '../world';
import { approvalPage } from './approval-page';

interface Grant {
  userCode: string;
  expiresAt: number;
  lastAskedAt: number;
  /** The login of the person who approved the code; the app then gets their token. */
  login?: string;
}

const LIFETIME_SECONDS = 900;
const INTERVAL_SECONDS = 2;

/** The letters of a code, which are easy to read out and to type. */
const LETTERS = 'BCDFGHJKLMNPQRSTVWXZ';
const createUserCode = () =>
  [...randomBytes(8)].map((byte, at) => (at === 4 ? '-' : '') + LETTERS[byte % LETTERS.length]).join('');

/** Device-code login. Somebody opens /activate, picks who they are, and the waiting app gets that person's token. */
export const createAuthPart: CreateServicePart = ({ world, origin }) => {
  const grants = new Map<string, Grant>();

  function approve(userCode: unknown, login: string): boolean {
    const waiting = [...grants.values()].filter((grant) => grant.expiresAt > world.now() && !grant.login);
    const wanted = String(userCode).trim().toUpperCase();
    const grant = userCode ? waiting.find((one) => one.userCode === wanted) : waiting.at(-1);
    if (!grant || !world.userByLogin(login)) return false;
    grant.login = login;
    return true;
  }

  function exchange(deviceCode: string): [status: number, answer: object] {
    const grant = grants.get(deviceCode);
    if (!grant || grant.expiresAt <= world.now())
      return [400, { error: 'expired_token', message: 'expired_token' }];
    const isEarly = world.now() - grant.lastAskedAt < INTERVAL_SECONDS * 500;
    grant.lastAskedAt = world.now();
    if (!grant.login) return [400, { error: isEarly ? 'slow_down' : 'authorization_pending' }];
    grants.delete(deviceCode);
    // Each login has a token of its own.
    const token = `${tokenOf(grant.login)}.${randomBytes(8).toString('hex')}`;
    return [200, { access_token: token, token_type: 'bearer' }];
  }

  return {
    async handle(request, response, { pathname, searchParams }) {
      if (pathname === '/oauth2/device' && request.method === 'POST') {
        const [deviceCode, userCode] = [randomBytes(20).toString('hex'), createUserCode()];
        grants.set(deviceCode, {
          userCode,
          expiresAt: world.now() + LIFETIME_SECONDS * 1000,
          lastAskedAt: 0,
        });
        return sendJson(response, {
          device_code: deviceCode,
          user_code: userCode,
          verification_uri: `${origin()}/activate`,
          verification_uri_complete: `${origin()}/activate?user_code=${userCode}`,
          expires_in: LIFETIME_SECONDS,
          interval: INTERVAL_SECONDS,
        });
      }
      if (pathname === '/oauth2/token') {
        const [status, answer] = exchange((await readForm(request)).get('device_code') ?? '');
        return sendJson(response, answer, status);
      }
      if (pathname === '/activate') {
        if (request.method !== 'POST') {
          return sendPage(response, 'Sign in', approvalPage(world, searchParams.get('user_code') ?? ''));
        }
        const form = await readForm(request);
        return approve(form.get('user_code') || 'none', form.get('login') ?? '')
          ? sendPage(
              response,
              'Signed in',
              '<h1>Approved</h1><p>Back to your phone: it signs in by itself.</p>',
            )
          : sendPage(
              response,
              'Sign in',
              '<h1>No such code</h1><p>It may have expired. <a href="/activate">Try again</a></p>',
            );
      }
      return false;
    },
    title: 'Logging in',
    controls: {
      'approve-login': {
        about: 'Approves a device code as somebody; without user_code, the newest.',
        example: { login: 'mira' },
        run: ({ user_code, login = 'me' }) => ({ isApproved: approve(user_code, String(login)) }),
      },
      'expire-logins': {
        about: 'Lets every waiting device code expire.',
        run() {
          for (const grant of grants.values()) grant.expiresAt = 0;
        },
      },
    },
  };
};
