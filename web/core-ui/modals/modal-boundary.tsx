import { Component, type ReactNode } from 'react';
import { closeModal, pageLogger } from '#web/platform';

/** Reports and closes a modal that fails to render. Modals lie outside the page's boundary, and would blank it. */
export class ModalBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error): void {
    pageLogger.withCategory('modal-root').errorAndReport(error, 'A modal failed to render');
    closeModal();
  }

  override render(): ReactNode {
    return this.state.hasFailed ? null : this.props.children;
  }
}
