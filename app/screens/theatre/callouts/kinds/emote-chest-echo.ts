import type { CalloutEvent } from '#app/callouts';
import type { InlinePrivateCalloutLine as InlineCalloutEcho } from '#app/chat';
import { defineMessages } from '#app/components';
import { CHEST_IMAGE_URLS, chestArtLookFor, emoteChestHeading, totalChests } from '#app/emotes/chests';
import { chestPromptStoreOf } from '../../chat/chests';
import { type EchoContext, echoBase } from './kind';

const messages = defineMessages({ view: { id: 'EmoteChestEcho.view', defaultMessage: 'View' } });

/** Only chests that are still closed leave an echo. */
export function emoteChestInlineEcho(
  { id, type, counts }: CalloutEvent<'emote-levels-prompt'>,
  context: EchoContext,
): InlineCalloutEcho | null {
  if (chestPromptStoreOf(context.runtime).getState().isOpened) return null;
  const look = chestArtLookFor(counts);
  return {
    ...echoBase(context),
    title: emoteChestHeading(context.intl, look, totalChests(counts)),
    iconUrl: CHEST_IMAGE_URLS[look],
    cta: context.intl.formatMessage(messages.view),
    reopenCalloutId: id,
    privateSID: id,
    trackingType: type,
  };
}
