import { Fragment } from 'react';
import { useStore } from 'zustand';
import styles from './snackbar-host.module.css';
import { queuedSnackbars } from './snackbar-queue';

/** Later snackbars wait unmounted, so their time starts when they appear. */
const MAX_SHOWN = 3;

/** Shows the snackbar queue. It stays mounted while empty: screen readers announce only changes to a live region. */
export function SnackbarHost() {
  const queue = useStore(queuedSnackbars);
  return (
    <div className={styles.host} aria-live="polite">
      {queue.slice(0, MAX_SHOWN).map(({ key, element }) => (
        <Fragment key={key}>{element}</Fragment>
      ))}
    </div>
  );
}
