import { useTheme } from '#app/components';

export const ZELVANE_BANNER_HEIGHT_PX = 67;

export const useZelvaneBandInsetYPx = (): number => useTheme().spacing.s0100;

export function useZelvaneBandInsetXPx(compact = false): number {
  const { spacing } = useTheme();
  return compact ? spacing.s0100 : spacing.s0200;
}

export const useZelvaneBandContentHeightPx = (): number =>
  ZELVANE_BANNER_HEIGHT_PX - 2 * useZelvaneBandInsetYPx();
