/*
 * Opens modals from buttons through showModal, which gets a component and its props, and closes
 * them with closeModal. One specimen goes through the sizes with a ModalCloser; the other leaves
 * it out and puts a close button in the header. No data is changed: Delete just closes the modal.
 */
import { Button, CoreLink } from '#web/core-ui/buttons';
import { Tooltip } from '#web/core-ui/layers';
import { TextElement } from '#web/core-ui/layout';
import { Modal, ModalBody, ModalCloser, ModalFooter, ModalHeader, ModalSize } from '#web/core-ui/modals';
import { closeDialogLabel, closeModal, showModal } from '#web/platform';
import { Row, type Specimens, Stack } from '../specimen';

/**
 * Built once when the module loads, so the label is the one closeDialogLabel gives at that moment.
 */
const CLOSE_BUTTON = { 'aria-label': closeDialogLabel(), onClick: closeModal };

/**
 * The size also picks the variants: full gets the full height, and sizes other than sm get an
 * inset closer. The Navigate link keeps the current path and query and sets a hash, so
 * closeOnPageNavigation can be tried without leaving the specimens.
 */
function DeleteClipModal({ size }: { size: ModalSize }) {
  return (
    <Modal size={size} fullHeight={size === 'full'}>
      <ModalHeader title="Delete this clip?" />
      <ModalBody>
        <Stack>
          <TextElement color="alt-2">
            It disappears for everybody who has the link. This can't be undone.
          </TextElement>
          <Row>
            <Tooltip label="Escape closes this first">
              <CoreLink>A tooltip</CoreLink>
            </Tooltip>
            <CoreLink linkTo={`${location.pathname}${location.search}#navigated`}>Navigate</CoreLink>
          </Row>
        </Stack>
      </ModalBody>
      <ModalFooter
        primaryButtonProps={{ children: 'Delete', variant: 'alert', onClick: closeModal }}
        secondaryButtonProps={{ children: 'Cancel', onClick: closeModal }}
      />
      <ModalCloser closeOnBackdropClick closeOnPageNavigation displayInset={size !== 'sm'} />
    </Modal>
  );
}

/**
 * The picture decides the size: lg with an imageSrc, sm without.
 */
function HeaderModal({ imageSrc }: { imageSrc?: string }) {
  return (
    <Modal size={imageSrc ? 'lg' : 'sm'} aria-label="Chat rules">
      <ModalHeader title="Chat rules" imageSrc={imageSrc} closeButton={CLOSE_BUTTON} />
      <ModalBody>Without a ModalCloser, only the buttons close this modal.</ModalBody>
      <ModalFooter primaryButtonProps={{ children: 'Got it', onClick: closeModal }} />
    </Modal>
  );
}

export default {
  Modal: () => (
    <Row>
      {Object.entries(ModalSize).map(([name, size]) => (
        <Button key={size} variant="secondary" onClick={() => showModal(DeleteClipModal, { size })}>
          {name}
        </Button>
      ))}
    </Row>
  ),
  ModalHeader: () => (
    <Row>
      <Button variant="secondary" onClick={() => showModal(HeaderModal, {})}>
        With a close button
      </Button>
      <Button
        variant="secondary"
        onClick={() => showModal(HeaderModal, { imageSrc: '/images/preview/orla.svg' })}
      >
        With a picture
      </Button>
    </Row>
  ),
} satisfies Specimens;
