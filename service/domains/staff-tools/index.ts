/*
 * Offers controls for trying the staff features and serves the catalogue of preview bundles. The
 * preview-fail control leaves a status in state that it shares with servePreviews, which answers
 * each request with that status until the control clears it.
 */
import type { Domain } from '../../part';
import { requireUser } from '../../world';
import { previewFaultOf, servePreviews } from './previews';

export const staffTools: Domain = {
  title: 'Staff tools',
  pages: { '/previews/': servePreviews },
  controls: {
    staff: {
      about: 'Gives somebody the staff role, from the app’s next start. "isStaff": false takes it away.',
      example: { login: 'me' },
      run({ login, isStaff = true }, { world }) {
        const user = requireUser(world, login);
        // The user's other roles are kept. Only the boolean true grants the staff role; any other
        // value takes it away.
        user.roles = { ...(user.roles as object), isStaff: isStaff === true };
      },
    },
    'preview-fail': {
      about: 'The catalogue of preview bundles answers with this status. Without a status it works again.',
      example: { status: 401 },
      run({ status }, { world }) {
        const isError = typeof status === 'number' && status >= 400 && status < 600;
        // A missing status passes and clears the failure, while 401 is accepted and 200 or the
        // string "401" throws.
        if (status !== undefined && !isError) throw new Error('"status" must be from 400 to 599');
        previewFaultOf(world).status = status;
      },
    },
  },
  thingsToTry: [
    {
      title: 'A service of the theatre crashes',
      hint: 'Video and chat go on; the number of viewers no longer changes. The report is on /service.',
      channel: 'orla',
      flags: { 'rn-debug-crash-service': 'ViewCount' },
    },
    {
      title: 'The developer tools',
      hint: 'Drag the panel down to use the app behind it. The watermark at the left edge opens it again.',
      path: '/?openDevTools=true',
      before: [['preview-fail']],
    },
    {
      title: 'The preview service refuses the login',
      hint: 'Open the last tab, "Preview bundles".',
      path: '/?openDevTools=true',
      before: [['preview-fail', { status: 401 }]],
    },
  ],
};
