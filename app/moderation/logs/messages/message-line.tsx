import { memo } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import {
  AuthoredText,
  AuthorLabelPart,
  BadgePart,
  type BadgeRegistry,
  type HeldMessage,
  HeldMessageLine,
  MessageBody,
  resolveAuthorColor,
  TimestampPart,
} from '#app/chat-lines';
import { CoreText, defineMessages } from '#app/components';
import { ActionText, rowStyles } from '../list';
import type {
  VCMLCaughtMessage,
  VCMLChatMessage,
  VCMLMessage,
  VCMLModActionMessage,
  VCMLSender,
} from './model';

const TEST_ID = 'mod-logs-message-line';

const messages = defineMessages({
  deleted: { id: 'ModLogs.deleted', defaultMessage: '(Deleted)' },
  deletedBy: { id: 'ModLogs.deletedBy', defaultMessage: '(Deleted by {moderator})' },
});

const badgeMap = ({ badges }: VCMLSender) => new Map(badges.map(({ setID, version }) => [setID, version]));

const resolveNameColor = ({ chatColor, login, displayName }: VCMLSender) =>
  resolveAuthorColor(chatColor, login || displayName.toLowerCase());

interface RowProps<Message> {
  message: Message;
  badgeRegistry: BadgeRegistry;
}

function ModLogsChatRow({ message, badgeRegistry }: RowProps<VCMLChatMessage>) {
  const { formatMessage } = useIntl();
  const { sender, isDeleted, deletedBy } = message;
  return (
    <View style={rowStyles.row} testID={TEST_ID}>
      <CoreText testID={`${TEST_ID}-line`}>
        <TimestampPart vmxSentTs={message.sentAtMs} keepDayPeriod />
        <BadgePart badges={badgeMap(sender)} registry={badgeRegistry} />
        <AuthoredText
          author={
            <AuthorLabelPart
              displayName={sender.displayName}
              login={sender.login}
              color={resolveNameColor(sender)}
            />
          }
        >
          <MessageBody body={message.body} emotes={message.emotes} strikethrough={isDeleted} />
        </AuthoredText>
        {isDeleted && ' '}
        {isDeleted && (
          <CoreText italic color="alt-2" testID={`${TEST_ID}-deleted`}>
            {formatMessage(deletedBy ? messages.deletedBy : messages.deleted, { moderator: deletedBy })}
          </CoreText>
        )}
      </CoreText>
    </View>
  );
}

/**
 * The reason that a held line shows. Reasons without a text of their own use "vodeder", which reads "Held for review".
 */
const HOLD_REASONS: Record<VCMLCaughtMessage['reason'], HeldMessage['reason']> = {
  VODEDER: 'vodeder',
  BASELINE: 'baseline',
  CHANNEL_BLOCKED_TERMS: 'blockedterm',
  LOW_TRUST_RESTRICTED: 'vodeder',
  INVALID: 'vodeder',
};

function ModLogsCaughtRow({ message, badgeRegistry }: RowProps<VCMLCaughtMessage>) {
  const { sender, category, resolverDisplayName } = message;
  const held: HeldMessage = {
    ...message,
    reason: HOLD_REASONS[message.reason],
    sender: { ...sender, badges: badgeMap(sender) },
    // GraphQL names categories in upper case; a pushed entry has the lower-case keys of chat lines.
    categoryKind: category && category === category.toUpperCase() ? 'caught' : undefined,
    resolver: resolverDisplayName
      ? {
          displayName: resolverDisplayName,
          login: message.resolverLogin,
          chatColor: message.resolverChatColor,
        }
      : undefined,
  };
  return (
    <View style={rowStyles.row}>
      <HeldMessageLine
        message={held}
        timestampMs={message.sentAtMs}
        keepDayPeriod
        badgeRegistry={badgeRegistry}
        testID={TEST_ID}
      />
    </View>
  );
}

const ModLogsModActionRow = ({ message }: { message: VCMLModActionMessage }) => (
  <View style={rowStyles.row} testID={`${TEST_ID}-modaction`}>
    <ActionText
      timeMs={message.sentAtMs}
      fragments={message.fragments}
      fallbackString={message.fallbackString}
      testID={`${TEST_ID}-line`}
      timeTestID={`${TEST_ID}-time`}
    />
  </View>
);

export const ModLogsMessageLine = memo(function ModLogsMessageLine({
  message,
  badgeRegistry,
}: RowProps<VCMLMessage>) {
  switch (message.kind) {
    case 'chat':
      return <ModLogsChatRow message={message} badgeRegistry={badgeRegistry} />;
    case 'caught':
      return <ModLogsCaughtRow message={message} badgeRegistry={badgeRegistry} />;
    case 'modaction':
      return <ModLogsModActionRow message={message} />;
  }
});
