/*
 * Shows one moderator action as a line with its time and a sentence. The sentence sits in one of
 * two fields, chosen by the entry's `__typename`, and is made of tokens for plain text and for
 * users. Each token is rendered on its own, and if none of them yields anything the label's
 * fallback string takes their place.
 */
import { clsx } from 'clsx';
import { Children, type ReactNode } from 'react';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import styles from './logs.module.css';
import { Timestamp } from './timestamp';

export interface ActionToken {
  __typename: string;
  login?: string | null;
  text?: string | null;
}

interface LocalizedText {
  fallbackString?: string | null;
  localizedStringFragments?: readonly { token?: ActionToken | null }[] | null;
}

/**
 * Wide enough for both kinds of entry: one fills `content`, the other `localizedLabel`, and
 * everything except `__typename` may be absent.
 */
export interface ModActionEntry {
  __typename: string;
  timestamp?: string | null;
  content?: LocalizedText | null;
  localizedLabel?: LocalizedText | null;
}

function renderToken(token: ActionToken | null | undefined, key: number): ReactNode {
  switch (token?.__typename) {
    case 'User':
      return <strong key={key}>{token.login}</strong>;
    // A user that can't be resolved still gets a word, since the sentence would otherwise have a
    // gap where the name belongs.
    case 'UserDoesNotExist':
    case 'UserError':
      return <strong key={key}>{formatMessage('unknown', { _: 'TargetedModActionLine' })}</strong>;
    case 'ModActionsLocalizedTextToken':
      return token.text;
    // An absent token or one of another type adds nothing to the line.
    default:
      return null;
  }
}

/** One line for what a moderator did to the chatter. */
export function TargetedModActionLine({ entry }: { entry: ModActionEntry }) {
  const label =
    entry.__typename === 'ViewerCardModLogsModActionsMessage' ? entry.content : entry.localizedLabel;
  // `toArray` drops the nulls from `renderToken` and turns an undefined list into an empty array.
  // A length of 0 therefore covers both no fragments and only unknown ones, and brings up the
  // fallback string.
  const pieces = Children.toArray(
    label?.localizedStringFragments?.map(({ token }, key) => renderToken(token, key)),
  );
  return (
    <LayoutBox
      id={`targeted-mod-action-line-${entry.timestamp}`}
      className={clsx('targeted-mod-action', styles.line)}
      display="flex"
      alignItems="baseline"
      color="alt-2"
    >
      <Timestamp time={entry.timestamp} />
      {pieces.length > 0 ? (
        <LayoutBox as="span" display="inline-block">
          {pieces}
        </LayoutBox>
      ) : (
        label?.fallbackString
      )}
    </LayoutBox>
  );
}
