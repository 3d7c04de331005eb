/*
 * Renders a handful of short notices: the number of deleted messages, free text, the lifting of a
 * ban, and contributions to a community challenge. The first three lay out their own View with
 * styles made from the theme, and are spread into the plain status lines. The challenge line uses
 * SystemLine instead and has its own table, as the index puts it among the pressable event lines.
 * Its sentence is the most involved, since it mixes text with React elements.
 */
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, defineMessages, IconChannelPoints, useTheme } from '#app/components';
import type { LineOf, LineRenderers } from '../line-renderers';
import { Sentence } from '../parts/sentence';
import { SystemLine } from '../shells/system-line';
import { useChatRowHorizontalPaddingStyle } from '../surroundings/row-settings';

/**
 * A doubled apostrophe stands for a single one in this message syntax, where a lone quote can
 * begin escaped text. Inside a plural branch, # is replaced by the formatted count.
 */
const messages = defineMessages({
  deleted: {
    id: 'ChatNotice.deleted',
    defaultMessage:
      '{numDeleted, plural, one {# message was deleted by a moderator.} other {# messages were deleted by a moderator.}}',
  },
  unbanned: { id: 'ChatNotice.unbanned', defaultMessage: 'You have been unbanned from Chat' },
  unbanNote: { id: 'ChatNotice.unbanNote', defaultMessage: 'Note from Channel Moderators: {note}' },
  contributed: {
    id: 'ChatNotice.contributed',
    defaultMessage: '{user} has contributed {pointIcon} {amount} total to the {challengeName} challenge',
  },
  contributedToAll: {
    id: 'ChatNotice.contributedToAll',
    defaultMessage:
      "{otherViewerCount, plural, one {{viewerName} and # other contributed to {streamerName}''s community challenges} other {{viewerName} and # others contributed to {streamerName}''s community challenges}}",
  },
  contributedTogether: {
    id: 'ChatNotice.contributedTogether',
    defaultMessage:
      '{otherViewerCount, plural, one {{viewerName} and # other contributed to the {challengeName} challenge} other {{viewerName} and # others contributed to the {challengeName} challenge}}',
  },
});

/**
 * The styles depend on the theme's spacing, so a component gets them by passing its current theme
 * rather than reading a fixed object.
 */
const stylesOf = createThemeStyles(({ spacing }) =>
  StyleSheet.create({
    deleted: { paddingHorizontal: spacing.s0100, paddingVertical: spacing.s0050 },
    unban: {
      width: '100%',
      paddingHorizontal: spacing.s0100,
      paddingVertical: spacing.s0050,
      gap: spacing.s0050,
    },
    info: { width: '100%', padding: 6 },
  }),
);

/**
 * Separate from the component, so the text can be had without rendering: 1 gives "1 message was
 * deleted by a moderator.", 3 gives "3 messages were deleted by a moderator."
 */
export const deletedCountText = (intl: IntlShape, numDeleted: number): string =>
  intl.formatMessage(messages.deleted, { numDeleted });

export function DeletedCountLine({ event }: { event: LineOf<'deletedcount'> }) {
  return (
    <View style={stylesOf(useTheme()).deleted} testID="chat-deletedcount-line">
      <CoreText type="caption" muted testID="chat-deletedcount-text">
        {deletedCountText(useIntl(), event.deletedCount)}
      </CoreText>
    </View>
  );
}

export function InfoLine({ event }: { event: LineOf<'info'> }) {
  // The hook takes this style as its base and returns the one to use, with the horizontal padding
  // that chat rows are set to.
  const style = useChatRowHorizontalPaddingStyle(stylesOf(useTheme()).info);
  return (
    <View style={style} testID="chat-info-line">
      <CoreText color="alt-2">{event.body}</CoreText>
    </View>
  );
}

/**
 * The title is shown in any case. The moderators' note follows only if it isn't an empty string,
 * so its label never stands alone.
 */
export function UnbanNoticeLine({ event: { note } }: { event: LineOf<'unbannotice'> }) {
  const intl = useIntl();
  return (
    <View style={stylesOf(useTheme()).unban} testID="chat-unban-notice-line">
      <CoreText color="success" bold testID="chat-unban-notice-title">
        {intl.formatMessage(messages.unbanned)}
      </CoreText>
      {note !== '' && (
        <CoreText color="alt" testID="chat-unban-notice-note">
          {intl.formatMessage(messages.unbanNote, { note })}
        </CoreText>
      )}
    </View>
  );
}

export interface CommunityChallengeContributionLineProps {
  event: LineOf<'communitychallengecontribution'>;
  channelLogin?: string;
}

/**
 * The login defaults to an empty string because the slot for the streamer's name takes a string.
 */
export function CommunityChallengeContributionLine({
  event,
  channelLogin = '',
}: CommunityChallengeContributionLineProps) {
  const intl = useIntl();
  const { challengeName, userContribution, hasMultipleChallenges } = event;
  // Counts the others and not the named viewer: two entries read "and 2 others".
  const otherViewerCount = event.otherContributors.length;
  // The name is an element, so formatMessage returns a list of text and elements instead of a
  // string. React wants a key on each element in such a list, hence the keys here and on the icon.
  const name = (
    <CoreText key="name" color="alt-2">
      {event.displayName}
    </CoreText>
  );
  // A lone contributor gets the amount, say "12,500", next to the points icon. With others the
  // amount is left out, and the sentence names either the one challenge or, when there are
  // several, the streamer's challenges as a whole. Both group messages get the same values and use
  // the ones they need.
  const sentence =
    otherViewerCount === 0
      ? intl.formatMessage(messages.contributed, {
          user: name,
          pointIcon: (
            <IconChannelPoints
              key="icon"
              size={12}
              fillColor="textAlt2"
              testID="chat-communitychallenge-point-icon"
            />
          ),
          amount: intl.formatNumber(userContribution),
          challengeName,
        })
      : intl.formatMessage(hasMultipleChallenges ? messages.contributedToAll : messages.contributedTogether, {
          viewerName: name,
          otherViewerCount,
          streamerName: channelLogin,
          challengeName,
        });
  return (
    <SystemLine highlighted={false} testID="chat-communitychallengecontribution-line">
      <CoreText color="alt-2">
        <Sentence>{sentence}</Sentence>
      </CoreText>
    </SystemLine>
  );
}

/**
 * Keys are event kinds; these renderers need neither the host nor anything else from the surface.
 */
export const smallNoticeLines = {
  deletedcount: (event) => <DeletedCountLine event={event} />,
  info: (event) => <InfoLine event={event} />,
  unbannotice: (event) => <UnbanNoticeLine event={event} />,
} satisfies LineRenderers;

/**
 * The channel login comes from the host and serves as the streamer's name in the sentence about
 * several challenges.
 */
export const challengeLines = {
  communitychallengecontribution: (event, { host }) => (
    <CommunityChallengeContributionLine event={event} channelLogin={host.channelLogin} />
  ),
} satisfies LineRenderers;
