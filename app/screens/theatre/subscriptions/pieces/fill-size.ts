import { useLayoutSize } from '#app/components';

const UNMEASURED = { width: 0, height: 0 };

/** Like `useLayoutSize`, but the size is zero until the view is measured. */
export function useFillSize() {
  const { size, onLayout } = useLayoutSize();
  return { size: size ?? UNMEASURED, onLayout };
}
