import { Component, type ReactNode } from 'react';
import { Button } from '#web/core-ui/buttons';
import { SourceIconWarning } from '#web/core-ui/icons';
import { PageColumn, PageMessage } from '#web/features/page-parts';
import { formatMessage, pageLogger } from '#web/platform';

const OWNER = { _: 'PageBoundary' };

/** Reports a page that fails to render, and offers to render it anew. */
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
        <PageMessage icon={SourceIconWarning} title={formatMessage('Something went wrong', OWNER)}>
          <Button size="large" onClick={() => this.setState({ hasFailed: false })}>
            {formatMessage('Try again', OWNER)}
          </Button>
        </PageMessage>
      </PageColumn>
    );
  }
}
