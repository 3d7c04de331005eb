import type { HighlightRendererProps } from '../../registry';
import type { PinnedChatHighlightPayload } from '../model';
import { PinnedMessageBar, usePinTracking } from './pinned-message-bar';

export function PinnedChatHighlightRenderer(props: HighlightRendererProps<PinnedChatHighlightPayload>) {
  const { highlight, expanded, expandable, dismissable } = props;
  const pin = highlight.event.payload;
  const track = usePinTracking(pin);
  return (
    <PinnedMessageBar
      pin={pin}
      expanded={expanded}
      expandable={expandable}
      dismissable={dismissable}
      onToggleExpanded={() => {
        track(expanded ? 'collapse' : 'expand');
        props.onToggleExpanded();
      }}
      onDismiss={() => {
        track('dismiss');
        props.onDismiss();
      }}
    />
  );
}
