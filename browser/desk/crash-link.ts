import { element } from '../element';

const POLL_MS = 2000;

async function countReports(): Promise<number> {
  const body = JSON.stringify({ kind: 'crash' });
  const response = await fetch('/control/records', { method: 'POST', body });
  return (await response.json()).length;
}

/** A link to the crash reports that the service has. Hidden while there are none. */
export function createCrashLink(): HTMLElement {
  const view = element('a', {
    className: 'desk-crashes',
    href: '/service#crashes',
    target: '_blank',
    hidden: true,
  });
  async function update(): Promise<void> {
    const count = await countReports();
    view.hidden = count === 0;
    view.textContent = count === 1 ? '1 crash report' : `${count} crash reports`;
  }
  // Fails while the service restarts.
  setInterval(() => update().catch(() => {}), POLL_MS);
  return view;
}
