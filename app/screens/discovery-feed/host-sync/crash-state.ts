/*
 * Copies the active row's index into the crash state, at mount and on each store change.
 */
import { useEffect } from 'react';
import { setCrashUiState } from '#app/telemetry';
import { useActiveCardStoreApi } from '../focus';

/** Names the active row in crash reports. */
export function FeedCrashStateBridge() {
  const activeCard = useActiveCardStoreApi();
  useEffect(() => {
    const record = () => setCrashUiState({ feedIndex: activeCard.getState().activeIndex });
    // Subscribing reports only later changes, so the current index is recorded first.
    record();
    return activeCard.subscribe(record);
  }, [activeCard]);
  return null;
}
