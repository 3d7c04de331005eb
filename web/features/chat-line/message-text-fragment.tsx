/*
 * Renders one span of message text, marked when its highlight type is `ModeratedText`. A censored
 * span wraps its content in a link, whose tap switches between the placeholder and the real text.
 * Other spans print their content directly.
 */
import { clsx } from 'clsx';
import { useState } from 'react';
import { CoreLink } from '#web/core-ui/buttons';
import { formatMessage } from '#web/platform';
import styles from './message-text-fragment.module.css';
import { MessageTokenHighlightType } from './message-types';

interface MessageTextFragmentProps {
  content: string;
  highlightType?: MessageTokenHighlightType;
  isCensored?: boolean;
}

/** One span of a message's text. A censored one hides behind a placeholder that a tap toggles. */
export function MessageTextFragment({
  content,
  highlightType,
  isCensored = false,
}: MessageTextFragmentProps) {
  // `useState` reads `isCensored` on the first render. After that, taps alone change the value.
  const [isHidden, setIsHidden] = useState(isCensored);
  // Other highlight types, and none at all, get neither the extra classes nor the `mark` role
  // here.
  const isModerated = highlightType === MessageTokenHighlightType.ModeratedText;
  return (
    <span
      className={clsx(
        'text-fragment',
        isModerated && ['text-fragment--moderated-highlight', styles.moderated],
      )}
      role={isModerated ? 'mark' : undefined}
      data-a-target="chat-message-text"
    >
      {isCensored ? (
        <span className="chat-line__message--censored" data-a-target="chat-censored-message-placeholder">
          <CoreLink
            underline={false}
            data-test-selector="chat-censored-message-placeholder"
            onClick={() => setIsHidden(!isHidden)}
          >
            {isHidden ? `<${formatMessage('hidden', { _: 'MessageTextFragment' })}>` : content}
          </CoreLink>
        </span>
      ) : (
        content
      )}
    </span>
  );
}
