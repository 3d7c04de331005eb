import './alerts.css';
import { type Alerts, cancelButtonOf, type SystemAlert, type SystemAlertButton } from '#app/platform';

const OK: SystemAlertButton = { text: 'OK' };

const element = <Tag extends keyof HTMLElementTagNameMap>(tag: Tag, textContent = '') =>
  Object.assign(document.createElement(tag), { textContent });

function show(alert: SystemAlert): void {
  const { title, message, buttons, dismissible = true } = alert;
  const dialog = element('dialog');
  dialog.className = 'system-alert';
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);

  const answer = (button: SystemAlertButton | undefined) => {
    dialog.close();
    dialog.remove();
    button?.onPress?.();
  };
  const footer = element('footer');
  for (const button of buttons?.length ? buttons : [OK]) {
    const control = element('button', button.text);
    control.className = button.style ?? '';
    control.addEventListener('click', () => answer(button));
    footer.append(control);
  }
  dialog.append(element('h2', title), ...(message ? [element('p', message)] : []), footer);

  // Escape plays the back button. Neither half of the key press may reach the screen or sheet underneath.
  for (const type of ['keydown', 'keyup'] as const) {
    dialog.addEventListener(type, (event) => {
      if (event.key !== 'Escape') return;
      event.preventDefault();
      event.stopPropagation();
      if (type === 'keyup' && dismissible) answer(cancelButtonOf(alert));
    });
  }
  // A mobile browser's back gesture closes the dialog without a key event.
  dialog.addEventListener('close', () => {
    if (!dialog.isConnected) return;
    if (dismissible) answer(cancelButtonOf(alert));
    else dialog.showModal();
  });

  document.body.append(dialog);
  dialog.showModal();
}

/** Shows system alerts as modal dialogs outside the React tree, so they outlive whatever opened them. */
export const browserAlerts: Alerts = { show };
