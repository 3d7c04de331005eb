import { usePlatformOrNull } from '#app/platform';

/** Returns a check for a name that the host sent. An unknown name is logged together with the known ones. */
export function useKnownName<Name extends string>(what: string, known: readonly Name[]) {
  const logger = usePlatformOrNull()?.logger;
  return (name: string): name is Name => {
    const isKnown = known.some((each) => each === name);
    if (!isKnown) logger?.log('warn', `Unknown ${what} "${name}". Known: ${known.join(', ')}`);
    return isKnown;
  };
}
