import { clock, createRepeat, isRecord, isWithin, keyStore, noop, parseJson } from '#app/platform';
import type { SessionPersistence } from './auth-session';
import type { DeviceAuthorization } from './device-login';

const DEVICE_ID = { service: 'tv.vexora.rn.deviceId', account: 'device-id' };
const TOKEN = { service: 'tv.vexora.rn.auth', account: 'oauth-token' };
const PENDING_LOGIN = { service: 'tv.vexora.rn.pendingLogin', account: 'device-code' };

interface PendingLogin {
  grant: DeviceAuthorization;
  beganAtMs: number;
}

/** Another version of the app may have stored something else. */
function isPendingLogin(stored: unknown): stored is PendingLogin {
  if (!isRecord(stored) || !isRecord(stored.grant)) return false;
  const { device_code, user_code, verification_uri } = stored.grant;
  return [device_code, user_code, verification_uri].every((text) => typeof text === 'string');
}

// Serializes writes, so that a quick logout isn't overtaken by the login before it.
let lastChange: Promise<void> = Promise.resolve();

function change(run: () => Promise<void>): void {
  lastChange = lastChange.then(run).catch(noop);
}

const write = (entry: typeof TOKEN, value: string) => keyStore().write(entry.service, entry.account, value);

/** The stored id, null when there is none, undefined when the key store can't tell. */
export const hydrateDeviceId = (): Promise<string | null | undefined> =>
  keyStore()
    .read(DEVICE_ID.service)
    .catch(() => undefined);

export function persistDeviceId(deviceId: string): void {
  change(() => write(DEVICE_ID, deviceId));
}

/** The stored token, null when there is none, undefined when the key store can't tell. */
export const hydrateTokenFromKeychain = (): Promise<string | null | undefined> =>
  keyStore()
    .read(TOKEN.service)
    .catch(() => undefined);

/** Keeps the code that the viewer is about to approve: the phone can end the app while they do that elsewhere. */
export function keepPendingLogin(grant: DeviceAuthorization): void {
  const text = JSON.stringify({ grant, beganAtMs: clock().now() } satisfies PendingLogin);
  change(() => write(PENDING_LOGIN, text));
}

export const dropPendingLogin = (): void => change(() => keyStore().delete(PENDING_LOGIN.service));

/** The code that an earlier run was waiting for; null without one, or once it has expired. */
export async function readPendingLogin(): Promise<DeviceAuthorization | null> {
  await lastChange;
  const text = await keyStore()
    .read(PENDING_LOGIN.service)
    .catch(() => null);
  if (!text) return null;
  const pending = parseJson(text);
  if (isPendingLogin(pending) && isWithin(pending.grant.expires_in * 1000, pending.beganAtMs))
    return pending.grant;
  dropPendingLogin();
  return null;
}

/** How many logins and logouts there have been, and starts of the app. */
let sessionChanges = 0;

/** Stores a login that a full phone has refused, once there is room. Not after another login, a logout or a new start. */
function storeLater(token: string, atChange: number): void {
  const stop = createRepeat({ canWait: true })(() =>
    change(async () => {
      if (sessionChanges === atChange) await write(TOKEN, token);
      stop();
    }),
  );
}

/** Keeps the token in memory and, in the background, in the key store. Only `hydrateTokenFromKeychain` reads that. */
export function keychainPersistence(initial: string | null): SessionPersistence {
  let held = initial;
  sessionChanges++;
  return {
    load: () => held,
    save(token) {
      held = token;
      const atChange = ++sessionChanges;
      change(async () => {
        if (token !== null) return write(TOKEN, token).catch(() => storeLater(token, atChange));
        // If the token can't be deleted, overwrite it, so that the logout sticks.
        await keyStore()
          .delete(TOKEN.service)
          .catch(() => write(TOKEN, ''));
      });
    },
  };
}
