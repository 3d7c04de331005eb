import type { ReactNode } from 'react';
import { Button } from '#web/core-ui/buttons';
import { CoreImage } from '#web/core-ui/images';
import { LayoutBox } from '#web/core-ui/layout';
import { ModalBody, ModalHeader, ModalSize, ModalWrapper } from '#web/core-ui/modals';
import { formatMessage } from '#web/platform';

export interface CreatorChatOptInModalProps {
  title: ReactNode;
  imageURL: string;
  imageHeight?: string | number;
  modalSize?: ModalSize;
  channelLogin?: string;
  children?: ReactNode;
  primaryButtonLabel: string;
  onConfirm(): void;
  secondaryButtonLabel?: string;
  /** Called by the second button. Like `onThird`, it is `onClose` by default. */
  onSecondary?(): void;
  thirdButtonLabel?: string;
  onThird?(): void;
  onClose(): void;
}

/** The panel of an opt-in dialog. For `showModal`, put it in a `ModalFrame`. */
export function CreatorChatOptInModal({
  title,
  imageURL,
  imageHeight = '100%',
  modalSize = ModalSize.Small,
  children,
  primaryButtonLabel,
  secondaryButtonLabel,
  thirdButtonLabel,
  onClose,
  onConfirm,
  onSecondary = onClose,
  onThird = onClose,
}: CreatorChatOptInModalProps) {
  const closeLabel = formatMessage('Close prompt', { _: 'CreatorChatModal' });
  const buttons = [
    { variant: 'text', label: thirdButtonLabel, onClick: onThird },
    { variant: 'secondary', label: secondaryButtonLabel, onClick: onSecondary },
    { variant: 'primary', label: primaryButtonLabel, onClick: onConfirm },
  ] as const;
  return (
    <ModalWrapper size={modalSize}>
      <ModalHeader size="sm" title={title} closeButton={{ 'aria-label': closeLabel, onClick: onClose }} />
      <ModalBody>
        <LayoutBox display="flex" flexDirection="column" alignItems="center" gap={1}>
          <LayoutBox
            display="flex"
            justifyContent="center"
            fullWidth
            borderRadius="medium"
            background="accent-alt"
            overflow="hidden"
          >
            <CoreImage src={imageURL} alt="" style={{ height: imageHeight }} />
          </LayoutBox>
          {children}
        </LayoutBox>
      </ModalBody>
      <LayoutBox
        display="flex"
        flexWrap="wrap"
        flexShrink={0}
        justifyContent="flex-end"
        gap={0.5}
        padding={2}
        fullWidth
      >
        {buttons.map(
          ({ variant, label, onClick }) =>
            label && (
              <LayoutBox key={variant} maxWidth="100%">
                <Button variant={variant} onClick={onClick} fullWidth>
                  {label}
                </Button>
              </LayoutBox>
            ),
        )}
      </LayoutBox>
    </ModalWrapper>
  );
}
