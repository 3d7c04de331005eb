/*
 * Decides what the sheet shows: a notice, a load failure, a spinner or one of the two pages. The
 * loaded data becomes an offer with a known balance and at least one cheermote group, so the pages
 * needn't check for either. Which page is up is shared state, set by the header's back button and
 * the cheer page.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { closeQuickCheering, setQuickCheerPage, useQuickCheerPage } from '#app/commerce/quick-cheering';
import {
  CoreText,
  defineMessages,
  LoadFailure,
  LoadingSpinner,
  spacing,
  useKeyboardUp,
} from '#app/components';
import { useChannel } from '#app/theatre-session';
import { CheeringAddMessagePage } from './add-message/page';
import { CheerPage } from './cheer/page';
import { QuickCheerHeader } from './header';
import type { CheerSender, QuickCheerOffer } from './types';
import { useQuickCheer } from './use-quick-cheer';
import { useQuickCheerData } from './use-quick-cheer-data';

const messages = defineMessages({
  ownChannel: { id: 'QuickCheer.ownChannel', defaultMessage: "You can't cheer in your own channel." },
  unavailable: { id: 'QuickCheer.unavailable', defaultMessage: 'Cheering is not available here.' },
  failed: { id: 'QuickCheer.failed', defaultMessage: "Cheering didn't load" },
});

/** The pages share a height in portrait, which also makes room for the insufficient-Zibs card. */
const PORTRAIT_HEIGHT = 420;

interface QuickCheeringSurfaceProps {
  channelID: string;
  currentUserID: string;
  sender: CheerSender;
  isLandscape: boolean;
  onGetZibs(): void;
}

/** The content of the quick cheering sheet. */
export function QuickCheeringSurface({ onGetZibs, ...props }: QuickCheeringSurfaceProps) {
  const { channelID, currentUserID, isLandscape } = props;
  const { formatMessage } = useIntl();
  const { status, retry, groups, zibsBalance, ...rules } = useQuickCheerData(channelID, useChannel().login);
  const isAddingMessage = useQuickCheerPage() === 'add-message';
  const { bottom } = useSafeAreaInsets();
  const isKeyboardUp = useKeyboardUp();
  // A raised keyboard covers the bottom inset, so the padding is dropped. Otherwise s0150 is the
  // least, for screens with a small inset or none.
  const paddingBottom = isKeyboardUp ? 0 : Math.max(bottom, spacing.s0150);

  // The order matters. A viewer's own channel is settled first, whatever the data is doing. The
  // error check comes before the one for a missing balance, because a failed load without a
  // balance would otherwise show the spinner with no way to retry.
  function renderContent() {
    // Taking the first group apart lets the check on first prove that the list isn't empty. The
    // offer then rebuilds the list in the same order.
    const [first, ...others] = groups;
    if (channelID === currentUserID) return <Notice text={formatMessage(messages.ownChannel)} />;
    if (status === 'error')
      return (
        <LoadFailure text={formatMessage(messages.failed)} onRetry={retry} testID="quick-cheer-failed" />
      );
    if (status === 'loading' || zibsBalance === null) {
      return (
        <View style={styles.centred}>
          <LoadingSpinner />
        </View>
      );
    }
    if (!first) return <Notice text={formatMessage(messages.unavailable)} />;
    return <Pages {...props} offer={{ ...rules, zibsBalance, groups: [first, ...others] }} />;
  }
  // The padding is added to the fixed height because a height in React Native includes padding.
  // With 34 of padding the surface is 454 high and its content still has 420. In landscape it
  // fills the sheet instead.
  return (
    <View
      style={[
        styles.surface,
        { paddingBottom },
        isLandscape ? styles.fill : { height: PORTRAIT_HEIGHT + paddingBottom },
      ]}
    >
      {/* A sideways keyboard leaves room for little more than the field. */}
      {!(isLandscape && isKeyboardUp) && (
        <QuickCheerHeader
          zibsBalance={zibsBalance}
          onBack={isAddingMessage ? () => setQuickCheerPage('cheer') : undefined}
          onGetZibs={onGetZibs}
          onClose={closeQuickCheering}
        />
      )}
      {renderContent()}
    </View>
  );
}

/**
 * useQuickCheer needs a complete offer, so it is called here and not in the surface. Sitting above
 * the choice of page, its state survives a move to the message page and back. It is lost when the
 * surface falls back to a spinner, a failure or a notice, since that unmounts this component.
 */
function Pages(props: Omit<QuickCheeringSurfaceProps, 'onGetZibs'> & { offer: QuickCheerOffer }) {
  const { offer, sender, isLandscape, channelID } = props;
  const quickCheer = useQuickCheer(props);
  return useQuickCheerPage() === 'add-message' ? (
    <CheeringAddMessagePage
      channelID={channelID}
      offer={offer}
      group={quickCheer.group}
      isSending={sender.sending}
      isLandscape={isLandscape}
      onSend={quickCheer.sendWithMessage}
    />
  ) : (
    <CheerPage offer={offer} quickCheer={quickCheer} isSending={sender.sending} />
  );
}

const Notice = ({ text }: { text: string }) => (
  <View style={styles.centred} testID="quick-cheer-notice">
    <CoreText muted textAlign="center">
      {text}
    </CoreText>
  </View>
);

const styles = StyleSheet.create({
  surface: { flexShrink: 1, gap: spacing.s0100 },
  fill: { flex: 1 },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.s0150 },
});
