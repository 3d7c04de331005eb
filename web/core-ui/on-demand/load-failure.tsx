import { formatMessage } from '#web/platform';
import { Button } from '../buttons';
import { LayoutBox, TextElement } from '../layout';

const OWNER = { _: 'LoadFailure' };

export const reloadDocument = () => window.location.reload();

interface LoadFailureProps {
  onRetry: () => void;
  /** Adds a reload button: some browsers remember a failed script, and a new release removes old files. */
  offerReload: boolean;
}

export function LoadFailure({ onRetry, offerReload }: LoadFailureProps) {
  return (
    <LayoutBox
      role="alert"
      display="flex"
      flexDirection="column"
      alignItems="center"
      gap={2}
      padding={4}
      background="base"
      borderRadius="large"
    >
      <TextElement color="alt-2" textAlign="center">
        {formatMessage('This could not be loaded. Check your connection.', OWNER)}
      </TextElement>
      <LayoutBox display="flex" flexWrap="wrap" justifyContent="center" gap={1}>
        <Button onClick={onRetry}>{formatMessage('Try again', OWNER)}</Button>
        {offerReload && (
          <Button variant="secondary" onClick={reloadDocument}>
            {formatMessage('Reload page', OWNER)}
          </Button>
        )}
      </LayoutBox>
    </LayoutBox>
  );
}
