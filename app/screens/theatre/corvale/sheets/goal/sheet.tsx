import { useIntl } from 'react-intl';
import { BottomSheet, defineMessages, useDeferUntilClosed } from '#app/components';
import type { TheatreChannel } from '#app/theatre-session';
import { useLiveTheatre } from '../../../state';
import { useCorvaleCreatorGoalSheetStore } from '../../stores';
import { CorvaleCreatorGoalSheetBody } from './body';
import { CorvaleCreatorGoalCallToAction, resolveCorvaleCreatorGoalCta } from './call-to-action';

const TEST_ID = 'corvale-creator-goal-sheet';

const messages = defineMessages({
  label: { id: 'GoalSheet.label', defaultMessage: 'Creator goal details' },
});

/** A creator goal's progress, and a button that helps it. The support panel opens once the sheet has closed. */
export function CorvaleCreatorGoalSheet({ channel }: { channel: TheatreChannel }) {
  const { formatMessage } = useIntl();
  const { supportButtonState } = useLiveTheatre('viewer');
  const { isOpen, goal, close } = useCorvaleCreatorGoalSheetStore();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: isOpen, onClose: close });
  // Another theatre has claimed the store: a pending action must not open this one's panel.
  if (!goal) return null;
  const kind = resolveCorvaleCreatorGoalCta(supportButtonState);
  return (
    <BottomSheet
      visible={isOpen}
      onClose={close}
      onClosed={onClosed}
      accessibilityLabel={formatMessage(messages.label)}
      testID={TEST_ID}
    >
      <CorvaleCreatorGoalSheetBody
        goal={goal}
        callToAction={
          kind && (
            <CorvaleCreatorGoalCallToAction
              kind={kind}
              channel={channel}
              runAfterClose={deferUntilClosed}
              testID={`${TEST_ID}-cta`}
            />
          )
        }
        testID={`${TEST_ID}-body`}
      />
    </BottomSheet>
  );
}
