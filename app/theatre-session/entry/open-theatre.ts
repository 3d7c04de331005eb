import { type ChannelEntryFacts, hostNavigation } from '#app/host';
import type { AppNavigation } from '#app/navigation';
import { isFormatKnown, isStreamVertical } from '#app/player';
import { setPendingTheatreEntryFormat } from './entry-format';

/**
 * Opens a channel: in the host's theatre, else in ours. The login is enough: the theatre finds out the rest by itself, and what
 * the caller knows of the stream only gives it a head start. Returns whether the host opens it, as a surface of its own.
 */
export function openTheatre(
  navigation: Pick<AppNavigation, 'navigate'>,
  channelLogin: string,
  known: ChannelEntryFacts = {},
): boolean {
  const { medium, content } = known;
  const hasPortraitRendition = isFormatKnown(known) ? isStreamVertical(known) : undefined;
  if (hasPortraitRendition !== undefined) {
    setPendingTheatreEntryFormat({ channelLogin, hasPortraitRendition });
  }
  if (hostNavigation.openChannel(channelLogin, known)) return true;
  navigation.navigate('Theatre', { channelLogin, hasPortraitRendition, medium, content });
  return false;
}
