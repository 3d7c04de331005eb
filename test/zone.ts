/**
 * All machines run the unit tests in one time zone. It isn't UTC, where a test that forgets about zones would pass. Set in
 * `vite.config.ts`, it would also change amid the browser tests, whose builds load that file.
 */
export default function setZone(): void {
  process.env.TZ = 'America/Los_Angeles';
}
