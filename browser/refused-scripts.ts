/** The addresses of scripts that have failed to load. */
const failed = new Set<string>();

/**
 * Reloads the page when the app asks again for a script that has failed and can be had by now. Many versions of Chromium
 * never fetch such a script again, and what needs it wouldn't open. A phone has all scripts from the start.
 */
export function reloadForRefusedScripts(): void {
  addEventListener('vite:preloadError', async ({ payload }) => {
    const [, address] = /dynamically imported module: (\S+)/.exec(payload.message) ?? [];
    if (!address) return;
    const isRepeated = failed.has(address);
    failed.add(address);
    if (isRepeated && (await fetch(address).catch(() => null))?.ok) location.reload();
  });
}
