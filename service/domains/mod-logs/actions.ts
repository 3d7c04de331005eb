/*
 * Turns the recorded actions against a user into log entries with a readable label. `ACTION_LISTS`
 * ties each list to an action and a template; `targetedActionsOf` looks up the template and
 * `labelOf` fills it in, once as plain text and once as fragments.
 */
import type { World, WorldUser } from '../../world';
import { actionsAgainst, type RecordedAction } from '../moderation';

/** The action that each list of `ViewerCardModLogs` holds, and its label. */
export const ACTION_LISTS = {
  bans: ['ban', '{by} banned {user}'],
  unbans: ['unban', '{by} unbanned {user}'],
  timeouts: ['timeout', '{by} timed out {user} for {seconds} seconds'],
  untimeouts: ['untimeout', '{by} lifted the timeout of {user}'],
  warnings: ['warn', '{by} warned {user}'],
  warningacknowledgements: ['acknowledge_warning', '{user} acknowledged a warning'],
  unbanrequestcreations: ['create_unban_request', '{user} asked to be unbanned'],
  unbanrequestapprovals: ['approve_unban_request', '{by} approved the unban request of {user}'],
  unbanrequestdenials: ['deny_unban_request', '{by} denied the unban request of {user}'],
} as const;

/**
 * The pairs in `ACTION_LISTS` serve directly as map entries. An action without a pair, such as
 * `delete`, finds no template and drops out of the logs.
 */
const LABELS = new Map<string, string>(Object.values(ACTION_LISTS));

const textToken = (text: string) => ({ __typename: 'ModActionsLocalizedTextToken', text });

function labelOf(template: string, { action, args, user, by }: RecordedAction) {
  // A timeout carries its seconds before the reason, the others start with the reason: ['600',
  // 'adverts'] against ['adverts again'].
  const [seconds = '', reason] = action === 'timeout' ? args : ['', args[0]];
  // The capturing group makes `split` keep the placeholders: '{by} banned {user}' becomes '',
  // '{by}', ' banned ', '{user}', ''. The empty pieces are filtered out of the fragments below.
  const pieces = template.split(/(\{\w+\})/).map((piece) => {
    if (piece === '{user}') return { token: user, text: user.login };
    if (piece === '{by}') {
      return {
        token: by ?? { __typename: 'UserDoesNotExist', key: 'moderator' },
        text: by?.login ?? 'Somebody',
      };
    }
    const text = piece === '{seconds}' ? seconds : piece;
    return { token: textToken(text), text };
  });
  if (reason) pieces.push({ token: textToken(`: ${reason}`), text: `: ${reason}` });
  return {
    fallbackString: pieces.map(({ text }) => text).join(''),
    localizedStringFragments: pieces.filter(({ text }) => text !== ''),
  };
}

/** The actions that the logs list, the newest first. */
export const targetedActionsOf = (world: World, user: WorldUser, channel: WorldUser) =>
  actionsAgainst(world, user, channel)
    .flatMap((done) => {
      const { id, timestamp, action } = done;
      const template = LABELS.get(action);
      return template
        ? { id, timestamp, type: action.toUpperCase(), localizedLabel: labelOf(template, done) }
        : [];
    })
    .reverse();
