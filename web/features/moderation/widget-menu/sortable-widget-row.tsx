/*
 * Connects a menu row to the sorting of its column. `useSortable` registers the row under its
 * `id`, along with the label that the column's announcements read. The drag listeners sit on the
 * handle alone, so that the toggle and the step buttons keep their own clicks and keys. The step
 * buttons don't drag at all: they call the moves that the column offers through `RowStepsContext`.
 */
import { useSortable } from '@dnd-kit/sortable';
import { CSS } from '@dnd-kit/utilities';
import { use } from 'react';
import { CoreIconButton } from '#web/core-ui/buttons';
import { SourceIconArrowDown, SourceIconArrowUp, SourceIconDragHandle } from '#web/core-ui/icons';
import { LayoutBox, type LayoutBoxProps } from '#web/core-ui/layout';
import { formatMessage, useGroupFocusFallback, useMediaQuery } from '#web/platform';
import { EditWidgetsMenuRow, type EditWidgetsMenuRowProps } from './edit-widgets-menu-row';
import { RowStepsContext } from './sortable-widget-column';

/** Without `touchAction` a finger would scroll the page instead of dragging. */
const HANDLE = { cursor: 'grab', touchAction: 'none' };

/**
 * The caller's props come last and can replace the defaults. A `style` replaces `HANDLE` as a
 * whole, so it would have to repeat `touchAction`.
 */
export function WidgetDragHandle(props: LayoutBoxProps) {
  return (
    <LayoutBox
      tabIndex={0}
      display="flex"
      alignItems="center"
      justifyContent="center"
      flexGrow={0}
      flexShrink={0}
      width={44}
      height={44}
      style={HANDLE}
      {...props}
    >
      <SourceIconDragHandle aria-hidden />
    </LayoutBox>
  );
}

const OWNER = { _: 'SortableWidgetRow' };

function StepButtons({ id, label }: { id: string; label: string }) {
  // A step is absent at the column's edge. Moving the second row up therefore disables the very
  // button that was pressed.
  const { up, down } = use(RowStepsContext)(id);
  return (
    <LayoutBox {...useGroupFocusFallback()} display="flex" flexShrink={0}>
      <CoreIconButton
        size="small"
        icon={SourceIconArrowUp}
        aria-label={formatMessage('{label}: move up', { label }, OWNER)}
        disabled={!up}
        onClick={up}
      />
      <CoreIconButton
        size="small"
        icon={SourceIconArrowDown}
        aria-label={formatMessage('{label}: move down', { label }, OWNER)}
        disabled={!down}
        onClick={down}
      />
    </LayoutBox>
  );
}

/** A row of a `SortableWidgetColumn`. `id` is its entry in the column's `order`. */
export function SortableWidgetRow({
  id,
  ...row
}: Omit<EditWidgetsMenuRowProps, 'leadingContent'> & { id: string }) {
  // Read without taking it out of `row`, because `EditWidgetsMenuRow` needs it as well.
  const { label } = row;
  // Drops only the animated transition. The row still follows the pointer.
  const reducesMotion = useMediaQuery('(prefers-reduced-motion: reduce)');
  const sortable = useSortable({ id, data: { label } });
  // Null while nothing is being dragged. Otherwise x is set to 0, which keeps the row within its
  // column, and `CSS.Translate` leaves out the scaling that would distort rows of unequal height.
  const { transform } = sortable;
  return (
    <div
      ref={sortable.setNodeRef}
      style={{
        transform: CSS.Translate.toString(transform && { ...transform, x: 0 }),
        transition: reducesMotion ? undefined : sortable.transition,
        zIndex: sortable.isDragging ? 1 : 0,
      }}
    >
      <EditWidgetsMenuRow
        {...row}
        leadingContent={
          <>
            <WidgetDragHandle
              ref={sortable.setActivatorNodeRef}
              {...sortable.attributes}
              {...sortable.listeners}
              aria-label={formatMessage('Move {label}', { label }, OWNER)}
            />
            <StepButtons id={id} label={label} />
          </>
        }
      />
    </div>
  );
}
