/*
 * Opens the creator chat dialog as a modal and prints how it was answered. The dialog gets the
 * section's state setter as its onAnswer prop, so an answer given in the modal shows up in the
 * section.
 */
import { useState } from 'react';
import { TextElement } from '#web/core-ui/layout';
import { ModalFrame } from '#web/core-ui/modals';
import { CreatorChatOptInModal } from '#web/features/chat';
import { emoteImageURL } from '#web/features/emote-images';
import { closeModal, showModal } from '#web/platform';
import { Action, Section, Value } from '../../scene';

const WAVING_EMOTE_ID = '26';

function OptInDialog({ onAnswer }: { onAnswer(answer: string): void }) {
  // Builds a handler for a given text, so answer('never') does nothing until it is clicked. The
  // handler reports first and then closes the modal.
  const answer = (text: string) => () => {
    onAnswer(text);
    closeModal();
  };
  // Shared by the Escape key and the modal's own close callback, so both report 'closed'.
  const close = answer('closed');
  return (
    <ModalFrame onKeyDown={({ key }) => key === 'Escape' && close()}>
      <CreatorChatOptInModal
        title="Hear from creators"
        imageURL={emoteImageURL(WAVING_EMOTE_ID, 3)}
        imageHeight={112}
        primaryButtonLabel="Opt in"
        onConfirm={answer('opted in')}
        secondaryButtonLabel="Later"
        thirdButtonLabel="Never"
        onThird={answer('never')}
        onClose={close}
      >
        <TextElement textAlign="center">Creators you follow can send you a message now and then.</TextElement>
      </CreatorChatOptInModal>
    </ModalFrame>
  );
}

export function OptIn() {
  const [answer, setAnswer] = useState('not asked');
  return (
    <Section title="Creator chat">
      <Action label="Ask to opt in" run={() => showModal(OptInDialog, { onAnswer: setAnswer })} />
      <Value name="answer" value={answer} />
    </Section>
  );
}
