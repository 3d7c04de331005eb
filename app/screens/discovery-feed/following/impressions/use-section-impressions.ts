import { useMemo } from 'react';
import { noop } from '#app/platform';
import { FOLLOWING_CARD_IMPRESSION_THRESHOLD } from '#app/screens/shared/media-cards';
import { type FollowingImpressionApi, type RowLayoutEvent, useFollowingImpressionApi } from './context';

export interface SectionImpressions {
  /** The `onLayout` of the section's outer view. */
  sectionOnLayout?(event: RowLayoutEvent): void;
  /** The `onLayout` of the view that holds the rows. */
  listOnLayout?(event: RowLayoutEvent): void;
  /** Registers a row by its layout event, whose position is relative to the list. */
  registerRow(id: string, event: RowLayoutEvent, fire: () => void): void;
  unregisterRow(id: string): void;
}

interface Row {
  y: number;
  height: number;
  fire(): void;
}

function createSectionImpressions(api: FollowingImpressionApi): SectionImpressions {
  const rows = new Map<string, Row>();
  let sectionY: number | null = null;
  let listY: number | null = null;

  function register({ y, height, fire }: Row, id: string): void {
    if (sectionY === null || listY === null) return;
    api.setImpressionHandler(id, fire);
    api.registerRect(id, sectionY + listY + y, height, FOLLOWING_CARD_IMPRESSION_THRESHOLD);
  }

  return {
    sectionOnLayout({ nativeEvent }) {
      sectionY = nativeEvent.layout.y;
      rows.forEach(register);
    },
    listOnLayout({ nativeEvent }) {
      listY = nativeEvent.layout.y;
      rows.forEach(register);
    },
    registerRow(id, { nativeEvent: { layout } }, fire) {
      const row = { y: layout.y, height: layout.height, fire };
      rows.set(id, row);
      register(row, id);
    },
    unregisterRow(id) {
      rows.delete(id);
      api.unregister(id);
      api.setImpressionHandler(id, null);
    },
  };
}

const INERT: SectionImpressions = { registerRow: noop, unregisterRow: noop };

/** Reports the rows of a section that shares one list cell. The result is stable. */
export function useFollowingSectionImpressions(): SectionImpressions {
  const api = useFollowingImpressionApi();
  return useMemo(() => (api ? createSectionImpressions(api) : INERT), [api]);
}
