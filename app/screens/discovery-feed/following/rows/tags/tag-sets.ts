import { useMemo, useState } from 'react';
import { shallow } from 'zustand/shallow';

type Names = readonly string[];

/** A list that keeps its identity while its content stays the same. Null until first set. */
function useNames() {
  const [names, setNames] = useState<Names | null>(null);
  const [replace] = useState(() => (next: Names) => setNames((now) => (shallow(now, next) ? now : next)));
  return [names, replace] as const;
}

/** Which of a stream's tags its tag line showed at first, and which it shows now. */
export function useFollowingRowTagSets(knownNames: Names) {
  const [firstShown, onTagsShown] = useNames();
  const [visible, onVisibleTagsChange] = useNames();
  return useMemo(() => {
    const known = (names: Names | null) => names?.filter((name) => knownNames.includes(name)) ?? [];
    return {
      isMeasured: firstShown !== null,
      analyticsTagNames: known(firstShown),
      tagActionNames: [...new Set(known(visible))],
      onTagsShown,
      onVisibleTagsChange,
    };
  }, [knownNames, firstShown, visible, onTagsShown, onVisibleTagsChange]);
}
