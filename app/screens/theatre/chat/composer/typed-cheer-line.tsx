/*
 * Tells the viewer, while typing, what the cheer in the draft would do. The draft goes through
 * `validateCheer`, as it does in `sendDraft`, and the result picks the message, its colour and
 * whether art is drawn. The same result drives the error tracking and the refresh of the balance.
 * A draft without a cheer draws nothing.
 */
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import { CheerPart } from '#app/chat-lines';
import {
  buildCheermoteArtIndex,
  resolveCheermoteTokenImages,
  useZibsBalanceRefresh,
  validateCheer,
} from '#app/commerce/cheermotes';
import { CoreText, defineMessages, spacing, useTheme } from '#app/components';
import { parseChatCommand } from '../commands';
import { type ComposerCheer, useZibsCardCheerErrorTracking } from './use-composer-cheer';

/** More art than this would crowd out the text beside it. */
const MAX_TOKENS = 3;

/**
 * Apart from `valid`, the keys are the `errorType` values of `validateCheer`, by which the message
 * is looked up. A new error type needs an entry here.
 */
const messages = defineMessages({
  valid: {
    id: 'TypedCheer.valid',
    defaultMessage: 'Cheering with {zibs, plural, one {# Zib} other {# Zibs}}',
  },
  zibs_unavailable: {
    id: 'TypedCheer.balance',
    defaultMessage:
      'This cheer costs {zibs, plural, one {# Zib} other {# Zibs}}, and you have {balance, number}.',
  },
  below_min: {
    id: 'TypedCheer.minimum',
    defaultMessage: 'Cheers start at {cheerMinimumZibs, number} Zibs here.',
  },
  below_min_emote: {
    id: 'TypedCheer.emoteMinimum',
    defaultMessage: 'Each cheermote needs at least {emoteMinimumZibs, number} Zibs here.',
  },
  own_channel: {
    id: 'TypedCheer.ownChannel',
    defaultMessage: "You can't cheer in your own channel. This is sent as plain text.",
  },
  channel_ineligible: {
    id: 'TypedCheer.unavailable',
    defaultMessage: "This channel doesn't take cheers. This is sent as plain text.",
  },
});

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    flexWrap: 'wrap',
    alignContent: 'center',
    columnGap: spacing.s0100,
    minHeight: 28,
    paddingHorizontal: spacing.s0050,
  },
  // In a narrow column the text moves below the art.
  text: { flexGrow: 1, flexBasis: 160 },
});

/** Above the field while the draft holds a cheer: its art, and what it costs or why it can't be sent. */
export function TypedCheerLine({ draft, cheer }: { draft: string; cheer: ComposerCheer }) {
  const { formatMessage } = useIntl();
  const { appearance, fontSize } = useTheme();
  const { cheerLookup } = cheer;
  // Rebuilt only when the cheermotes or the appearance change, not with each typed letter.
  // Display-only cheermotes are left out and so get no art.
  const artIndex = useMemo(() => {
    const cheerable = [...cheerLookup].filter(([, { type }]) => type !== 'DISPLAY_ONLY');
    return buildCheermoteArtIndex(cheerable, appearance);
  }, [cheerLookup, appearance]);

  // `sendDraft` runs a command before it looks for a cheer, so a cheer inside a command such as
  // `/announce` gets no line.
  const state = parseChatCommand(draft).kind === 'send' ? validateCheer(draft, cheer) : null;
  useZibsCardCheerErrorTracking(cheer, state);
  // A stale balance must not block a cheer that the viewer can afford.
  useZibsBalanceRefresh(state !== null);
  // Must stay below the hooks, which React needs to run in the same order on each render.
  if (!state) return null;

  // A blocking error, such as too few Zibs, keeps the art and takes the error colour. One that
  // doesn't block, as in the viewer's own channel, sends plain text, so it shows no art and stays
  // muted.
  const isBlocked = state.type === 'error' && state.blocksSending;
  const isPlainText = state.type === 'error' && !isBlocked;
  // Keyed by token, so a token typed twice is drawn once. The amount is what follows the first
  // `imageCharCount` characters: `cheer100` with a count of 5 gives 100.
  const tokens = isPlainText ? [] : Object.entries(resolveCheermoteTokenImages(draft, artIndex));
  const message = messages[state.type === 'valid' ? 'valid' : state.errorType];
  return (
    <View style={styles.line} testID="typed-cheer">
      {tokens.slice(0, MAX_TOKENS).map(([token, { url, imageCharCount, amountColor }]) => (
        <Text key={token} style={{ fontSize: fontSize.base }} aria-hidden>
          <CheerPart
            amount={Number(token.slice(imageCharCount))}
            imageURL={url}
            imageURLStatic={url}
            color={amountColor}
          />
        </Text>
      ))}
      <View style={styles.text} aria-live="polite">
        <CoreText type="caption" color={isBlocked ? 'error' : 'alt-2'} testID="typed-cheer-text">
          {formatMessage(message, { zibs: state.zibs, balance: cheer.zibsBalance, ...cheer.minimums })}
        </CoreText>
      </View>
    </View>
  );
}
