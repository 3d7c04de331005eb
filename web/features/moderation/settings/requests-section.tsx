/*
 * Lists the requests to share bans with other channels, lets the moderator answer them and sends
 * new ones. The shared-bans hook supplies the requests and the actions, and a steady list turns
 * the requests into rows that stay in place after an answer. A row is grouped by the kind it had
 * at first, while its buttons and outcome follow its present kind. So an accepted request does not
 * jump to another group under the pointer.
 */
import { endpoints } from '#app/platform';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import {
  BrowserLauncher,
  formatDisplayNameWithLogin,
  formatMessage,
  type SteadyRow,
  useGroupFocusFallback,
  usePendingAction,
  useSteadyList,
} from '#web/platform';
import { CoStreamingAllowlistUserSearch, type FoundUser } from '../broadcast';
import { ActionButton, MissingContent, Section, showFailure } from '../page-states';
import {
  type SharedBanRequest,
  SharedBanRequestKind,
  SharedBanRequestUserChip,
  SharedBanUserAction,
  useSharedBanRequests,
} from '../shared-bans';
import { useRefetchOnBansSharingUpdate } from './use-bans-sharing-updates';

const OWNER = { _: 'SharedBanRequests' };

interface Choice {
  action: SharedBanUserAction;
  label: string;
}

/**
 * A function and not a constant, so the titles are formatted at each render. The order here is the
 * order on the page.
 */
const groups = (): { kind: SharedBanRequestKind; title: string }[] => [
  { kind: SharedBanRequestKind.Incoming, title: formatMessage('Asking to share', OWNER) },
  { kind: SharedBanRequestKind.Pending, title: formatMessage('Waiting for an answer', OWNER) },
  { kind: SharedBanRequestKind.Accepted, title: formatMessage('Sharing', OWNER) },
];

/**
 * Takes the request's present kind, not its group's: a request that was just accepted offers
 * "Remove" where "Accept" and "Deny" were.
 */
function choicesOf(kind: SharedBanRequestKind): Choice[] {
  switch (kind) {
    case SharedBanRequestKind.Incoming:
      return [
        { action: SharedBanUserAction.Accept, label: formatMessage('Accept', OWNER) },
        { action: SharedBanUserAction.Deny, label: formatMessage('Deny', OWNER) },
      ];
    case SharedBanRequestKind.Pending:
      return [{ action: SharedBanUserAction.Cancel, label: formatMessage('Cancel', OWNER) }];
    case SharedBanRequestKind.Accepted:
      return [{ action: SharedBanUserAction.Remove, label: formatMessage('Remove', OWNER) }];
  }
}

/** What has become of a request since it was first shown, or undefined. */
function outcomeOf(
  { isGone }: SteadyRow<SharedBanRequest>,
  kind: SharedBanRequestKind,
  firstKind: SharedBanRequestKind,
): string | undefined {
  // The last known kind tells the two endings apart. A removed partner was Accepted, while a
  // denied or cancelled request was still open.
  if (isGone) {
    return kind === SharedBanRequestKind.Accepted
      ? formatMessage('No longer sharing', OWNER)
      : formatMessage('No longer open', OWNER);
  }
  // A request that was Incoming at first and is Accepted now stays under "Asking to share" and
  // reads "Accepted". Any change of kind is taken as acceptance.
  return kind === firstKind ? undefined : formatMessage('Accepted', OWNER);
}

interface RequestRowProps {
  channelID: string;
  request: SharedBanRequest;
  /**
   * Undefined while the request is as it was first shown.
   */
  outcome?: string;
  /**
   * Empty for a request that is gone, so that only its outcome is left.
   */
  choices: readonly Choice[];
  onAnswer(action: SharedBanUserAction): Promise<void>;
}

function RequestRow({ channelID, request, outcome, choices, onAnswer }: RequestRowProps) {
  // Each row has a pending action of its own, apart from the one for the search field.
  const [run] = usePendingAction();
  // The request was received if this channel is the one asked. The row then shows the channel that
  // asked, and otherwise the channel that was asked.
  const wasReceived = request.requestedUser.id === channelID;
  const { login, displayName } = wasReceived ? request.requestingUser : request.requestedUser;
  // Encoding keeps the login within one segment of the path.
  const openChannel = () =>
    BrowserLauncher.launchBrowserWithUrl({ url: `${endpoints().site}/${encodeURIComponent(login ?? '')}` });
  return (
    <LayoutBox
      {...useGroupFocusFallback()}
      role="group"
      aria-label={formatDisplayNameWithLogin(login, displayName, true)}
      display="flex"
      flexWrap="wrap"
      alignItems="center"
      gap={1}
    >
      <LayoutBox maxWidth="100%">
        <SharedBanRequestUserChip
          type={wasReceived ? 'requester' : 'requested'}
          request={request}
          onClick={openChannel}
        />
      </LayoutBox>
      {/* The buttons wrap together, or one would seem to belong to the next channel. Their outcome takes as much room. */}
      <LayoutBox
        display="flex"
        flexWrap="wrap"
        flexGrow={1}
        flexBasis="24rem"
        alignItems="center"
        justifyContent="flex-end"
        gap={1}
        minWidth={0}
        minHeight="4rem"
      >
        {outcome && <TextElement color="alt-2">{outcome}</TextElement>}
        {choices.map(({ action, label }) => (
          <ActionButton
            key={action}
            variant={action === SharedBanUserAction.Accept ? 'primary' : 'secondary'}
            onClick={() => run(() => onAnswer(action))}
          >
            {label}
          </ActionButton>
        ))}
      </LayoutBox>
    </LayoutBox>
  );
}

export function RequestsSection({ channelID, channelLogin }: { channelID: string; channelLogin: string }) {
  // What is left in `query` goes to the refetch on pushes and to the placeholder for missing
  // content.
  const { requests, kindOf, answer, ask, ...query } = useSharedBanRequests(channelID, channelLogin);
  const [run] = usePendingAction();
  useRefetchOnBansSharingUpdate(channelID, query);
  // Rows outlive their requests here, so test `requests` for whether data has arrived and `rows`
  // for whether there is anything to show.
  const rows = useSteadyList(requests);

  // Looks at both sides, since the other channel may have asked or been asked. It is undefined
  // before the requests arrive, but the search field is not rendered until then.
  const isListed = (id: string) =>
    requests?.some(({ requestingUser, requestedUser }) => [requestingUser.id, requestedUser.id].includes(id));

  // A false result becomes a notice here; a rejection passes through to the row's `run`.
  async function sendAnswer(request: SharedBanRequest, action: SharedBanUserAction): Promise<void> {
    if (!(await answer(request, action)))
      showFailure(formatMessage('Your answer could not be saved.', OWNER));
  }

  async function sendRequest(target: FoundUser): Promise<void> {
    if (!(await ask(target))) showFailure(formatMessage('Your request could not be sent.', OWNER));
  }

  // The search leaves out this channel by its own check as well, because with no requests
  // `isListed` finds nobody.
  return (
    <Section title={formatMessage('Requests to share bans', OWNER)}>
      {requests && (
        <CoStreamingAllowlistUserSearch
          autoFocus={false}
          clearOnSelect
          placeholder={formatMessage('Ask another channel', OWNER)}
          filterUser={({ id }) => id !== channelID && !isListed(id)}
          onOptionClick={(target) => run(() => sendRequest(target))}
        />
      )}
      {!requests && <MissingContent query={query} />}
      {requests && rows.length === 0 && (
        <TextElement color="alt-2">{formatMessage('No requests.', OWNER)}</TextElement>
      )}
      {groups().map(({ kind: groupKind, title }) => {
        // Uses the first version of the request, which keeps a row in its group after its kind
        // changes.
        const members = rows.filter(({ first }) => kindOf(first) === groupKind);
        if (members.length === 0) return null;
        return (
          <LayoutBox
            key={groupKind}
            role="group"
            aria-label={title}
            display="flex"
            flexDirection="column"
            gap={2}
          >
            <TextElement color="alt-2">{title}</TextElement>
            {members.map((row) => {
              const { item: request, isGone } = row;
              // Read from the latest version, so the buttons match what can be done now.
              const kind = kindOf(request);
              return (
                <RequestRow
                  key={request.id}
                  {...{ channelID, request }}
                  outcome={outcomeOf(row, kind, groupKind)}
                  choices={isGone ? [] : choicesOf(kind)}
                  onAnswer={(action) => sendAnswer(request, action)}
                />
              );
            })}
          </LayoutBox>
        );
      })}
    </Section>
  );
}
