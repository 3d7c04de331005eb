import { type ReactNode, useContext, useEffect } from 'react';
import { useIntl } from 'react-intl';
import {
  type CalloutEntry,
  type CalloutEvent,
  type CalloutType,
  closeCallout,
  PrivateCalloutActionType,
  PrivateCalloutVisibilityContext,
  usePrivateCalloutTracking,
} from '#app/callouts';
import { type CalloutRendererContext, CalloutRenderersContext } from '#app/chat-lines';
import { useTheme } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { useCalloutChatBridge } from './bridge';
import { type CalloutBodyProps, calloutKindOf } from './kinds';

type HostRenderer = (event: CalloutEvent, context: CalloutRendererContext) => ReactNode;

/** Closes an entry that can't be shown, so that it doesn't block the queue. */
export function DropCallout({ entry }: { entry: CalloutEntry }): null {
  useEffect(() => void closeCallout(entry), [entry]);
  return null;
}

/** Renders an entry's body with its handlers, and sends its impression when it is first visible. */
export function TrackedCalloutBody({ entry }: { entry: CalloutEntry }) {
  const { event, runtime } = entry;
  const intl = useIntl();
  const theme = useTheme().name;
  const channel = useChannel();
  const bridge = useCalloutChatBridge();
  const { trackImpression, trackClick, trackAction } = usePrivateCalloutTracking(event, runtime.sid, channel);
  const kind = calloutKindOf(event.type);

  function closeWithEcho(): boolean {
    if (!closeCallout(entry)) return false;
    const line = kind?.echo?.(event, { intl, channel, theme, runtime });
    if (line) bridge.echo(event, line);
    return true;
  }
  const act: CalloutBodyProps<CalloutType>['act'] = (run, clickType) => {
    if (!closeCallout(entry)) return;
    if (clickType) trackClick(clickType);
    run();
  };
  const context: CalloutRendererContext = {
    onAction: (action, clickType) =>
      act(() => bridge.runAction(action, event.type === 'generic' ? event.serverType : ''), clickType),
    onClose() {
      if (closeWithEcho()) trackAction(PrivateCalloutActionType.Dismiss);
    },
    onTimeout: closeWithEcho,
  };
  const renderOwn = useContext(CalloutRenderersContext)[event.type] as HostRenderer | undefined;
  const body = renderOwn?.(event, context) || (kind && <kind.Body event={event} act={act} {...context} />);

  const isSeen = useContext(PrivateCalloutVisibilityContext) && Boolean(body);
  useEffect(() => {
    if (isSeen && runtime.mark('impressionFired')) trackImpression(kind?.hasCta?.(event) ?? true);
  });
  return body ?? <DropCallout entry={entry} />;
}
