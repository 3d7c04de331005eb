/*
 * Draws the panel that a banned viewer gets in the chat: an optional heading, one message and at
 * most one button. The ban's rules live elsewhere: the `Ban` passed in carries the cover state,
 * the view to open and the button's lock, and `useBannedCoverMessage` turns that state into text.
 * A press only hands the view to `onOpenSheet`, so the parent decides how the sheet appears.
 */
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button, CoreText, IconBan, spacing } from '#app/components';
import { strikeTitles } from '../strike-titles';
import { banViewLabels } from '../unban-messages';
import type { BanSheetView } from './surface';
import type { Ban } from './use-ban';
import { useBannedCoverMessage } from './use-cover-message';

const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0100,
    padding: spacing.s0200,
  },
  action: { marginTop: spacing.s0100 },
});

interface BannedCoverProps {
  ban: Ban;
  /** False where the video's gate shows the same heading. */
  hasHeading: boolean;
  onOpenSheet(view: BanSheetView): void;
}

/** Stands in place of the transcript while the viewer is banned. */
export function BannedCover({ ban, hasHeading, onOpenSheet }: BannedCoverProps) {
  // Before the request's state has loaded, `cover` is provisional and already names a 'request'
  // button. That is why the button also waits for `isSettled`; otherwise it could appear and then
  // vanish once a pending request loads.
  const { cover, ctaSheetView: view } = ban;
  const { formatMessage } = useIntl();
  const message = useBannedCoverMessage(ban);
  return (
    <ScrollView contentContainerStyle={styles.content} testID="chat-banned-cover">
      {hasHeading && (
        <>
          <IconBan size={32} fillColor="textAlt2" />
          <CoreText bold textAlign="center" accessibilityRole="header">
            {formatMessage(strikeTitles.ban)}
          </CoreText>
        </>
      )}
      <CoreText color="alt-2" textAlign="center" tabularNums testID="chat-banned-cover-message">
        {message}
      </CoreText>
      {ban.isSettled && cover.ctaKind !== 'none' && (
        <View style={styles.action}>
          <Button
            disabled={view === 'form' && !ban.canRequestUnban}
            onPress={() => onOpenSheet(view)}
            testID="chat-banned-cover-cta"
          >
            {formatMessage(banViewLabels[view])}
          </Button>
        </View>
      )}
    </ScrollView>
  );
}
