let userAgent = '';

/** The user agent that the host reported; empty until then. */
export const getHostUserAgent = (): string => userAgent;

export function setHostUserAgent(text: unknown): void {
  if (typeof text === 'string' && text) userAgent = text;
}

export function __resetHostUserAgent(): void {
  userAgent = '';
}
