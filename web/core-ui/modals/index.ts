export { Modal, ModalFrame, type ModalProps, ModalWrapper } from './modal';
export { ModalCloser } from './modal-closer';
export { ModalHeader } from './modal-header';
export { ModalRoot } from './modal-root';
export { ModalBody, ModalFooter } from './modal-sections';
export { ModalSize, ModalSizeContext, useModalSize } from './modal-size';
