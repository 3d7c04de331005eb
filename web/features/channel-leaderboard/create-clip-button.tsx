/*
 * Draws the clip button from the state that `useCreateClipButtonState` works out, or nothing when
 * that state hides it. One text serves as both tooltip and accessible name. A disabled button is
 * marked with `aria-disabled` and loses its click handler, so it does nothing.
 */
import { clsx } from 'clsx';
import { Button, type ButtonProps } from '#web/core-ui/buttons';
import { Tooltip } from '#web/core-ui/layers';
import styles from './create-clip-button.module.css';
import { useCreateClipButtonState } from './use-create-clip-button-state';

interface CreateClipButtonProps extends ButtonProps {
  channelLogin: string;
  channelID: string;
  requesterID: string | null | undefined;
  onClickTracking?(): void;
}

/** Clips a live stream. A refused button stays focusable, so that its tooltip can say why. */
export function CreateClipButton(props: CreateClipButtonProps) {
  // `className` goes to the wrapper, and the rest to the button, where the props written after the
  // spread override the caller's.
  const { channelLogin, channelID, requesterID, onClickTracking, className, ...buttonProps } = props;
  const { shouldShowButton, disableButton, tooltipText, onClick } = useCreateClipButtonState(
    channelLogin,
    channelID,
    requesterID,
    onClickTracking,
  );
  // Must stay below the hook call, since React needs the same hooks on each render.
  if (!shouldShowButton) return null;
  return (
    <Tooltip label={tooltipText} options={{ placement: 'top' }}>
      <span className={clsx(styles.wrapper, disableButton && styles.disabled, className)}>
        <Button
          {...buttonProps}
          role="button"
          aria-label={tooltipText}
          aria-disabled={disableButton || undefined}
          onClick={disableButton ? undefined : onClick}
        />
      </span>
    </Tooltip>
  );
}
