/*
 * Asks whether to unfollow and hands the answer to callbacks, without unfollowing anything itself.
 * `UnfollowConfirmCard` is the question with its two buttons, for any container.
 * `UnfollowConfirmation` puts that card into a bottom sheet or, when already inside a sheet, into
 * an overlay slot of it. In the slot it also uses the card's title ref and layout event to bring
 * the screen reader to the question.
 */
import { type Ref, useRef } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, type LayoutChangeEvent, View } from 'react-native';
import {
  BottomSheet,
  Button,
  CoreText,
  DialogBody,
  defineMessages,
  InSheetOverlaySlot,
  moveScreenReaderTo,
  SheetOverlay,
} from '#app/components';
import { accessibility } from '#app/platform';

const messages = defineMessages({
  title: { id: 'Unfollow.title', defaultMessage: 'Unfollow {displayName}?' },
  titleUnnamed: { id: 'Unfollow.titleUnnamed', defaultMessage: 'Are you sure you want to unfollow?' },
  body: {
    id: 'Unfollow.body',
    defaultMessage: 'You will no longer receive notifications or see them in your followed channels list.',
  },
  confirm: { id: 'Unfollow.confirm', defaultMessage: 'Yes, unfollow' },
  cancel: { id: 'Unfollow.cancel', defaultMessage: 'No, cancel' },
});

interface UnfollowConfirmCardProps {
  /**
   * Null, undefined and an empty name all select the title without a name.
   */
  displayName?: string | null;
  onConfirm(): void;
  onCancel(): void;
  testID?: string;
  /** A ref to the question, for a caller that moves the screen reader there. */
  titleRef?: Ref<HostInstance>;
  /**
   * Tells the caller that the title is on the screen, which is when a screen reader can be moved
   * to it.
   */
  titleOnLayout?: (event: LayoutChangeEvent) => void;
}

export function UnfollowConfirmCard(props: UnfollowConfirmCardProps) {
  // The other test IDs are built on this one: the default gives `unfollow-confirm-cancel` for the
  // cancel button.
  const { displayName, onConfirm, onCancel, testID = 'unfollow-confirm' } = props;
  const { formatMessage } = useIntl();
  return (
    <DialogBody
      buttonLayout="column"
      buttons={
        <>
          <Button variant="alert" fullWidth onPress={onConfirm} testID={`${testID}-confirm`}>
            {formatMessage(messages.confirm)}
          </Button>
          <Button variant="secondary" fullWidth onPress={onCancel} testID={`${testID}-cancel`}>
            {formatMessage(messages.cancel)}
          </Button>
        </>
      }
      testID={testID}
    >
      <View
        ref={props.titleRef}
        onLayout={props.titleOnLayout}
        accessible
        accessibilityRole="header"
        testID={`${testID}-title-header`}
      >
        <CoreText type="title" bold testID={`${testID}-title`}>
          {displayName
            ? formatMessage(messages.title, { displayName })
            : formatMessage(messages.titleUnnamed)}
        </CoreText>
      </View>
      <CoreText color="alt-2">{formatMessage(messages.body)}</CoreText>
    </DialogBody>
  );
}

interface UnfollowConfirmationProps {
  visible: boolean;
  /** True if the button is inside a sheet, so that the confirmation renders above it. */
  inSheet?: boolean;
  channelDisplayName: string;
  onConfirm(): void;
  onClose(): void;
  testID: string;
}

/** The confirmation before an unfollow. */
export function UnfollowConfirmation(props: UnfollowConfirmationProps) {
  const { visible, inSheet, channelDisplayName, onConfirm, onClose, testID } = props;
  const title = useRef<HostInstance>(null);
  // An overlay inside a sheet opens no window, so the screen reader would stay on the covered button.
  function focusTitle(): void {
    // The ref is null until the title is mounted, and without a screen reader there is no focus to
    // move.
    if (title.current && accessibility().get().isScreenReaderOn) moveScreenReaderTo(title.current);
  }
  const card = (
    <UnfollowConfirmCard
      displayName={channelDisplayName}
      onConfirm={() => {
        // Closes right after reporting the answer. `onConfirm` returns nothing to wait for, so the
        // question is gone before the unfollow has finished.
        onConfirm();
        onClose();
      }}
      onCancel={onClose}
      titleRef={title}
      titleOnLayout={inSheet ? focusTitle : undefined}
      testID={testID}
    />
  );
  // The bottom sheet stays rendered while closed and is told through `visible` when to show.
  if (!inSheet) {
    return (
      <BottomSheet visible={visible} onClose={onClose} scrollable={false} testID={`${testID}-modal`}>
        {card}
      </BottomSheet>
    );
  }
  // Here the card is mounted anew for each opening. Its title is therefore laid out each time, and
  // that is what triggers `focusTitle`.
  return visible ? (
    <InSheetOverlaySlot id={testID} onDismiss={onClose}>
      <SheetOverlay visible onDismiss={onClose} testID={`${testID}-overlay`}>
        {card}
      </SheetOverlay>
    </InSheetOverlaySlot>
  ) : null;
}
