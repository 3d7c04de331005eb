import { randomBytes, randomInt, scryptSync } from 'node:crypto';
import { addRecord } from '../../records';
import { perWorld, tokenOf, type World, type WorldUser } from '../../world';

/** Passwords and login codes by user id. */
const stateOf = perWorld(() => ({
  passwordHashes: new Map<string, string>(),
  codes: new Map<string, string>(),
}));

const hashOf = (user: WorldUser, password: string) => scryptSync(password, user.id, 32).toString('hex');

export const setPassword = (world: World, user: WorldUser, password: string): void =>
  void stateOf(world).passwordHashes.set(user.id, hashOf(user, password));

/** Whether a password is right. A user who never chose one has their login and "-password". */
export function isPasswordOf(world: World, user: WorldUser, password: string): boolean {
  const hash = stateOf(world).passwordHashes.get(user.id);
  return hash ? hash === hashOf(user, password) : password === `${user.login}-password`;
}

/** Returns an error code until `given` is the code that was sent. Without `given` it sends a new one. */
export function checkLoginCode(world: World, user: WorldUser, given: string | null): string | undefined {
  const { codes } = stateOf(world);
  if (!given) {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    codes.set(user.id, code);
    addRecord(world, 'login-code', `${code} for ${user.login}`, { code });
    return 'otp_required';
  }
  if (given !== codes.get(user.id)) return 'invalid_otp';
  codes.delete(user.id);
  return undefined;
}

/** A new token for the user, as the identity service sends it. Older tokens stay valid. */
export const grantFor = ({ id, login, displayName }: WorldUser) => ({
  access_token: `${tokenOf(login)}.${randomBytes(8).toString('hex')}`,
  user: { id, login, displayName },
});
