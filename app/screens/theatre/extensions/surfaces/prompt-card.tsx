import { type ReactNode, useRef } from 'react';
import { useIntl } from 'react-intl';
import { Button, DialogBody, Title } from '#app/components';
import { messages } from './messages';

interface PromptCardProps {
  title: string;
  children: ReactNode;
  confirmLabel: string;
  /** Called when the viewer confirms. Without it the button stays disabled. */
  onConfirm?: () => void;
  onCancel?: () => void;
  testID: string;
}

/** A question that an extension asks. Key it by the request: it takes one answer. */
export function PromptCard({ title, children, confirmLabel, onConfirm, onCancel, testID }: PromptCardProps) {
  const { formatMessage } = useIntl();
  const hasAnswered = useRef(false);
  const once = (answer?: () => void) => () => {
    if (hasAnswered.current) return;
    hasAnswered.current = true;
    answer?.();
  };
  return (
    <DialogBody
      buttons={
        <>
          <Button variant="secondary" onPress={once(onCancel)} testID={`${testID}-cancel`}>
            {formatMessage(messages.cancel)}
          </Button>
          <Button disabled={!onConfirm} onPress={once(onConfirm)} testID={`${testID}-confirm`}>
            {confirmLabel}
          </Button>
        </>
      }
      testID={testID}
    >
      <Title size="title">{title}</Title>
      {children}
    </DialogBody>
  );
}
