/*
 * Lays out one held message as a single run of text: time, badges, author and then the body. The
 * parts sit inside one `CoreText`, so they wrap together like a sentence. Time and badges are left
 * out when their props are missing, while the author and body are always drawn.
 */
import { type ChatBadges, getAssignedUserColor } from '#app/chat';
import { CoreText } from '#app/components';
import type { BadgeRegistry } from '../model/badges';
import { AuthorLabelPart } from '../parts/author';
import { BadgePart } from '../parts/badges';
import { MessageBody } from '../parts/message-body';
import { AuthoredText } from '../parts/sentence';
import { TimestampPart } from '../parts/timestamp';
import type { HeldMessage, HeldMessagePerson } from './held-message';

/**
 * One shared array, so that a message without emotes passes the same reference on every render.
 */
const NO_EMOTES: HeldMessage['emotes'] = [];

/**
 * A null, empty or blank colour falls back to the one assigned to `loginKey`. The body below
 * passes the lower-cased display name as that key when there is no login.
 */
export const resolveAuthorColor = (chatColor: string | null | undefined, loginKey: string): string =>
  chatColor?.trim() ? chatColor : getAssignedUserColor(loginKey);

export interface HeldMessageBodyProps
  extends HeldMessagePerson,
    Partial<Pick<HeldMessage, 'emotes' | 'moderatedRanges'>> {
  badges?: ChatBadges;
  body: string;
  /**
   * Compared with undefined, so a time of 0 is still shown.
   */
  timestampMs?: number;
  /** Adds "AM" or "PM" to the time, as in a list that goes back for days. */
  keepDayPeriod?: boolean;
  badgeRegistry: BadgeRegistry;
  onPressName?(): void;
  testID?: string;
}

/** The author and text of a held message, with the flagged words marked. */
export function HeldMessageBody(props: HeldMessageBodyProps) {
  const { displayName, login, badges, timestampMs, testID = 'held-message-body' } = props;
  return (
    <CoreText testID={testID}>
      {timestampMs !== undefined && (
        <TimestampPart vmxSentTs={timestampMs} keepDayPeriod={props.keepDayPeriod} />
      )}
      {badges && <BadgePart badges={badges} registry={props.badgeRegistry} />}
      <AuthoredText
        author={
          <AuthorLabelPart
            displayName={displayName}
            login={login}
            color={resolveAuthorColor(props.chatColor, login ?? displayName.toLowerCase())}
            onPress={props.onPressName}
          />
        }
      >
        <MessageBody
          body={props.body}
          emotes={props.emotes ?? NO_EMOTES}
          moderatedRanges={props.moderatedRanges}
        />
      </AuthoredText>
    </CoreText>
  );
}
