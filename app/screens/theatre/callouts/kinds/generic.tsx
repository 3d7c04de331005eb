import { StyleSheet } from 'react-native';
import {
  type CalloutEvent,
  ChatPrivateCallout,
  type GenericCalloutAction,
  PrivateCalloutClickType,
  pushCallout,
} from '#app/callouts';
import type { InlinePrivateCalloutLine as InlineCalloutEcho } from '#app/chat';
import { CoreImage, radii, useFailedPicture } from '#app/components';
import type { ViewerId } from '#app/platform';
import { type PrivateCalloutMessage, usePubsubTopicOptional, userPrivateCallouts } from '#app/pubsub';
import { chatInputTextOf, watchStreakShareOf } from '../bridge';
import { type CalloutBodyProps, type EchoContext, echoBase } from './kind';

const GENERIC_TIMEOUT_SECONDS = 30;
const GENERIC_CALLOUT_THUMBNAIL_SIZE = 36;
const TEST_ID = 'generic-callout';

type GenericEvent = CalloutEvent<'generic'>;

function privateCalloutToEvent({ data: { private_callout: callout } }: PrivateCalloutMessage): GenericEvent {
  return {
    type: 'generic',
    id: callout.id,
    body: callout.body,
    ...(callout.thumbnail_url && { thumbnailUrl: callout.thumbnail_url }),
    serverType: callout.type,
    renderStyle: callout.render_style === 'PRIVATE_CALLOUT_ONE_BUTTON' ? 'one-button' : 'default',
    actions: callout.actions.map(({ id, body, modal_id, post_action_content, url }) => ({
      id,
      label: body,
      ...(modal_id && { modalId: modal_id }),
      ...(post_action_content && { postActionContent: post_action_content }),
      ...(url && { url }),
    })),
  };
}

/** Queues each notice of the service as it arrives. */
export function useGenericPrivateCalloutService(currentUserID: ViewerId): void {
  usePubsubTopicOptional(userPrivateCallouts(currentUserID), (message) => {
    const event = privateCalloutToEvent(message);
    pushCallout({ key: event.id, event });
  });
}

export const buttonOf = (event: GenericEvent): GenericCalloutAction | undefined =>
  event.renderStyle === 'one-button' ? event.actions[0] : undefined;

export function calloutInlineEcho(event: GenericEvent, context: EchoContext): InlineCalloutEcho {
  const [action] = event.actions;
  const canRunModal = action && (chatInputTextOf(action) || watchStreakShareOf(action, event.serverType));
  return {
    ...echoBase(context),
    title: event.body,
    iconUrl: event.thumbnailUrl,
    cta: action?.label,
    ctaUrl: action?.url,
    ...(canRunModal && { ctaModalId: action.modalId, ctaPostActionContent: action.postActionContent }),
    privateSID: event.id,
    trackingType: event.serverType,
  };
}

const styles = StyleSheet.create({
  thumbnail: {
    width: GENERIC_CALLOUT_THUMBNAIL_SIZE,
    height: GENERIC_CALLOUT_THUMBNAIL_SIZE,
    borderRadius: radii.small,
  },
});

/** A notice that the service has composed. */
export function GenericCallout({ event, onAction, onClose, onTimeout }: CalloutBodyProps<'generic'>) {
  const { thumbnailUrl } = event;
  const [failedUrl, setFailedUrl] = useFailedPicture();
  const action = buttonOf(event);
  const clickType =
    action && watchStreakShareOf(action, event.serverType) ? PrivateCalloutClickType.Share : undefined;
  return (
    <ChatPrivateCallout
      title={event.body}
      icon={
        thumbnailUrl &&
        thumbnailUrl !== failedUrl && (
          <CoreImage
            src={thumbnailUrl}
            alt=""
            style={styles.thumbnail}
            onError={() => setFailedUrl(thumbnailUrl)}
            testID={`${TEST_ID}-thumbnail`}
          />
        )
      }
      primaryAction={action && { label: action.label, onPress: () => onAction(action, clickType) }}
      onClose={onClose}
      progressBar={{ durationSeconds: GENERIC_TIMEOUT_SECONDS, onTimeout }}
      testID={TEST_ID}
    />
  );
}
