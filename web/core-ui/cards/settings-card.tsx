/*
 * Draws an option box and wraps it in a clickable area only when there is something to press. The
 * content is built once and used in both cases. Title, Body, Column and ColumnHeader are attached
 * to the function as properties, so one import brings the parts that a caller composes inside the
 * card.
 */
import { formatMessage } from '#web/platform';
import { DecorativeIcon, type IconSource, InlineEndArrowIcon, PrivateSettingIcon } from '../icons';
import {
  ClickableArea,
  type ClickableAreaProps,
  LayoutBox,
  type LayoutBoxProps,
  TextElement,
  type TextElementProps,
} from '../layout';

export interface SettingsCardProps extends ClickableAreaProps {
  /** Shows the chevron that a link has anyway. */
  showCarat?: boolean;
}

/** An option of a settings page: a link with `linkTo`, a button with `onClick`, else a plain box. */
export function SettingsCard({ showCarat, children, ...rest }: SettingsCardProps) {
  // A link has the chevron by itself; a card with only `onClick` needs `showCarat` for it.
  const hasChevron = showCarat || Boolean(rest.linkTo);
  // The chevron is positioned absolutely and takes no room in the flow, so the right padding grows
  // from 1 to 3 to keep the children clear of it.
  const content = (
    <LayoutBox
      position="relative"
      background="base"
      borderRadius="medium"
      containerType="inline-size"
      padding={{ y: 1, left: 1, right: hasChevron ? 3 : 1 }}
    >
      {children}
      {hasChevron && (
        <LayoutBox
          position="absolute"
          attachTop
          attachBottom
          attachRight
          display="flex"
          alignItems="center"
          padding={0.25}
          color="alt-2"
        >
          <DecorativeIcon icon={InlineEndArrowIcon} size={20} />
        </LayoutBox>
      )}
    </LayoutBox>
  );
  // A plain box stays out of the tab order and is not announced as a control.
  if (!rest.linkTo && !rest.onClick) return content;
  // Repeats the radius of the content box, so that the clickable area has the same corners.
  return (
    <ClickableArea borderRadius="medium" {...rest}>
      {content}
    </ClickableArea>
  );
}

interface TitleProps extends LayoutBoxProps {
  icon?: IconSource;
  /** Marks a setting that only the viewer sees. */
  isPrivate?: boolean;
}

// The leading icon is decorative. The private icon carries meaning, so it has an image role and a
// translated title for screen readers.
SettingsCard.Title = function SettingsCardTitle({ icon, isPrivate, children, ...rest }: TitleProps) {
  return (
    <LayoutBox display="inline-block" {...rest}>
      {icon && (
        <LayoutBox display="inline-flex" verticalAlign="middle" margin={{ right: 0.5 }}>
          <DecorativeIcon icon={icon} size={20} />
        </LayoutBox>
      )}
      <TextElement as="span" fontSize="font-size-4" fontWeight="semibold">
        {children}
      </TextElement>
      {isPrivate && (
        <LayoutBox display="inline-flex" verticalAlign="text-bottom" margin={{ left: 0.5 }} color="alt-2">
          <PrivateSettingIcon size={18} role="img" title={formatMessage('Private', { _: 'SettingsCard' })} />
        </LayoutBox>
      )}
    </LayoutBox>
  );
};

// The defaults stand before the spread, so a caller can replace the size or the colour.
SettingsCard.Body = function SettingsCardBody(props: LayoutBoxProps) {
  return <LayoutBox fontSize="font-size-4" color="alt-2" {...props} />;
};

// The gap spaces the children, which then need no margins of their own.
SettingsCard.Column = function SettingsCardColumn(props: LayoutBoxProps) {
  return <LayoutBox display="flex" flexDirection="column" gap={1} {...props} />;
};

SettingsCard.ColumnHeader = function SettingsCardColumnHeader(props: TextElementProps) {
  return <TextElement fontWeight="semibold" {...props} />;
};
