/*
 * Builds one dialog when the module loads and reuses it for each showing. Its entries do nothing
 * themselves: apart from "Close", each emits a host event for the app to act on.
 */
import './menu.css';
import { HOST_EVENTS, SIMULATED_CALLOUT_TYPES, SIMULATED_ZELVANE_SCENARIOS } from '#app/host';
import { button, element } from '../../element';
import { emitHostEvent } from '../registry';

const dialog = element('dialog', { className: 'developer-menu', ariaLabel: 'Developer menu' });

const entry = (label: string, choose: () => void) =>
  button(() => {
    // Closes first, so that the choice acts while the modal dialog no longer covers the app.
    dialog.close();
    choose();
  }, label);

const section = (title: string, entries: HTMLElement[]) =>
  element('section', { ariaLabel: title }, element('h2', {}, title), ...entries);

dialog.append(
  section('Developer menu', [
    entry('Open developer tools', () => emitHostEvent(HOST_EVENTS.devToolsRequested)),
    button(() => dialog.close(), 'Close'),
  ]),
  section(
    'Callouts in the open theatre',
    SIMULATED_CALLOUT_TYPES.map((calloutType) =>
      entry(calloutType, () => emitHostEvent(HOST_EVENTS.simulateTopChatCallout, { calloutType })),
    ),
  ),
  section(
    'Zelvane in the open theatre',
    SIMULATED_ZELVANE_SCENARIOS.map((event) =>
      entry(event, () => emitHostEvent(HOST_EVENTS.simulateZelvane, { event })),
    ),
  ),
);

// Escape plays the back button. Neither half of the key press may reach the screen underneath.
for (const type of ['keydown', 'keyup'] as const) {
  // Closing waits for the key's release. If the dialog closed on the press, the release would go
  // to the screen underneath.
  dialog.addEventListener(type, (event) => {
    if (event.key !== 'Escape') return;
    event.preventDefault();
    event.stopPropagation();
    if (type === 'keyup') dialog.close();
  });
}
// Every way of closing ends here. The dialog leaves the page but keeps its content for the next
// time.
dialog.addEventListener('close', () => dialog.remove());

export function showDeveloperMenu(): void {
  if (dialog.open) return;
  document.body.append(dialog);
  dialog.showModal();
}
