import { useState } from 'react';
import { type IntlShape, type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { getAssignedUserColor } from '#app/chat';
import { Button, CoreText, defineMessages, formatDuration, IconReport, useTheme } from '#app/components';
import type { LineOf, LineRenderers, LineSurface } from '../line-renderers';
import { AuthorLabelPart } from '../parts/author';
import { MessageBody } from '../parts/message-body';
import { StatusSentence } from '../shells/status-line';
import { SystemLine } from '../shells/system-line';

/** What a moderator did, as the other moderators read it. */
const actions = defineMessages({
  ban: { id: 'ModAction.ban', defaultMessage: '{moderator} banned {target}.' },
  unban: { id: 'ModAction.unban', defaultMessage: '{moderator} unbanned {target}.' },
  timeout: { id: 'ModAction.timeout', defaultMessage: '{moderator} timed out {target} for {duration}.' },
  untimeout: { id: 'ModAction.untimeout', defaultMessage: "{moderator} lifted {target}''s timeout." },
  delete: { id: 'ModAction.delete', defaultMessage: '{moderator} deleted a message from {target}.' },
  warn: { id: 'ModAction.warn', defaultMessage: '{moderator} warned {target}.' },
  acknowledge_warning: {
    id: 'ModAction.acknowledgeWarning',
    defaultMessage: '{target} acknowledged their warning.',
  },
  mod: { id: 'ModAction.mod', defaultMessage: '{moderator} made {target} a moderator.' },
  unmod: { id: 'ModAction.unmod', defaultMessage: '{target} is no longer a moderator.' },
  leadmod: { id: 'ModAction.leadmod', defaultMessage: '{moderator} made {target} a lead moderator.' },
  unleadmod: { id: 'ModAction.unleadmod', defaultMessage: '{target} is no longer a lead moderator.' },
  vip: { id: 'ModAction.vip', defaultMessage: '{moderator} made {target} a VIP.' },
  unvip: { id: 'ModAction.unvip', defaultMessage: '{target} is no longer a VIP.' },
  monitor: { id: 'ModAction.monitor', defaultMessage: '{moderator} started monitoring {target}.' },
  unmonitor: { id: 'ModAction.unmonitor', defaultMessage: '{moderator} stopped monitoring {target}.' },
  restrict: { id: 'ModAction.restrict', defaultMessage: '{moderator} restricted {target}.' },
  unrestrict: { id: 'ModAction.unrestrict', defaultMessage: "{moderator} lifted {target}''s restriction." },
  clear: { id: 'ModAction.clear', defaultMessage: '{moderator} cleared the chat.' },
  slow: { id: 'ModAction.slow', defaultMessage: '{moderator} turned on slow mode.' },
  slowoff: { id: 'ModAction.slowoff', defaultMessage: '{moderator} turned off slow mode.' },
  followers: { id: 'ModAction.followers', defaultMessage: '{moderator} turned on followers-only mode.' },
  followersoff: {
    id: 'ModAction.followersoff',
    defaultMessage: '{moderator} turned off followers-only mode.',
  },
  emoteonly: { id: 'ModAction.emoteonly', defaultMessage: '{moderator} turned on emote-only mode.' },
  emoteonlyoff: { id: 'ModAction.emoteonlyoff', defaultMessage: '{moderator} turned off emote-only mode.' },
  subscribers: {
    id: 'ModAction.subscribers',
    defaultMessage: '{moderator} turned on subscriber-only mode.',
  },
  subscribersoff: {
    id: 'ModAction.subscribersoff',
    defaultMessage: '{moderator} turned off subscriber-only mode.',
  },
  uniquechat: { id: 'ModAction.uniquechat', defaultMessage: '{moderator} turned on unique-chat mode.' },
  uniquechatoff: {
    id: 'ModAction.uniquechatoff',
    defaultMessage: '{moderator} turned off unique-chat mode.',
  },
  add_blocked_term: {
    id: 'ModAction.addBlockedTerm',
    defaultMessage: '{moderator} blocked the term "{term}".',
  },
  delete_blocked_term: {
    id: 'ModAction.deleteBlockedTerm',
    defaultMessage: '{moderator} unblocked the term "{term}".',
  },
  add_permitted_term: {
    id: 'ModAction.addPermittedTerm',
    defaultMessage: '{moderator} permitted the term "{term}".',
  },
  delete_permitted_term: {
    id: 'ModAction.deletePermittedTerm',
    defaultMessage: '{moderator} no longer permits the term "{term}".',
  },
});

const messages = defineMessages({
  otherOnChatter: { id: 'ModAction.otherOnChatter', defaultMessage: '{moderator} took action on {target}.' },
  other: { id: 'ModAction.other', defaultMessage: '{moderator} changed the chat.' },
  reason: { id: 'ModAction.reason', defaultMessage: 'Reason: {reason}' },
  allowed: { id: 'HeldStatus.allowed', defaultMessage: 'Moderators allowed your message.' },
  denied: { id: 'HeldStatus.denied', defaultMessage: 'Moderators denied your message.' },
  rejected: {
    id: 'HeldStatus.rejected',
    defaultMessage: 'Your message is being checked by moderators and has not been sent.',
  },
  held: { id: 'HeldLine.held', defaultMessage: 'Held for review' },
  heldForTerm: { id: 'HeldLine.heldForTerm', defaultMessage: 'Held for a blocked term' },
  heldForGuidelines: {
    id: 'HeldLine.heldForGuidelines',
    defaultMessage: 'Held for violating our Community Guidelines',
  },
  allow: { id: 'HeldLine.allow', defaultMessage: 'Allow' },
  deny: { id: 'HeldLine.deny', defaultMessage: 'Deny' },
});

const ACTIONS = new Map<string, MessageDescriptor>(Object.entries(actions));

export function moderatorActionMessage(intl: IntlShape, event: LineOf<'moderatoraction'>): string {
  const { action, moderatorLogin: moderator, targetLogin: target, args, duration, reason } = event;
  const text = ACTIONS.get(action) ?? (target ? messages.otherOnChatter : messages.other);
  const values = { moderator, target, term: args[0], duration: formatDuration(intl, Number(duration)) };
  const told = intl.formatMessage(text, values);
  return reason ? `${told} ${intl.formatMessage(messages.reason, { reason })}` : told;
}

const ModeratorActionLine = ({ event }: { event: LineOf<'moderatoraction'> }) => (
  <StatusSentence text={moderatorActionMessage(useIntl(), event)} testID="chat-moderatoraction-line" />
);

/** The outcome of the viewer's own held message. */
const VodeDerStatusLine = ({ event }: { event: LineOf<'vodederstatus'> }) => (
  <StatusSentence text={useIntl().formatMessage(messages[event.status])} testID="chat-vodederstatus-line" />
);

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', gap: 8, marginTop: 8 } });

function heldFor({ caughtReason }: LineOf<'vodeder'>): MessageDescriptor {
  if (caughtReason === 'baseline') return messages.heldForGuidelines;
  return caughtReason === 'vodeder' ? messages.held : messages.heldForTerm;
}

/** A held message that awaits a moderator's decision. */
function HeldMessageLine({ event, surface }: { event: LineOf<'vodeder'>; surface: LineSurface }) {
  const intl = useIntl();
  const { colors } = useTheme();
  const [isDecided, setDecided] = useState(false);
  const { user, displayName, body, emotes, moderatedRanges, senderChatColor } = event;
  const { onPressUsername, host } = surface;
  const { allowHeldMessage, denyHeldMessage } = host;
  // Optimistic; reverted when the service refuses.
  const decide = (send: NonNullable<typeof allowHeldMessage>) => () => {
    setDecided(true);
    send(event, setDecided);
  };
  return (
    <SystemLine
      accentColor={colors.fillWarn}
      icon={<IconReport size={16} fillColor="fillWarn" />}
      testID="chat-vodeder-line"
    >
      <CoreText type="caption" color="alt-2">
        {intl.formatMessage(heldFor(event))}
      </CoreText>
      <CoreText>
        <AuthorLabelPart
          displayName={displayName}
          login={user}
          color={senderChatColor || getAssignedUserColor(user)}
          onPress={onPressUsername && (() => onPressUsername(user, event.id, body))}
        />
        {': '}
        <MessageBody body={body} emotes={emotes} moderatedRanges={moderatedRanges} source={event} />
      </CoreText>
      {allowHeldMessage && denyHeldMessage && !isDecided && (
        <View style={styles.buttons}>
          <Button size="small" variant="secondary" onPress={decide(allowHeldMessage)}>
            {intl.formatMessage(messages.allow)}
          </Button>
          <Button size="small" variant="secondary" onPress={decide(denyHeldMessage)}>
            {intl.formatMessage(messages.deny)}
          </Button>
        </View>
      )}
    </SystemLine>
  );
}

export const moderationLines = {
  moderatoraction: (event) => <ModeratorActionLine event={event} />,
  vodederstatus: (event) => <VodeDerStatusLine event={event} />,
  vodeder: (event, surface) => <HeldMessageLine event={event} surface={surface} />,
} satisfies LineRenderers;
