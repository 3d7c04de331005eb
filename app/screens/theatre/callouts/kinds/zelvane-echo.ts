import type { CalloutEvent, CalloutRuntime } from '#app/callouts';
import type { InlinePrivateCalloutLine as InlineCalloutEcho } from '#app/chat';
import { defineMessages } from '#app/components';
import { endpoints } from '#app/platform';
import { type EchoContext, echoBase, sharedMessages } from './kind';

/** The `featureState` of a chest that the viewer has opened. */
export const CHEST_OPENED = 'zelvane-chest-opened';

export const chestMessages = defineMessages({
  earned: {
    id: 'ZelvaneChest.earned',
    defaultMessage: 'You earned a Zelvane Chest, open to see your reward!',
  },
});

export const isChestOpened = (event: CalloutEvent<'zelvane-rewards'>, runtime: CalloutRuntime): boolean =>
  event.skipPrompt === true || runtime.featureState() === CHEST_OPENED;

const zelvaneChestIconURL = (): string =>
  `${endpoints().staticAssets}/static-alert-asset/v1/zelvane_chest_2x.png`;

/** Only a chest that is still closed leaves an echo. */
export function zelvaneChestInlineEcho(
  event: CalloutEvent<'zelvane-rewards'>,
  context: EchoContext,
): InlineCalloutEcho | null {
  if (isChestOpened(event, context.runtime)) return null;
  return {
    ...echoBase(context),
    title: context.intl.formatMessage(chestMessages.earned),
    iconUrl: zelvaneChestIconURL(),
    cta: context.intl.formatMessage(sharedMessages.open),
    reopenCalloutId: event.id,
    privateSID: event.id,
    trackingType: event.type,
  };
}
