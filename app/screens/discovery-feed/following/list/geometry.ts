import { createListeners } from '#app/platform';

export const CONTENT_TOP_INSET = 10;
/** The assumed height of a cell that has never been rendered. */
const ESTIMATED_CELL_HEIGHT = 100;

/**
 * Where the list's cells and its viewport are, in content coordinates. Positions are summed from the cells' heights,
 * because a browser sends no layout event for a view that only moves.
 */
export function createListGeometry() {
  const heights = new Map<string, number>();
  const cellListeners = createListeners<[]>();
  const viewportListeners = createListeners<[]>();
  const viewport = { offset: 0, height: 0 };
  let order: readonly string[] = [];
  let tops = new Map<string, number>();

  const heightOf = (id: string) => heights.get(id) ?? ESTIMATED_CELL_HEIGHT;

  function layOut(): void {
    tops = new Map();
    let top = CONTENT_TOP_INSET;
    for (const id of order) {
      tops.set(id, top);
      top += heightOf(id);
    }
    cellListeners.notify();
  }

  return {
    viewport: viewport as Readonly<typeof viewport>,
    heightOf,
    topOf: (id: string): number | null => tops.get(id) ?? null,
    onCellsChange: cellListeners.add,
    onViewportChange: viewportListeners.add,
    setOrder(ids: readonly string[]): void {
      order = ids;
      layOut();
    },
    setHeight(id: string, height: number): void {
      if (heights.get(id) === height) return;
      heights.set(id, height);
      layOut();
    },
    setViewport(change: Partial<typeof viewport>): void {
      Object.assign(viewport, change);
      viewportListeners.notify();
    },
  };
}

export type ListGeometry = ReturnType<typeof createListGeometry>;
