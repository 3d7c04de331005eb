import './desk.css';
import { setDevice } from '../device';
import { element } from '../element';
import { createPeople } from './people';
import { createPhone } from './phone';
import { deviceSwitches } from './switches';
import { thingsToTry } from './things-to-try';

/** Shows the app in a phone, beside a panel for the device, the viewer and things to try. */
export async function startDesk(container: HTMLElement): Promise<void> {
  const phone = createPhone();
  const people = createPeople(phone);
  const panel = element(
    'aside',
    { className: 'desk-panel' },
    element('h1', {}, 'Vexora'),
    element(
      'p',
      {},
      'Escape is the back button. ',
      element('a', { href: '/service', target: '_blank' }, 'The service'),
      ' has every control, and shows what the app sent.',
    ),
    element('h2', {}, 'Signed in'),
    people.view,
    element('h2', {}, 'Device'),
    deviceSwitches(),
    element('h2', {}, 'Things to try'),
  );
  // After a mouse click in the panel, keys go to the app again. A click by keyboard has no count.
  panel.addEventListener('click', ({ detail }) => detail > 0 && phone.focus());
  container.classList.add('desk');
  container.append(phone.view, panel);
  phone.open(location.pathname + location.search);
  // The console runs in this window, and what the app has for it is in the phone's.
  Object.defineProperties(window, {
    vexoraHost: { get: () => ({ ...phone.getWindow()?.vexoraHost, setDevice, signIn: people.signIn }) },
    __pemmaro: { get: () => Reflect.get(phone.getWindow() ?? {}, '__pemmaro') },
  });
  panel.append(...(await thingsToTry(phone, people)));
}
