import { PEOPLE, signIn } from '../../device';
import { button, element } from '../../element';

/** The host's own login screen. Like a phone's, it stores a token in the key store and restarts the app. */
export function mountLoginPrompt(layer: HTMLElement, onCancel?: () => void): void {
  const people = PEOPLE.map(({ login, role }) =>
    button(() => signIn(login), element('b', {}, login), `, ${role}`),
  );
  layer.append(
    element(
      'div',
      { className: 'shell-login', role: 'dialog', ariaLabel: 'Log in' },
      element('h1', {}, 'Log in to Vexora'),
      element('p', {}, 'Nobody needs a password here. Who do you want to be?'),
      ...people,
      element('a', { href: '/login' }, 'Somebody else'),
      ...(onCancel ? [button(onCancel, 'Not now')] : []),
    ),
  );
  people[0]?.focus();
}
