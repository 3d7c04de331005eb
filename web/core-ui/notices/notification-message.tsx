/*
 * Renders a notification's text: a title, a description and a link, each optional. The link goes
 * through `NotificationLink`, which colours it to match the notification type.
 */
import type { ReactNode } from 'react';
import { CoreLink, type CoreLinkProps } from '../buttons';
import { type Color, LayoutBox, TextElement } from '../layout';
import { colorToken, type NotificationType, type StyleWithVariables } from '../theme';
import styles from './notices.module.css';
import { NOTIFICATION_LOOKS } from './notification-looks';

export interface NotificationLinkProps extends Omit<CoreLinkProps, 'type'> {
  type?: NotificationType;
}

/** A link in the colour of a notification type. */
export function NotificationLink({ type, ...rest }: NotificationLinkProps) {
  // Without a type the link keeps the ordinary link colour.
  const color = type ? NOTIFICATION_LOOKS[type].linkColor : 'color-text-link';
  // The colour is handed to the stylesheet as a variable on the wrapping span, and the link inside
  // inherits it through its `inherit` variant.
  const style: StyleWithVariables = { '--notification-link-color': colorToken(color) };
  return (
    <span className={styles.link} style={style}>
      <CoreLink {...rest} variant="inherit" underline hoverColorInherit />
    </span>
  );
}

export interface NotificationMessageProps {
  title?: ReactNode;
  description?: ReactNode;
  descriptionColor?: Color;
  /**
   * The link's `type` is omitted because the message passes its own.
   */
  link?: Omit<CoreLinkProps, 'type'>;
  type?: NotificationType;
}

export function NotificationMessage({
  title,
  description,
  descriptionColor = 'alt-2',
  link,
  type,
}: NotificationMessageProps) {
  // With a description, the title is a block and the description starts on a new line. Without
  // one, the title stays inline so that the link follows on the same line, in the same semibold
  // weight.
  return (
    <LayoutBox minWidth={0} fontSize="font-size-5">
      {title && (
        <TextElement
          as="span"
          display={description ? 'block' : 'inline'}
          margin={{ right: 0.5 }}
          fontSize="font-size-4"
          fontWeight="semibold"
        >
          {title}
        </TextElement>
      )}
      {description && (
        <TextElement as="span" color={descriptionColor}>
          {description}{' '}
        </TextElement>
      )}
      {link && (
        <TextElement as="span" fontWeight={title && !description ? 'semibold' : undefined}>
          <NotificationLink {...link} type={type} />
        </TextElement>
      )}
    </LayoutBox>
  );
}
