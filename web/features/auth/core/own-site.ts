import { attempt } from '#web/platform';

/** The whole address of `path`, if it is a path of this site. A link must not send a viewer elsewhere after a sign-in. */
export function ownSiteUrl(path: unknown): string | undefined {
  if (typeof path !== 'string' || !path.startsWith('/')) return undefined;
  // The browser's parser decides, since it reads "/\host" and "/<tab>/host" as other hosts.
  const url = attempt(() => new URL(path, location.origin), undefined);
  return url?.origin === location.origin ? url.href : undefined;
}
