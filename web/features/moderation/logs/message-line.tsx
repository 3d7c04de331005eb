/*
 * Renders one chat message of a log: time, sender with badges, body, and either a note or a delete
 * button. The note decides most of it: a message with one is styled as deleted and can't be
 * deleted again. Deletion goes through `onDelete` from the list, and the resulting `deletedBy`
 * comes back as a prop that produces the note.
 */
import { clsx } from 'clsx';
import { CoreIconButton } from '#web/core-ui/buttons';
import { SourceIconTrash } from '#web/core-ui/icons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import {
  formatDisplayNameWithLogin,
  formatMessage,
  useGroupFocusFallback,
  usePageStore,
  usePendingAction,
} from '#web/platform';
import {
  type BadgeSetsIndex,
  badgeVersionsBySet,
  MessageTextFragment,
  MessageTokenHighlightType,
  readableNameColor,
} from '../../chat-line';
import { EmoteSize, ThemedImage, themedEmoteSources } from '../../emote-images';
import styles from './logs.module.css';
import type { LogBadge, LoggedMessage } from './operations';
import { Timestamp } from './timestamp';

const OWNER = { _: 'ModLogsMessage' };

export interface MessageTools {
  badges: BadgeSetsIndex<LogBadge>;
  onDelete(messageID: string): Promise<void>;
}

function Sender({ sender, badges }: Pick<LoggedMessage, 'sender'> & Pick<MessageTools, 'badges'>) {
  const theme = usePageStore((state) => state.theme);
  // A badge missing from the index yields an empty array, which `flatMap` removes, so unknown
  // badges are skipped.
  const worn = Object.entries(badgeVersionsBySet(sender?.displayBadges)).flatMap(
    ([setID, version]) => badges.getBadge(setID, version) ?? [],
  );
  // Adjusts the chatter's colour to the current theme. Without a chosen colour this is undefined,
  // and the name keeps the inherited one.
  const color = sender?.chatColor ? `#${readableNameColor(sender.chatColor, theme)}` : undefined;
  return (
    <>
      {worn.map(({ id, imageURL, title }) => (
        <img
          key={id}
          className={styles.badge}
          src={imageURL ?? undefined}
          alt={title ?? ''}
          width={18}
          height={18}
        />
      ))}
      <strong style={{ color }}>{formatDisplayNameWithLogin(sender?.login, sender?.displayName)}</strong>
    </>
  );
}

/**
 * Turns the fragments into emotes and text pieces. A message without content gives undefined,
 * which React renders as nothing.
 */
function renderBody({ content }: LoggedMessage) {
  return content?.fragments?.map(({ text, content: found }, position) => {
    // The same word or emote can occur twice in a message, so the text alone wouldn't be a unique
    // key.
    const key = `${position}-${text}`;
    if (found?.__typename === 'Emote') {
      const sources = themedEmoteSources(found.emoteID, EmoteSize.SMALL);
      return (
        <ThemedImage
          key={key}
          className={styles.emote}
          sources={sources}
          alt={text ?? ''}
          width={28}
          height={28}
        />
      );
    }
    // Only a flagged fragment is highlighted as moderated, and only such a fragment can be
    // censored.
    const isFlagged = found?.__typename === 'VodeDer';
    return (
      <MessageTextFragment
        key={key}
        content={text ?? ''}
        highlightType={isFlagged ? MessageTokenHighlightType.ModeratedText : MessageTokenHighlightType.Text}
        isCensored={isFlagged && found.isCensored === true}
      />
    );
  });
}

/** Why a message isn't in chat, if it isn't. */
function noteOn(message: LoggedMessage, deletedBy: string | undefined): string | undefined {
  // Tested first, so a held message keeps this note whatever its deletion state.
  if (message.__typename === 'ViewerCardModLogsCaughtMessage')
    return formatMessage('Held back from chat', OWNER);
  // Compares with undefined on purpose: an empty `deletedBy` still means that the message was
  // deleted, only without a known name.
  if (!message.isDeleted && deletedBy === undefined) return undefined;
  // A deletion seen since the fetch wins over the fetched data. With "ada" the note is "Deleted by
  // ada"; with no login from either source it is just "Deleted".
  const login = deletedBy || message.lastUpdatedBy?.login;
  return login ? formatMessage('Deleted by {login}', { login }, OWNER) : formatMessage('Deleted', OWNER);
}

interface MessageLineProps extends MessageTools {
  message: LoggedMessage;
  /** Who has deleted the message since it was fetched. */
  deletedBy: string | undefined;
}

export function MessageLine({ message, deletedBy, badges, onDelete }: MessageLineProps) {
  // `isDeleting` disables the button while a deletion runs, so a second click can't send another.
  const [run, isDeleting] = usePendingAction();
  const note = noteOn(message, deletedBy);
  return (
    <LayoutBox
      {...useGroupFocusFallback()}
      display="flex"
      alignItems="center"
      justifyContent="space-between"
      gap={1}
    >
      <div className={styles.line}>
        <Timestamp time={message.sentAt} />
        <Sender sender={message.sender} badges={badges} />
        {': '}
        <span dir="auto" className={clsx(note && styles.deleted)}>
          {renderBody(message)}
        </span>
        {note && (
          <TextElement color="alt-2" fontSize="font-size-7">
            {note}
          </TextElement>
        )}
      </div>
      {!note && (
        <CoreIconButton
          icon={SourceIconTrash}
          variant="secondary"
          aria-label={formatMessage('Delete message', OWNER)}
          disabled={isDeleting}
          onClick={() => run(() => onDelete(message.id))}
        />
      )}
    </LayoutBox>
  );
}
