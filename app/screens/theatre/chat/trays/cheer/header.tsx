import { memo, type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import {
  type CheerMinimums,
  getReadableAmountColor,
  isErrorState,
  type TypedCheer,
} from '#app/commerce/cheermotes';
import { getValidationDisplayText, useZibsHeaderOffer, ZibsProblemDialogs } from '#app/commerce/zibs';
import {
  CoreImage,
  CoreText,
  defineMessages,
  IconWarning,
  radii,
  StatusMessage,
  spacing,
  useKeyboardUp,
  useOpenSheet,
  useTextScale,
  useTheme,
} from '#app/components';
import type { MobileCommerceChatMode } from '#app/telemetry';
import { useChatHandle } from '#app/theatre-session';
import { KEEP_FOCUS } from '../../autocomplete';
import { InSheetTheme } from '../../room';
import { BalanceBadgeRow } from './balance-badge-row';
import { BuyRow } from './buy-row';
import { ZibsLearnMoreSheet } from './learn-more-sheet';
import { TextAction } from './text-action';

export const CHEER_CARD_CAPPED_HEIGHT = 90;

const messages = defineMessages({
  valid: {
    id: 'ZibsHeader.valid',
    defaultMessage: '{amount, plural, one {Cheering with <c>#</c> Zib} other {Cheering with <c>#</c> Zibs}}',
  },
  short: {
    id: 'ZibsHeader.short',
    defaultMessage:
      '{zibsNeeded, plural, one {Buy <c>#</c> Zib to Cheer} other {Buy <c>#</c> Zibs to Cheer}}',
  },
  learnMore: { id: 'ZibsHeader.learnMore', defaultMessage: 'Learn more' },
});

const styles = StyleSheet.create({
  // The card has a fill of its own, because a stage can lay the composer over the video.
  card: { borderRadius: radii.large },
  body: { gap: spacing.s0100, padding: spacing.s0100 },
  capped: { flexShrink: 1 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.s0100 },
  text: { flex: 1 },
  image: { width: 20, height: 20 },
});

/** Where there is less room for the text, "Learn more" gets a line of its own. */
const MIN_TEXT_WIDTH = 90;

/** Caps the card where the keyboard leaves little room: in landscape, or when forced. Null: no cap. */
export function useCheerCardHeightCap(force = false): number | null {
  const { width, height } = useWindowDimensions();
  return useKeyboardUp() && (force || width > height) ? CHEER_CARD_CAPPED_HEIGHT : null;
}

function CardBody({ isCapped, children }: { isCapped: boolean; children: ReactNode }) {
  if (!isCapped) return <View style={styles.body}>{children}</View>;
  return (
    <ScrollView
      style={styles.capped}
      contentContainerStyle={styles.body}
      keyboardShouldPersistTaps="handled"
      testID="zibs-header-capped-body"
    >
      {children}
    </ScrollView>
  );
}

interface FeedbackProps {
  state: TypedCheer;
  minimums: CheerMinimums;
  /** How many Zibs the viewer must buy first, or null. */
  zibsNeeded: number | null;
}

function FeedbackText({ state, minimums, zibsNeeded }: FeedbackProps) {
  const intl = useIntl();
  const theme = useTheme();
  /** The text, whose amount is formatted by `c`. */
  function describe(c: (chunks: ReactNode[]) => ReactNode): ReactNode {
    if (state.type === 'valid') return intl.formatMessage(messages.valid, { amount: state.zibs, c });
    if (zibsNeeded !== null) return intl.formatMessage(messages.short, { zibsNeeded, c });
    return getValidationDisplayText(intl, state, minimums);
  }
  return (
    <StatusMessage followsTyping message={describe((chunks) => chunks.join('')) as string}>
      <CoreText
        bold
        color={isErrorState(state) && zibsNeeded === null ? 'warning' : 'alt'}
        testID="zibs-header-text"
      >
        {describe((chunks) => (
          <Text key="amount" style={{ color: getReadableAmountColor(state.zibs, theme) }}>
            {chunks}
          </Text>
        ))}
      </CoreText>
    </StatusMessage>
  );
}

interface ZibsHeaderProps extends FeedbackProps {
  /** The art of the first typed cheermote. */
  imageURL: string | undefined;
  chatMode: MobileCommerceChatMode;
}

/** The card above the field while the draft holds a cheer: what it costs, what is missing, or why it can't be sent. */
export const ZibsHeader = memo(function ZibsHeader({ imageURL, chatMode, ...feedback }: ZibsHeaderProps) {
  const { state, zibsNeeded } = feedback;
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const chat = useChatHandle();
  const openSheet = useOpenSheet();
  const cap = useCheerCardHeightCap();
  const textScale = useTextScale();
  // Held here, because the pushed balance can remove the buy row before the store has responded.
  const suggestion = useZibsHeaderOffer(zibsNeeded, chatMode);
  const isPlainText = state.type === 'error' && !state.blocksSending;

  function learnMore(): void {
    chat.dismissComposerKeyboard();
    openSheet(ZibsLearnMoreSheet, 'zibs', {});
  }
  return (
    <>
      <View
        style={[styles.card, { backgroundColor: colors.backgroundBody, maxHeight: cap ?? undefined }]}
        {...KEEP_FOCUS}
        testID="zibs-header"
      >
        <CardBody isCapped={cap !== null}>
          <View style={styles.row}>
            {isErrorState(state) && zibsNeeded === null && <IconWarning size={20} fillColor="textWarn" />}
            {imageURL && !isPlainText ? (
              <CoreImage src={imageURL} alt="" resizeMode="contain" style={styles.image} />
            ) : null}
            <View style={[styles.text, { minWidth: MIN_TEXT_WIDTH * textScale }]}>
              <FeedbackText {...feedback} />
            </View>
            <TextAction onPress={learnMore} testID="zibs-header-learn-more">
              {formatMessage(messages.learnMore)}
            </TextAction>
          </View>
          {zibsNeeded !== null && <BuyRow suggestion={suggestion} chatMode={chatMode} />}
          <BalanceBadgeRow hideBadge={isPlainText} />
        </CardBody>
      </View>
      <InSheetTheme>
        <ZibsProblemDialogs
          problem={suggestion.problem}
          onClose={suggestion.dismissProblem}
          testID="zibs-header"
        />
      </InSheetTheme>
    </>
  );
});
