/*
 * Takes reports about users, refuses those that break a rule, and offers the reasons to choose
 * from. The reportContent mutation hands its input to fileReport, whose code becomes the error in
 * the answer. An accepted report goes to two places: a short entry in reportsOf, which later
 * reports are checked against, and a full record that /service lists.
 */
import { sendPage } from '../../http';
import type { Domain, GraphQLRequest } from '../../part';
import { addRecord } from '../../records';
import { perWorld } from '../../world';
import { countryOf } from '../audience';
import { reasonsFor } from './reasons';

const MAX_DESCRIPTION_LENGTH = 500;
const MAX_REPORTS_PER_MINUTE = 5;
/** The countries whose law lets a visitor report without an account. */
const ANONYMOUS_REPORT_COUNTRIES =
  'AT BE BG CY CZ DE DK EE ES FI FR GR HR HU IE IT LT LU LV MT NL PL PT RO SE SI SK'.split(' ');
/**
 * Stands in as reporter when nobody is signed in. All anonymous reports share this id, and with it
 * the limit per minute and the check for repeated sessions.
 */
const VISITOR = { id: 'visitor', login: 'A visitor' };

interface ReportInput {
  isAnonymous?: boolean | null;
  sessionID: string;
  targetID: string;
  content: string;
  reasonID: string;
  description?: string | null;
}

/**
 * Holds only what the checks for repeats and for the rate need; the content of a report is in the
 * records.
 */
const reportsOf = perWorld(() => [] as { sessionID: string; reporterId: string; at: number }[]);

/** Files a report. Returns the code of a refusal. */
function fileReport(input: ReportInput, { world, viewer }: GraphQLRequest): string | undefined {
  // The flag matters only without a viewer. Somebody signed in is still named as the reporter,
  // even if the input asks for anonymity.
  const mayBeAnonymous = input.isAnonymous && ANONYMOUS_REPORT_COUNTRIES.includes(countryOf(world));
  if (!viewer && !mayBeAnonymous) return 'NOT_SIGNED_IN';
  const reporter = viewer ?? VISITOR;
  const target = world.users.get(input.targetID);
  if (!target) return 'TARGET_NOT_FOUND';
  if (target === viewer) return 'TARGET_IS_SELF';
  const reason = reasonsFor(input.content).find(({ id }) => id === input.reasonID);
  // Spaces at the ends don't count, so a description of blanks has length 0 and fails where the
  // reason needs one. 500 characters pass and 501 don't.
  const { length } = input.description?.trim() ?? '';
  if (!reason || (reason.needsDescription && length === 0) || length > MAX_DESCRIPTION_LENGTH) {
    return 'INVALID_REPORT';
  }
  const own = reportsOf(world).filter(({ reporterId }) => reporterId === reporter.id);
  // A repeated session counts as success but files nothing. This comes before the rate check, so
  // that sending a report again still succeeds when the limit is reached.
  if (own.some(({ sessionID }) => sessionID === input.sessionID)) return undefined;
  // The window slides: with five reports in the last minute the sixth is refused, and a report
  // made exactly 60,000 ms ago no longer counts.
  if (own.filter(({ at }) => at > world.now() - 60_000).length >= MAX_REPORTS_PER_MINUTE)
    return 'RATE_LIMITED';

  reportsOf(world).push({ sessionID: input.sessionID, reporterId: reporter.id, at: world.now() });
  addRecord(world, 'report', `${reporter.login} reports ${target.login}: ${reason.text}`, { ...input });
  return undefined;
}

/** What viewers report. /service lists it under the kind "report". */
export const reports: Domain = {
  title: 'Reports',
  resolvers: {
    Query: {
      reportWizard: (_root, { content }: { content?: string[] }) => ({
        reportableContent: (content ?? []).map((type) => ({ id: type, type })),
      }),
      reportReasons: (_root, { content }) => reasonsFor(content),
    },
    Mutation: {
      reportContent(_root, { input }, request) {
        const code = fileReport(input, request);
        return { error: code ? { code } : null };
      },
    },
  },
  pages: {
    '/community-guidelines': ({ response }) =>
      sendPage(
        response,
        'Community guidelines',
        '<h1>Community guidelines</h1><p>Be kind, be yourself, and keep private things private.</p>',
      ),
  },
  thingsToTry: [
    {
      title: 'Report a chatter',
      hint: 'Tap a name in chat, then Report. /service lists what you sent.',
      channel: 'orla',
    },
    {
      title: 'A report page that fails to load',
      hint: 'Tap a name in chat, then Report. The second try works.',
      channel: 'orla',
      before: [['portal-fault', { path: '/wv/report', status: 503 }]],
    },
  ],
};
