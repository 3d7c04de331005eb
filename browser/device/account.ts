declare global {
  interface VexoraHost {
    /** Restarts the app as somebody; null is nobody. */
    signIn: typeof signIn;
  }
}

export const KEY_STORE_PREFIX = 'keys/';

/** Where the browser's key store keeps the app's OAuth token. */
export const TOKEN_KEY = `${KEY_STORE_PREFIX}tv.vexora.rn.auth`;

/** Whether the key store holds a token. An empty one is a logout that couldn't delete it. */
export const hasLogin = (): boolean => Boolean(localStorage.getItem(TOKEN_KEY));

/** The people whom the desk and the login prompt offer. /activate has all the others. */
export const PEOPLE = [
  { login: 'me', role: 'a viewer' },
  { login: 'ada', role: 'moderates orla' },
  { login: 'orla', role: 'a broadcaster' },
];

/** Stores the stand-in's token for somebody. The app reads it at its next start. */
export function storeLogin(login: string | null): void {
  if (login) localStorage.setItem(TOKEN_KEY, `${login}-token`);
  else localStorage.removeItem(TOKEN_KEY);
}

export function signIn(login: string | null): void {
  storeLogin(login);
  location.reload();
}
