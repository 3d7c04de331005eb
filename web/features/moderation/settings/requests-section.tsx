import { endpoints } from '#app/platform';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { BrowserLauncher, formatMessage, usePendingAction } from '#web/platform';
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

const groups = (): { kind: SharedBanRequestKind; title: string; choices: Choice[] }[] => [
  {
    kind: SharedBanRequestKind.Incoming,
    title: formatMessage('Asking to share', OWNER),
    choices: [
      { action: SharedBanUserAction.Accept, label: formatMessage('Accept', OWNER) },
      { action: SharedBanUserAction.Deny, label: formatMessage('Deny', OWNER) },
    ],
  },
  {
    kind: SharedBanRequestKind.Pending,
    title: formatMessage('Waiting for an answer', OWNER),
    choices: [{ action: SharedBanUserAction.Cancel, label: formatMessage('Cancel', OWNER) }],
  },
  {
    kind: SharedBanRequestKind.Accepted,
    title: formatMessage('Sharing', OWNER),
    choices: [{ action: SharedBanUserAction.Remove, label: formatMessage('Remove', OWNER) }],
  },
];

interface RequestRowProps {
  channelID: string;
  request: SharedBanRequest;
  choices: readonly Choice[];
  onAnswer(action: SharedBanUserAction): Promise<void>;
}

function RequestRow({ channelID, request, choices, onAnswer }: RequestRowProps) {
  const [run] = usePendingAction();
  const wasReceived = request.requestedUser.id === channelID;
  const { login, displayName } = wasReceived ? request.requestingUser : request.requestedUser;
  const openChannel = () =>
    BrowserLauncher.launchBrowserWithUrl({ url: `${endpoints().site}/${encodeURIComponent(login ?? '')}` });
  return (
    <LayoutBox
      role="group"
      aria-label={displayName ?? undefined}
      display="flex"
      flexWrap="wrap"
      alignItems="center"
      gap={1}
    >
      <LayoutBox margin={{ right: 'auto' }}>
        <SharedBanRequestUserChip
          type={wasReceived ? 'requester' : 'requested'}
          request={request}
          onClick={openChannel}
        />
      </LayoutBox>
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
  );
}

export function RequestsSection({ channelID, channelLogin }: { channelID: string; channelLogin: string }) {
  const { requests, kindOf, answer, ask, ...query } = useSharedBanRequests(channelID, channelLogin);
  const [run] = usePendingAction();
  useRefetchOnBansSharingUpdate(channelID, query);

  const isListed = (id: string) =>
    requests?.some(({ requestingUser, requestedUser }) => [requestingUser.id, requestedUser.id].includes(id));

  async function sendAnswer(request: SharedBanRequest, action: SharedBanUserAction): Promise<void> {
    if (!(await answer(request, action)))
      showFailure(formatMessage('Your answer could not be saved.', OWNER));
  }

  async function sendRequest(target: FoundUser): Promise<void> {
    if (!(await ask(target))) showFailure(formatMessage('Your request could not be sent.', OWNER));
  }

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
      {requests?.length === 0 && (
        <TextElement color="alt-2">{formatMessage('No requests.', OWNER)}</TextElement>
      )}
      {groups().map(({ kind, title, choices }) => {
        const members = requests?.filter((request) => kindOf(request) === kind) ?? [];
        if (members.length === 0) return null;
        return (
          <LayoutBox key={kind} role="group" aria-label={title} display="flex" flexDirection="column" gap={1}>
            <TextElement color="alt-2">{title}</TextElement>
            {members.map((request) => (
              <RequestRow
                key={request.id}
                {...{ channelID, request, choices }}
                onAnswer={(action) => sendAnswer(request, action)}
              />
            ))}
          </LayoutBox>
        );
      })}
    </Section>
  );
}
