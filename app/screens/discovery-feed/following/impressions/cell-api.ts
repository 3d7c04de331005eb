import type { FollowingImpressionApi } from './context';

/**
 * The impression API for one list cell. A row's layout is relative to its cell, and the row gets no layout event when
 * the cell moves, so registrations are kept here and repeated with each `moveTo`.
 */
export function createCellImpressionApi(tab: FollowingImpressionApi) {
  const registrations = new Map<string, (cellTop: number) => void>();
  let top: number | null = null;

  function register(id: string, apply: (cellTop: number) => void): void {
    registrations.set(id, apply);
    if (top !== null) apply(top);
  }

  const api: FollowingImpressionApi = {
    ...tab,
    registerItem: (id, { nativeEvent: { layout } }, threshold) =>
      api.registerRect(id, layout.y, layout.height, threshold),
    registerRect: (id, y, height, threshold) =>
      register(id, (cellTop) => tab.registerRect(id, cellTop + y, height, threshold)),
    registerProximity: (id, y, lookahead) =>
      register(id, (cellTop) => tab.registerProximity(id, cellTop + y, lookahead)),
    unregister(id, options) {
      registrations.delete(id);
      tab.unregister(id, options);
    },
  };

  return {
    api,
    /** Takes the cell's position in the content; null holds registrations back while it is unknown. */
    moveTo(cellTop: number | null): void {
      if (cellTop === top) return;
      top = cellTop;
      if (cellTop !== null) for (const apply of registrations.values()) apply(cellTop);
    },
  };
}
