/*
 * Lets a vertical list of rows be reordered by pointer, by keyboard or by step buttons. The column
 * keeps no order of its own: each way computes a new array with `arrayMove` and hands it to
 * `onReorder`, and the parent must pass that back as `order` for the move to last. Drags end in
 * `handleDragEnd`, while the buttons get their moves through `RowStepsContext`. Drags are spoken
 * through dnd-kit's announcements, button moves through a hidden status element.
 */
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
import { type CSSProperties, createContext, type ReactNode, useState } from 'react';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';

const OWNER = { _: 'SortableWidgetColumn' };

/**
 * Makes an arrow key jump to the next row instead of moving by a fixed number of pixels. Defined
 * outside the component so that the sensor gets the same object on each render.
 */
const KEYBOARD_OPTIONS = { coordinateGetter: sortableKeyboardCoordinates };

/** Moves a row by one place, for fingers that can't drag. A step that isn't possible is absent. */
interface RowSteps {
  up?: () => void;
  down?: () => void;
}

/**
 * Takes a row's id and returns its possible steps. Outside a column there are none, which disables
 * both buttons.
 */
export const RowStepsContext = createContext<(id: string) => RowSteps>(() => ({}));

/**
 * Clipped instead of `display: none`, which would silence the text for screen readers too.
 */
const SPOKEN_ONLY: CSSProperties = {
  position: 'absolute',
  width: 1,
  height: 1,
  overflow: 'hidden',
  clipPath: 'inset(50%)',
};

interface SortableWidgetColumnProps<ID extends string> {
  /** The ids of the rows, as they are rendered. */
  order: ID[];
  /**
   * Names a row moved by a button. Dragged rows bring their label in their own drag data.
   */
  labelOf(id: ID): string;
  onReorder(order: ID[]): void;
  children: ReactNode;
}

/** Holds `SortableWidgetRow`s, which are put in order by dragging, by keyboard or by buttons. */
export function SortableWidgetColumn<ID extends string>({
  order,
  labelOf,
  onReorder,
  children,
}: SortableWidgetColumnProps<ID>) {
  const sensors = useSensors(useSensor(PointerSensor), useSensor(KeyboardSensor, KEYBOARD_OPTIONS));
  const indexOf = (row: Active | Over) => order.indexOf(row.id as ID);

  /** The row that a button has moved last. Dragging has announcements of its own. */
  const [movedID, setMovedID] = useState<ID | null>(null);

  function handleDragEnd({ active, over }: DragEndEvent): void {
    // The status text is computed from the current `order`, so without this a drag that shifts the
    // row last moved by button would have it announced again.
    setMovedID(null);
    // A drop outside any row, or on the row itself, reports nothing. Dragging the first of [a, b,
    // c] onto the last reports [b, c, a].
    if (over && over.id !== active.id) onReorder(arrayMove(order, indexOf(active), indexOf(over)));
  }

  function stepsOf(id: string): RowSteps {
    const from = order.indexOf(id as ID);
    // `in` tests whether the index exists. In a column of three, the first row's step up leads to
    // -1 and the last row's step down to 3, so both are undefined.
    const stepTo = (to: number) =>
      to in order
        ? () => {
            onReorder(arrayMove(order, from, to));
            setMovedID(id as ID);
          }
        : undefined;
    return { up: stepTo(from - 1), down: stepTo(from + 1) };
  }

  // `order` doesn't change during a drag, so the place announced is that of the row under the
  // dragged one, where it would land. Without such a row it is the dragged row's own place.
  // Positions are spoken from 1.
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
          <RowStepsContext value={stepsOf}>{children}</RowStepsContext>
        </LayoutBox>
        <span role="status" style={SPOKEN_ONLY}>
          {movedID &&
            formatMessage(
              '{label} is at position {position} of {count}.',
              { label: labelOf(movedID), position: order.indexOf(movedID) + 1, count: order.length },
              OWNER,
            )}
        </span>
      </SortableContext>
    </DndContext>
  );
}
