/*
 * Draws the message of a room mode or account restriction above a single button, and decides what
 * that button does from the kind of copy. An account restriction leads to verification, to a link
 * or just to closing; a room mode leads to following, subscribing or closing.
 */
import { useIntl } from 'react-intl';
import { openChatLink } from '#app/chat-lines';
import { Button, IconStarHollow, useSnackbarClearance } from '#app/components';
import { useTrack } from '#app/platform';
import type { VerifyKind } from '#app/portal/phone';
import { buttonLabels, type SheetCopy } from './copy';
import { FOOT_HEIGHT, SheetColumn, SheetMessage } from './parts';

export interface ChatRestrictionsSheetContentProps {
  copy: SheetCopy;
  channelLogin: string;
  channelID: string | undefined;
  onFollow(): void;
  /** Opens the subscribe panel; missing where no subscriptions are sold. */
  onSubscribe?(): void;
  onVerify(kind: VerifyKind): void;
  onClose(): void;
  testID?: string;
}

/** Explains a room mode or an account restriction, with the one step that helps. */
export function ChatRestrictionsSheetContent(props: ChatRestrictionsSheetContentProps) {
  const { copy, onClose, testID = 'chat-restrictions-sheet' } = props;
  const { formatMessage } = useIntl();
  const track = useTrack();
  // A follow that fails has opened the sheet again, and is told there.
  useSnackbarClearance(FOOT_HEIGHT);
  const action = copy.kind === 'roomMode' ? copy.action : 'gotit';
  // `step` is undefined for "gotit", and also for "subscribe" where no handler was passed. The
  // button then reads "Got It" and has no star.
  const step = { follow: props.onFollow, subscribe: props.onSubscribe, gotit: undefined }[action];

  function press(): void {
    if (copy.kind === 'account' && copy.verify) {
      // Returns without calling `onClose`, so the `onVerify` handler has to close the sheet
      // itself.
      props.onVerify(copy.verify);
      return;
    }
    if (copy.kind === 'account' && copy.link) openChatLink(copy.link);
    if (action !== 'gotit') {
      // The channel's id can still be undefined here, and is then tracked as an empty string.
      const channel = { channel: props.channelLogin, channel_id: props.channelID ?? '' };
      track('used_chatbox_interaction', { action_type: action, ...channel });
      step?.();
    }
    onClose();
  }

  return (
    <SheetColumn testID={testID}>
      <SheetMessage testID="chat-restrictions-sheet-message">{copy.message}</SheetMessage>
      <Button
        fullWidth
        icon={step && action === 'subscribe' ? IconStarHollow : undefined}
        onPress={press}
        testID="chat-restrictions-sheet-cta"
      >
        {copy.kind === 'account' ? copy.ctaLabel : formatMessage(buttonLabels[step ? action : 'gotit'])}
      </Button>
    </SheetColumn>
  );
}
