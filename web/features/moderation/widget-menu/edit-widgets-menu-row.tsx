/*
 * Lays out one widget's row in the menu: leading content and icon at the start, texts in the
 * middle, a toggle at the end. The row is controlled, so the toggle moves only when the parent
 * changes `checked`.
 */
import type { ChangeEventHandler, ComponentType, ReactNode } from 'react';
import { Toggle } from '#web/core-ui/forms';
import { LayoutBox, TextElement, TextRow } from '#web/core-ui/layout';

export interface EditWidgetsMenuRowProps {
  /**
   * Both the visible text and the toggle's accessible name.
   */
  label: string;
  description?: string;
  checked: boolean;
  onChange: ChangeEventHandler<HTMLInputElement>;
  /**
   * Rendered without props, so it has to bring its own size and colour. It is hidden from screen
   * readers.
   */
  icon: ComponentType;
  /**
   * Placed before the icon. `SortableWidgetRow` puts its drag handle and step buttons here.
   */
  leadingContent?: ReactNode;
}

const LIFTED = { zIndex: 9999, cursor: 'grabbing', opacity: 0.9 };

export function EditWidgetsMenuRow({
  label,
  description,
  checked,
  onChange,
  icon: Icon,
  leadingContent,
}: EditWidgetsMenuRowProps) {
  return (
    <TextRow
      isCrowded
      start={
        <>
          {leadingContent}
          <LayoutBox aria-hidden display="flex" flexGrow={0} flexShrink={0}>
            <Icon />
          </LayoutBox>
        </>
      }
      end={<Toggle checked={checked} onChange={onChange} aria-label={label} />}
      padding={{ y: 0.5, right: 1.5 }}
      margin={{ bottom: 0.5 }}
      background="alt"
      borderRadius="medium"
      style={LIFTED}
    >
      <TextElement>{label}</TextElement>
      {description && (
        <TextElement fontSize="font-size-7" color="alt-2">
          {description}
        </TextElement>
      )}
    </TextRow>
  );
}
