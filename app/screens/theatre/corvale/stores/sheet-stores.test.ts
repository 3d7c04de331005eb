import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useCorvaleMetadataSheetStore as store, useCorvaleMetadataSheetLifetime } from './sheet-stores';

it('useCorvaleMetadataSheetLifetime: an older theatre that unmounts doesn’t close the newest one’s sheet', () => {
  const older = renderHook(useCorvaleMetadataSheetLifetime);
  store.getState().open();
  const newer = renderHook(useCorvaleMetadataSheetLifetime);
  expect(store.getState().isOpen).toBe(false);
  store.getState().open();
  older.unmount();
  expect(store.getState().isOpen).toBe(true);
  newer.unmount();
  expect(store.getState()).toMatchObject({ isOpen: false, owner: null });
});
