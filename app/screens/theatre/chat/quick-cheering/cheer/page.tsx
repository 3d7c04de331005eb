/*
 * Renders the page where a viewer picks a cheermote and taps an amount, with a footer that follows
 * the progress of the cheer. The state comes from the quickCheer object that the parent passes in;
 * the page keeps none of its own and sends taps back through that object's callbacks. The footer
 * shows the first that applies of the running countdown, a spinner while sending, the
 * confirmation, and the button that leads to the message page.
 */
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import { setQuickCheerPage } from '#app/commerce/quick-cheering';
import {
  Button,
  CoreText,
  DoubleTapShield,
  defineMessages,
  IconCheck,
  LoadingSpinner,
  StatusText,
  spacing,
} from '#app/components';
import { messages as shared } from '../messages';
import type { QuickCheerOffer } from '../types';
import { COUNTDOWN_MS, type QuickCheer } from '../use-quick-cheer';
import { CheermoteRow } from './cheermote-row';
import { PENDING_BAR_HEIGHT, PendingCheerBar } from './pending-bar';
import { CheermoteTierGrid } from './tier-grid';

const messages = defineMessages({
  pending: {
    id: 'QuickCheer.pending',
    defaultMessage: 'Cheering {zibs, plural, one {# Zib} other {# Zibs}}',
  },
  // The channel has raised the least amount that it accepts while the viewer's cheer was counting down.
  minimumRaised: {
    id: 'QuickCheer.minimumRaised',
    defaultMessage:
      "This channel now asks for at least {zibs, plural, one {# Zib} other {# Zibs}}, so your cheer wasn't sent.",
  },
});

interface CheerPageProps {
  offer: QuickCheerOffer;
  quickCheer: QuickCheer;
  isSending: boolean;
}

/** Quick cheer's first page: the cheermotes, the amounts, and below them what is being sent. */
export function CheerPage({ offer, quickCheer, isSending }: CheerPageProps) {
  const { formatMessage } = useIntl();
  const { selection, group, pending, sentZibs } = quickCheer;

  // The order of the checks is the priority: a stack that is counting down wins over a send in
  // flight, and that wins over the last sent amount. Reordering them could hide the only control
  // that cancels a pending cheer.
  function renderFooter() {
    // heldSinceMs is null while the countdown runs, so a timestamp in it, even 0, shows the bar as
    // paused.
    if (pending) {
      return (
        <PendingCheerBar
          startedAtMs={pending.startedAtMs}
          durationMs={COUNTDOWN_MS}
          paused={pending.heldSinceMs !== null}
          label={formatMessage(messages.pending, { zibs: pending.totalZibs })}
          onCancel={quickCheer.cancel}
          onHold={quickCheer.hold}
          onRelease={quickCheer.release}
        />
      );
    }
    if (isSending)
      return (
        <View style={styles.status}>
          <LoadingSpinner />
        </View>
      );
    if (sentZibs !== null) {
      return (
        <View style={styles.status} testID="quick-cheer-sent">
          <IconCheck size={20} fillColor="textSuccess" />
          <CoreText bold>{formatMessage(shared.sent, { zibs: sentZibs })}</CoreText>
        </View>
      );
    }
    return (
      <Button
        variant="secondary"
        size="large"
        fullWidth
        onPress={() => setQuickCheerPage('add-message')}
        testID="quick-cheer-add-message"
      >
        {formatMessage(shared.addMessage)}
      </Button>
    );
  }
  return (
    <>
      <CheermoteRow
        cheermotes={offer.groups}
        selectedPrefix={group.prefix}
        onSelect={quickCheer.selectCheermote}
      />
      <ScrollView style={styles.tiers}>
        <CheermoteTierGrid tiers={group.tiers} selection={selection} onTierPress={quickCheer.tapTier} />
        {/* A new minimum puts other amounts under the finger. */}
        <DoubleTapShield content={offer.minZibsForChannel} />
      </ScrollView>
      {quickCheer.wasTooSmall && (
        <StatusText type="caption" color="error" textAlign="center" testID="quick-cheer-minimum-raised">
          {formatMessage(messages.minimumRaised, { zibs: offer.minZibsForChannel })}
        </StatusText>
      )}
      <View style={styles.footer}>{renderFooter()}</View>
    </>
  );
}

/**
 * The negative margin offsets the s0050 padding of the grid's cells, so the outer tiles line up
 * with the content around them. The footer reserves the least height of the pending bar, so
 * changing from the bar to the lower spinner row doesn't resize the list above.
 */
const styles = StyleSheet.create({
  tiers: { flex: 1, marginHorizontal: -spacing.s0050 },
  footer: { minHeight: PENDING_BAR_HEIGHT, justifyContent: 'center' },
  status: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.s0100 },
});
