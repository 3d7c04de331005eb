import { PrivateCalloutClickType } from '#app/callouts';
import type { CalloutRenderers } from '#app/chat-lines';
import { CorvaleInlineCalloutLine } from './inline-line';
import { CorvaleWatchStreakMilestoneCallout } from './milestone-card';
import { resolveWatchStreakReached } from './watch-streak';

/** The callouts that look different on the Corvale stage. All others keep the queue's own card. */
export const CORVALE_CALLOUT_RENDERERS: CalloutRenderers = {
  insetTop: true,
  inlineLine: (line) => <CorvaleInlineCalloutLine line={line} />,
  generic(event, { onAction, onClose, onTimeout }) {
    const reached = resolveWatchStreakReached(event);
    return (
      reached && (
        <CorvaleWatchStreakMilestoneCallout
          reached={reached}
          onShare={() => onAction(reached.shareAction, PrivateCalloutClickType.Share)}
          onClose={onClose}
          onTimeout={onTimeout}
        />
      )
    );
  },
};
