/*
 * Explains in a sheet why the viewer can't comment, with one button that follows the channel or
 * closes the sheet. The caller controls visibility through `eligibility`. While a follow wait is
 * shown, a hook counts it down and tells the caller when it is over.
 */
import { useIntl } from 'react-intl';
import { Button, CoreText, DialogBody, defineMessages, SheetOverlay, Title } from '#app/components';
import type { CommentEligibility } from '../model';
import { useRemainingFollowMinutes } from './remaining-minutes';
import { restrictionDescription, restrictionTitle } from './texts';

const BUTTON_HIT_SLOP = { top: 4, bottom: 4 };

const messages = defineMessages({
  follow: { id: 'tZvinb', defaultMessage: 'Follow' },
  gotIt: { id: 'mz1x1Q', defaultMessage: 'Got It' },
});

interface DialogProps {
  /** Why the viewer can't comment. Null hides the dialog. */
  eligibility: CommentEligibility | null;
  channelName: string;
  onDismiss(): void;
  /**
   * Without it, the button of a follow rule just dismisses.
   */
  onFollow?(): void;
  /**
   * Called as soon as the dialog opens if the wait is already over by then.
   */
  onDurationElapsed(): void;
  testID?: string;
}

export function CommentRestrictionDialog(props: DialogProps) {
  const { eligibility, channelName, onDismiss, onFollow, onDurationElapsed, testID } = props;
  const intl = useIntl();
  // Must run before the early return, as a hook. For null or another kind it gives 0 and starts no
  // timer.
  const remainingMinutes = useRemainingFollowMinutes(eligibility, onDurationElapsed);
  if (!eligibility) return null;
  // One value picks both label and action, so they can't disagree. Following doesn't call
  // `onDismiss`; hiding the dialog is then up to the caller.
  const follow = eligibility.kind === 'follow-required' ? onFollow : undefined;
  return (
    <SheetOverlay visible onDismiss={onDismiss} testID={testID}>
      <DialogBody
        buttonLayout="column"
        buttons={
          <Button
            fullWidth
            hitSlop={BUTTON_HIT_SLOP}
            onPress={follow ?? onDismiss}
            testID={testID && `${testID}-action`}
          >
            {intl.formatMessage(follow ? messages.follow : messages.gotIt)}
          </Button>
        }
      >
        <Title size="title" testID={testID && `${testID}-title`}>
          {restrictionTitle(intl, eligibility)}
        </Title>
        <CoreText type="caption" color="alt-2" testID={testID && `${testID}-body`}>
          {restrictionDescription(intl, eligibility, { channelName, remainingMinutes })}
        </CoreText>
      </DialogBody>
    </SheetOverlay>
  );
}
