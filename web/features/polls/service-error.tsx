/*
 * Draws an error banner for a failed poll request, with a message, an optional hint and a close
 * button. It keeps no state: the parent decides when it is shown and has to remove it in
 * `onClose`. The `alert` role lets screen readers announce it when it appears. The close button is
 * positioned absolutely in the top right corner, so the banner itself is `relative` and has a wide
 * right padding that keeps the text clear of the button.
 */
import type { ReactNode } from 'react';
import { CoreDismissible } from '#web/core-ui/buttons';
import { DecorativeIcon, SourceIconHalt } from '#web/core-ui/icons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import styles from './service-error.module.css';

const OWNER = { _: 'PollServiceError' };

interface PollServiceErrorProps {
  message: ReactNode;
  /**
   * Adds a line of text only. The banner has no button that sends the request again.
   */
  showTryAgain?: boolean;
  /** Called when the viewer closes the banner, which doesn't hide itself. */
  onClose(): void;
}

export function PollServiceError({ message, showTryAgain, onClose }: PollServiceErrorProps) {
  return (
    <LayoutBox
      role="alert"
      className={styles.banner}
      position="relative"
      display="flex"
      alignItems="center"
      justifyContent="space-between"
      borderRadius="medium"
      padding={{ y: 1, left: 1, right: 5 }}
    >
      <LayoutBox display="flex" alignItems="center" gap={1} minWidth={0}>
        <LayoutBox display="flex" flexShrink={0} color="error">
          <DecorativeIcon icon={SourceIconHalt} />
        </LayoutBox>
        <div>
          <TextElement as="div">{message}</TextElement>
          {showTryAgain && (
            <TextElement fontSize="font-size-7" color="alt-2">
              {formatMessage('Try again in a moment.', OWNER)}
            </TextElement>
          )}
        </div>
      </LayoutBox>
      <LayoutBox position="absolute" attachTop attachRight padding={0.5}>
        <CoreDismissible
          size="small"
          variant="primary"
          aria-label={formatMessage('Close', OWNER)}
          onClick={onClose}
        />
      </LayoutBox>
    </LayoutBox>
  );
}
