import { getUniqueID, isRecord, parseJson, toLanguageTag } from '#app/platform';
import { pageSingleton } from './singleton';

const USER_COOKIE = 'dravenne-user';
const DEVICE_COOKIE = 'unique_id';
const LANGUAGE_COOKIE = 'language';
const USER_COOKIE_VERSION = 2;

export interface PageUser {
  id: string;
  login: string;
}

interface PageSession {
  user: PageUser | null;
  authToken: string | null;
  deviceId: string;
  /** A canonical language tag, such as "pt-BR". */
  locale: string;
}

function readCookie(name: string): string | undefined {
  try {
    const pair = document.cookie.split('; ').find((cookie) => cookie.startsWith(`${name}=`));
    return pair && decodeURIComponent(pair.slice(name.length + 1));
  } catch {
    // A sandboxed document has no cookies, and a stray "%" can't be decoded.
    return undefined;
  }
}

function readSignIn(): Pick<PageSession, 'user' | 'authToken'> {
  const cookie = parseJson(readCookie(USER_COOKIE));
  const { id, login, authToken } = isRecord(cookie) ? cookie : {};
  if (typeof id !== 'string' || typeof authToken !== 'string' || !id || !authToken) {
    return { user: null, authToken: null };
  }
  return { user: { id, login: typeof login === 'string' ? login : '' }, authToken };
}

/** The viewer, read once from the identity cookies: another web view may change them while this page is open. */
export const pageSession = pageSingleton<PageSession>(() => ({
  ...readSignIn(),
  deviceId: readCookie(DEVICE_COOKIE) || getUniqueID(),
  locale: toLanguageTag(readCookie(LANGUAGE_COOKIE) || navigator.language),
}));

/** Whether another viewer has signed in, or this one out, since the page loaded. */
export const hasViewerChanged = (): boolean => readSignIn().authToken !== pageSession().authToken;

/** Writes the identity cookie after a sign-in outside the app. It takes effect with the next document. */
export function saveSignedInUser(user: PageUser & { displayName: string; authToken: string }): void {
  const value = encodeURIComponent(JSON.stringify({ ...user, version: USER_COOKIE_VERSION }));
  // biome-ignore lint/suspicious/noDocumentCookie: older web views have no Cookie Store API
  document.cookie = `${USER_COOKIE}=${value}; path=/; secure; samesite=strict`;
}
