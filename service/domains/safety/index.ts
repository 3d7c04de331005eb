/*
 * Offers controls that give a viewer a safety notice or take it away, and serves the picture and
 * the appeals page that go with them. The controls only check their input and pass it on;
 * notifications.ts stores the notices, pushes them and answers the app's queries.
 */
import { send, sendPage } from '../../http';
import type { Control, Domain } from '../../part';
import { requireUser } from '../../world';
import { addNotice, type NoticeType, removeNotice, resolvers } from './notifications';

/**
 * Served under a path that ends in .png, so the image/svg+xml type sent with it is what tells a
 * browser how to draw it.
 */
const ICE_CREAM = `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 100 100">
<path d="M32 52h36L52.5 95a2.7 2.7 0 0 1-5 0z" fill="#e8a95b"/>
<path d="m36 62 20 22M44 56l16 17M64 62 44 84M56 56 40 73" stroke="#b9772e" stroke-width="1.5"/>
<path d="M29 44a21 21 0 1 1 42 0 7 7 0 0 1-6 12 6 6 0 0 1-10 1v4a3.5 3.5 0 0 1-7 0v-4a8 8 0 0 1-13-1 7 7 0 0 1-6-12" fill="#b79cff"/>
<path d="M38 40q4 4 8 0M54 40q4 4 8 0M47 47q3 2.5 6 0" fill="none" stroke="#2a1a55" stroke-width="2" stroke-linecap="round"/>
<circle cx="50" cy="18" r="6" fill="#f2547d"/><path d="M51 13q1-6 7-8" fill="none" stroke="#58b368" stroke-width="2" stroke-linecap="round"/>
</svg>`;

/**
 * Makes the run function of a control for one type of notice, so both controls take the same
 * input. Running one twice leaves a single notice with the latest texts, since addNotice replaces
 * the earlier one.
 */
const noticeControl =
  (type: NoticeType): Control['run'] =>
  ({ login = 'me', on = true, title = '', subtitle = '' }, service) => {
    const user = requireUser(service.world, login);
    // Texts are turned into strings because control input can hold other types. Turning off a
    // notice that isn't there does nothing. For a usage limit this is the way out, as the
    // deleteNotification mutation refuses that type.
    if (on) addNotice(service, user, type, { title: String(title), subtitle: String(subtitle) });
    else removeNotice(service, user, type);
  };

export const safety: Domain = {
  title: 'Account safety',
  resolvers,
  controls: {
    'usage-limit': {
      about:
        "A viewer's daily screen time is used up; `on: false` lifts the limit. Empty texts give the app's own.",
      example: { login: 'me', on: true, title: '', subtitle: '' },
      run: noticeControl('usage_limit'),
    },
    'restrict-account': {
      about: 'Tells a viewer that their account is restricted, until they close the notice.',
      example: { login: 'me', title: '', subtitle: '' },
      run: noticeControl('account_restriction'),
    },
  },
  pages: {
    '/dravenne-static-assets/ice-cream.png': ({ response }) =>
      send(response, 200, 'image/svg+xml', ICE_CREAM),
    '/appeals': ({ response }) =>
      sendPage(response, 'Appeals', '<p>Here the service shows the violation, and takes an appeal.</p>'),
  },
  thingsToTry: [
    {
      title: "Time's up while watching",
      hint: 'The video stops, and back does nothing. The next thing to try lifts the limit.',
      channel: 'orla',
      steps: [['usage-limit']],
    },
    {
      title: 'A restricted account',
      hint: 'View Violation opens outside. After Close the notice stays away.',
      channel: 'orla',
      steps: [['restrict-account']],
    },
  ],
};
