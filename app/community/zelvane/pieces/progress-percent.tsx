import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { formatPercent, Title } from '#app/components';
import { clock, useReduceMotion } from '#app/platform';
import { QUAD_EASE_OUT } from '../motion';

const COUNT_MS = 2000;

/** Counts to each new percentage. A new level shows its percentage at once, rather than counting down to it. */
export function ZelvaneProgressPercent({ percent, level }: { percent: number; level?: number }) {
  const target = Math.min(100, Math.max(0, percent || 0));
  const reduceMotion = useReduceMotion();
  const [shown, setShown] = useState(Math.round(target));
  const last = useRef({ rounded: shown, level });
  useEffect(() => {
    const { rounded: from, level: lastLevel } = last.current;
    const rounded = Math.round(target);
    last.current = { rounded, level };
    const isNewLevel = level !== undefined && lastLevel !== undefined && level !== lastLevel;
    if (reduceMotion || isNewLevel || Math.abs(rounded - from) <= 1) return setShown(rounded);
    const startedAt = clock().monotonic();
    const step = () => {
      const elapsed = Math.min(1, (clock().monotonic() - startedAt) / COUNT_MS);
      setShown(Math.round(from + (target - from) * QUAD_EASE_OUT(elapsed)));
      if (elapsed < 1) frame = clock().requestFrame(step);
    };
    let frame = clock().requestFrame(step);
    return () => clock().cancelFrame(frame);
  }, [target, level, reduceMotion]);
  return (
    <Title size="title" testID="highlight-zelvane-progress">
      {formatPercent(useIntl(), shown)}
    </Title>
  );
}
