/*
 * Lays out one or two callout buttons in a right-aligned row, the secondary one first. A button
 * given as a finished element renders untouched, while one given as props becomes a small
 * `Button`.
 */
import { isValidElement, type ReactElement } from 'react';
import { Button, type ButtonProps } from '#web/core-ui/buttons';
import { LayoutBox } from '#web/core-ui/layout';

/** A ready element, or the props of a small `Button`. */
type CalloutButton = ReactElement | ButtonProps;

interface ActionsProps {
  primaryButton: CalloutButton;
  secondaryButton?: CalloutButton;
}

const isElement = (button: CalloutButton): button is ReactElement => isValidElement(button);

/**
 * `size` and `data-a-target` follow the spread, so they win over the same keys in the props.
 */
const renderButton = (button: CalloutButton, target?: string) =>
  isElement(button) ? button : <Button {...button} size="small" data-a-target={target} />;

export function ChatPrivateCalloutActions({ primaryButton, secondaryButton }: ActionsProps) {
  return (
    <LayoutBox display="flex" alignItems="center" justifyContent="flex-end">
      {secondaryButton && <LayoutBox margin={{ right: 1 }}>{renderButton(secondaryButton)}</LayoutBox>}
      {renderButton(primaryButton, 'chat-private-callout__primary-button')}
    </LayoutBox>
  );
}
