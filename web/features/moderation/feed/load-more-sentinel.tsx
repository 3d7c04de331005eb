import { useEffect, useRef, useState } from 'react';
import { noop } from '#app/platform';
import { LayoutBox } from '#web/core-ui/layout';
import { LoadingSpinner } from '#web/core-ui/motion';

interface LoadMoreSentinelProps {
  /** Give it a new identity for each page: the box is then checked again, in case it is still in view. */
  loadMore(): Promise<unknown>;
  enabled: boolean;
}

/** Ends a list, and loads its next page when it scrolls into view. After a failure the next scroll tries again. */
export function LoadMoreSentinel({ loadMore, enabled }: LoadMoreSentinelProps) {
  const box = useRef<HTMLElement>(null);
  const isLoading = useRef(false);
  const [hasSpinner, setHasSpinner] = useState(false);

  useEffect(() => {
    if (!enabled || !box.current) return;

    async function load(): Promise<void> {
      isLoading.current = true;
      setHasSpinner(true);
      await loadMore().catch(noop);
      isLoading.current = false;
      setHasSpinner(false);
    }

    const observer = new IntersectionObserver((entries) => {
      if (entries.at(-1)?.isIntersecting && !isLoading.current) void load();
    });
    observer.observe(box.current);
    return () => observer.disconnect();
  }, [loadMore, enabled]);

  return (
    <LayoutBox
      ref={box}
      display="flex"
      justifyContent="center"
      flexShrink={0}
      minHeight={enabled ? '2.4rem' : 0}
    >
      {enabled && hasSpinner && <LoadingSpinner />}
    </LayoutBox>
  );
}
