import { type ComponentType, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import * as v from 'valibot';
import { clock } from '#app/platform';
import { usePreference } from '#web/platform';

const RECORDS = v.fallback(v.array(v.object({ id: v.string(), seen: v.boolean() })), []);

export interface FirstRunOptions {
  id: string;
  /** When the feature stops being new, in epoch milliseconds. The prompt then retires, and its record is removed. */
  endsAt?: number;
}

interface GateProps {
  children?: ReactNode;
}

export interface FirstRunPrompt {
  /** Renders its children until the prompt has been seen. */
  FTUE: ComponentType<GateProps>;
  markAsSeen(): void;
  seen: boolean;
}

const Shown = ({ children }: GateProps) => children;
const Hidden = () => null;

/** A prompt that shows until the viewer has seen it once. Whether it applies is decided on mount only. */
export function useFirstRunPrompt({ id, endsAt = Infinity }: FirstRunOptions): FirstRunPrompt {
  const [records, updateRecords] = usePreference('firstRunPrompts', RECORDS);
  const [isPending, setIsPending] = useState(false);
  const others = (all: typeof records) => all.filter((record) => record.id !== id);

  const decide = useEffectEvent(() => {
    if (clock().now() < endsAt) setIsPending(true);
    else updateRecords(others);
  });
  useEffect(() => decide(), []);

  function markAsSeen(): void {
    // Also in state, for a browser whose storage is blocked.
    setIsPending(false);
    updateRecords((all) => [...others(all), { id, seen: true }]);
  }

  const seen = !isPending || records.some((record) => record.id === id && record.seen);
  return { FTUE: seen ? Hidden : Shown, markAsSeen, seen };
}
