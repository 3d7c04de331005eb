import { useCallback, useEffect, useRef } from 'react';
import { type SnackbarSpec, useSnackbar } from './snackbar-context';

/** Returns a function that shows a snackbar in place of its previous one. Unmounting removes the last. */
export function useSingleSnackbar(): (spec: SnackbarSpec) => void {
  const { addSnackbar, removeSnackbar } = useSnackbar();
  const shownId = useRef<string>(null);
  const remove = useCallback(() => {
    if (shownId.current !== null) removeSnackbar(shownId.current);
    shownId.current = null;
  }, [removeSnackbar]);
  useEffect(() => remove, [remove]);
  return useCallback(
    (spec) => {
      remove();
      shownId.current = addSnackbar(spec);
    },
    [remove, addSnackbar],
  );
}
