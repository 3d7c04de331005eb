import { useOnChange } from '#app/platform';

/** Calls back whenever the flag turns true, but not for its value at mount. */
export function useReExpandRearm(isExpanded: boolean, onRearm: () => void): void {
  useOnChange(isExpanded, () => {
    if (isExpanded) onRearm();
  });
}
