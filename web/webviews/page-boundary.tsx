import { Component, type ReactNode } from 'react';
import { PageColumn, PageFailure } from '#web/features/page-parts';
import { formatMessage, pageLogger } from '#web/platform';

const OWNER = { _: 'PageBoundary' };

/** Reports a page that fails to render, and offers to render it again. */
export class PageBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error): void {
    pageLogger.errorAndReport(error, 'A page failed to render');
    window.WebviewMethods?.reportFatalWebviewError?.(error.name);
  }

  override render(): ReactNode {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <PageColumn>
        <PageFailure
          title={formatMessage('Something went wrong', OWNER)}
          onRetry={() => this.setState({ hasFailed: false })}
        />
      </PageColumn>
    );
  }
}
