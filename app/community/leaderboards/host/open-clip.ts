import { toWebAddress } from '#app/chat-lines';
import { hostNavigation } from '#app/host';
import { links } from '#app/platform';
import { createLogger } from '#app/telemetry';
import type { LeaderboardEntry } from '../boards';

const logger = createLogger('leaderboard');

/** Opens a clip in the host, else its web page. A push message can set the URL, so no other scheme is opened. */
export function openLeaderboardClip(
  { slug, url }: NonNullable<LeaderboardEntry['clip']>,
  channelId: string,
): void {
  if (hostNavigation.openClip(slug, channelId)) return;
  const logFailure = () => logger.log('error', 'failed to open leaderboard clip', { slug });
  const address = url && toWebAddress(url);
  if (address) links().openURL(address).catch(logFailure);
  else logFailure();
}
