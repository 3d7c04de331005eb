import { useQuery } from '@apollo/client/react';
import { useRef, useState } from 'react';
import { noop } from '#app/platform';
import { Modal, ModalBody, ModalCloser } from '#web/core-ui/modals';
import { ACCOUNT_CHECKUP_QUERY, AuthFlow, AuthForm } from '#web/features/auth';
import { closeModal, showModal } from '#web/platform';
import { Action, Section, Value } from '../../scene';
import { Row } from '../../specimen';

function AuthModal({ flow }: { flow: AuthFlow }) {
  const [isCloserDisabled, setIsCloserDisabled] = useState(false);
  const onClose = useRef<() => void>(noop);
  return (
    <Modal aria-label={flow}>
      <ModalBody>
        <AuthForm
          flow={flow}
          disableRedirect
          onAuthenticated={closeModal}
          setDisableModalCloser={setIsCloserDisabled}
          setModalCloseHandler={(handler) => {
            onClose.current = handler;
          }}
        />
      </ModalBody>
      {!isCloserDisabled && <ModalCloser onClose={() => onClose.current()} />}
    </Modal>
  );
}

export default function AuthScene() {
  const { data } = useQuery(ACCOUNT_CHECKUP_QUERY);
  return (
    <Section title="The form in a modal">
      <Row>
        {Object.values(AuthFlow).map((flow) => (
          <Action key={flow} label={flow} run={() => showModal(AuthModal, { flow })} />
        ))}
      </Row>
      <Value name="account check-up" value={data?.currentUser?.accountHealth?.accountSecurityState} />
    </Section>
  );
}
