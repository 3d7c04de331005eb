import { useState } from 'react';

/** What `value` was before its latest change; undefined until it first changes. */
export function useLastChangedValue<Value>(value: Value): Value | undefined {
  const [held, setHeld] = useState<{ current: Value; previous?: Value }>({ current: value });
  if (Object.is(held.current, value)) return held.previous;
  setHeld({ current: value, previous: held.current });
  return held.current;
}
