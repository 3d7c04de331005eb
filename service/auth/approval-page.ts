import { escapeHtml } from '../http';
import type { World, WorldUser } from '../world';

/** Describes a person by what sets them apart: "moderates orla, pax". */
function describe(world: World, user: WorldUser): string {
  const where = (verb: string, holds: (channel: WorldUser) => boolean) => {
    const logins = world
      .channels()
      .filter(holds)
      .map(({ login }) => login);
    return logins.length > 0 ? [`${verb} ${logins.join(', ')}`] : [];
  };
  return [
    ...((user.roles as { isStaff?: boolean } | undefined)?.isStaff ? ['staff'] : []),
    ...(user.broadcastSettings ? [user.stream ? 'live now' : 'offline'] : []),
    ...where('moderates', ({ id }) => world.roomOf(id).moderators.has(user.id)),
    ...where('banned in', ({ id }) => world.roomOf(id).bans.get(user.id)?.expiresAt === null),
  ].join('; ');
}

/** The form under /activate. */
export function approvalPage(world: World, code: string): string {
  const option = (user: WorldUser) => {
    const label = [user.login, describe(world, user)].filter(Boolean).join(': ');
    return `<option value="${escapeHtml(user.login)}">${escapeHtml(label)}</option>`;
  };
  const isModerator = (user: WorldUser) =>
    world.channels().some(({ id }) => world.roomOf(id).moderators.has(user.id));
  const people = [...world.users.values()];
  const groups = {
    'The usual viewer': people.filter(({ login }) => login === 'me'),
    // Of the silent people, only those who signed up have an address.
    'Signed up here': people.filter(({ isLurker, email }) => isLurker && email),
    Moderators: world.chatters().filter(isModerator),
    Broadcasters: world.channels(),
    'Other viewers': world.chatters().filter((user) => !isModerator(user)),
  };
  const options = Object.entries(groups)
    .filter(([, members]) => members.length > 0)
    .map(([label, members]) => `<optgroup label="${label}">${members.map(option).join('')}</optgroup>`)
    .join('');
  return `<h1>Sign in on your phone</h1>
<p>Nobody needs a password here. <b>me</b> is the usual viewer, with follows, a subscription and some Zibs.
<b>ada</b> moderates Orla's chat, and <b>orla</b> owns the fullest channel.</p>
<form method="post" action="/activate">
<p><label>The code that the app shows<br><input name="user_code" required autofocus autocomplete="off" value="${escapeHtml(code)}"></label></p>
<p><label>Sign in as<br><select name="login" style="max-width:100%">${options}</select></label></p><button>Approve</button></form>`;
}
