import {
  type Active,
  type Announcements,
  closestCenter,
  DndContext,
  type DragEndEvent,
  KeyboardSensor,
  type Over,
  PointerSensor,
  useSensor,
  useSensors,
} from '@dnd-kit/core';
import {
  arrayMove,
  SortableContext,
  sortableKeyboardCoordinates,
  verticalListSortingStrategy,
} from '@dnd-kit/sortable';
import type { ReactNode } from 'react';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';

const OWNER = { _: 'SortableWidgetColumn' };

const KEYBOARD_OPTIONS = { coordinateGetter: sortableKeyboardCoordinates };

interface SortableWidgetColumnProps<ID extends string> {
  /** The ids of the rows, as they are rendered. */
  order: ID[];
  onReorder(order: ID[]): void;
  children: ReactNode;
}

/** Holds `SortableWidgetRow`s, which a pointer or the keyboard drags into order. */
export function SortableWidgetColumn<ID extends string>({
  order,
  onReorder,
  children,
}: SortableWidgetColumnProps<ID>) {
  const sensors = useSensors(useSensor(PointerSensor), useSensor(KeyboardSensor, KEYBOARD_OPTIONS));
  const indexOf = (row: Active | Over) => order.indexOf(row.id as ID);

  function handleDragEnd({ active, over }: DragEndEvent): void {
    if (over && over.id !== active.id) onReorder(arrayMove(order, indexOf(active), indexOf(over)));
  }

  const placeOf = (active: Active, over?: Over | null) => ({
    label: String(active.data.current?.label),
    position: indexOf(over ?? active) + 1,
    count: order.length,
  });
  const announcements: Announcements = {
    onDragStart: ({ active }) => formatMessage('Picked up {label}.', placeOf(active), OWNER),
    onDragOver: ({ active, over }) =>
      formatMessage('{label} is at position {position} of {count}.', placeOf(active, over), OWNER),
    onDragEnd: ({ active, over }) =>
      formatMessage('Dropped {label} at position {position}.', placeOf(active, over), OWNER),
    onDragCancel: ({ active }) => formatMessage('{label} was not moved.', placeOf(active), OWNER),
  };
  const draggable = formatMessage(
    'Press space to pick a widget up, the arrow keys to move it, and space again to drop it.',
    OWNER,
  );

  return (
    <DndContext
      sensors={sensors}
      collisionDetection={closestCenter}
      onDragEnd={handleDragEnd}
      accessibility={{ announcements, screenReaderInstructions: { draggable } }}
    >
      <SortableContext items={order} strategy={verticalListSortingStrategy}>
        <LayoutBox display="flex" flexDirection="column">
          {children}
        </LayoutBox>
      </SortableContext>
    </DndContext>
  );
}
