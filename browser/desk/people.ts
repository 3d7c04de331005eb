import { PEOPLE, storeLogin, TOKEN_KEY } from '../device';
import { button, element } from '../element';
import type { Phone } from './phone';

/** Whom the stored token belongs to. The service is asked, since a login in the app may store anybody's. */
async function fetchLogin(): Promise<string | null> {
  const token = localStorage.getItem(TOKEN_KEY);
  if (!token) return null;
  const response = await fetch('/service/viewer', { headers: { Authorization: `OAuth ${token}` } });
  return (await response.json()).login;
}

/** One button for each person, with the signed-in one pressed. */
export function createPeople(phone: Phone) {
  const view = element('div', { className: 'desk-choices' });

  function render(current: string | null): void {
    const people = [{ login: null, role: '' }, ...PEOPLE];
    if (!people.some(({ login }) => login === current)) people.push({ login: current, role: '' });
    view.replaceChildren(
      ...people.map(({ login, role }) => {
        const control = button(() => signIn(login), login ?? 'Nobody', ' ', element('small', {}, role));
        control.ariaPressed = String(login === current);
        return control;
      }),
    );
  }

  function choose(login: string | null): void {
    storeLogin(login);
    render(login);
  }

  function signIn(login: string | null): void {
    choose(login);
    phone.reload();
  }

  const refresh = () => void fetchLogin().then(render);
  addEventListener('storage', ({ key }) => key === TOKEN_KEY && refresh());
  refresh();
  return { view, choose, signIn };
}

export type People = ReturnType<typeof createPeople>;
