/*
 * Shows a channel's title and product list in a modal that closes on a backdrop click or a page
 * navigation.
 */
import { Modal, ModalBody, ModalCloser, ModalHeader } from '#web/core-ui/modals';
import { ProductList, supportTitle } from './product-list';
import type { SupportContent } from './support-store';

export default function SubModal(content: SupportContent) {
  return (
    <Modal>
      <ModalHeader title={supportTitle(content)} />
      <ModalBody>
        <ProductList {...content} />
      </ModalBody>
      <ModalCloser closeOnBackdropClick closeOnPageNavigation />
    </Modal>
  );
}
