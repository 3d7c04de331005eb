/**
 * Takes secrets out of whatever leaves the phone for people to read: reports, breadcrumbs, messages of errors.
 * Everything else stays as it is, so that a report can still be worked with.
 */
const REDACTED = '<redacted>';

/** How the names of secrets end, in whatever case and with whatever separators they are written. */
const SECRET_NAME =
  /(?:token|sig|signature|secret|passw(?:or)?d|authorization|cookie|apikey|credentials?|nauth|(?:auth|device|relay|user)code)$/;

const isSecretName = (name: string): boolean => SECRET_NAME.test(name.toLowerCase().replace(/[^a-z\d]/g, ''));

// In a URL, "code" may be a login's one-time code; elsewhere it is an error code.
const isSecretParameter = (name: string): boolean => isSecretName(name) || name.toLowerCase() === 'code';

// An address within an address is percent-encoded, once for each level.
const NESTED_PARAMETER =
  /(%(?:25)*(?:3F|26|23))([\w.~-]+)(%(?:25)*3D)(?:(?!%(?:25)*(?:26|23))[^&#\s"'<>])+/gi;

// What follows the header is optional, so that a long text without it is searched only once.
const JSON_WEB_TOKEN = /\beyJ[\w-]{8,}(\.[\w-]+\.[\w-]*)?/g;

const redactNested = (text: string): string =>
  text.replace(NESTED_PARAMETER, (whole, before: string, name: string, equals: string) =>
    isSecretParameter(name) ? before + name + equals + REDACTED : whole,
  );

const withoutLogin = (text: string): string => text.replace(/(:\/\/)[^/?#\s"'@]+@/g, `$1${REDACTED}@`);

/** The address with the values of its secret parameters replaced. Any text is taken, also a relative address. */
export function redactUrl(url: string): string {
  const own = url.replace(/([?&#;])([^=&#?;]+)=[^&#]+/g, (whole, before: string, name: string) =>
    isSecretParameter(name) ? `${before}${name}=${REDACTED}` : whole,
  );
  return redactNested(withoutLogin(own));
}

function redactText(text: string): string {
  // Fast path: most texts can't contain a secret.
  if (!/[=:%]|eyJ|bearer|oauth/i.test(text)) return text;
  const keepUnless =
    (isSecret: (name: string) => boolean) =>
    (whole: string, before: string, name = '') =>
      isSecret(name) ? before + REDACTED : whole;
  // No lookbehind: up to iOS 16.3 it is a syntax error, and the web pages load this module, too.
  // Backslashes before anything else match by themselves, so that a long run of them is searched only once.
  return redactNested(withoutLogin(text))
    .replace(/\b(bearer|oauth)(:|\s+)[\w.~+/=-]{16,}/gi, `$1$2${REDACTED}`)
    .replace(/([?&#;]([^=&#?;\s"'<>]+)=)[^&#\s"'<>]+/g, keepUnless(isSecretParameter))
    .replace(/((?:^|[^\w-])([\w-]+)=)[^&#\s"'<>;,]+/g, keepUnless(isSecretName))
    .replace(/("([\w-]+)"\s*:\s*")(?:\\.|[^"\\])+/g, keepUnless(isSecretName))
    .replace(/(\\+"([\w-]+)\\+"\s*:\s*\\+")[^"\\]+|\\+/g, keepUnless(isSecretName))
    .replace(/(\b(authorization|cookie)\s*:\s*)[^\r\n"']+/gi, `$1${REDACTED}`)
    .replace(JSON_WEB_TOKEN, (whole, rest) => (rest ? REDACTED : whole));
}

function copy(value: unknown, above: readonly object[]): unknown {
  if (typeof value === 'string') return redactText(value);
  if (typeof value !== 'object' || value === null) return value;
  if (above.includes(value)) return '<circular>';
  const chain = [...above, value];
  if (Array.isArray(value)) return value.map((item) => copy(item, chain));
  if (value instanceof Date) return value;
  if (value instanceof URL) return redactUrl(value.href);
  const result: Record<string, unknown> = {};
  // An error's name, message and stack aren't enumerable.
  if (value instanceof Error) {
    for (const key of ['name', 'message', 'stack'] as const) result[key] = copy(value[key], chain);
  }
  for (const [key, member] of Object.entries(value)) {
    result[key] =
      isSecretName(key) && member !== null && member !== undefined ? REDACTED : copy(member, chain);
  }
  return result;
}

/** A copy of a text, record or list without its secrets; errors become records. Doing it again changes nothing. */
export const redact = <T>(value: T): T => copy(value, []) as T;
