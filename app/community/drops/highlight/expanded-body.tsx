/*
 * Draws the part of the drops card that unfolds: how to earn the rewards, when the campaign ends,
 * and up to two buttons. The first button either hides the campaign for good or just dismisses
 * this card, depending on the viewer and the campaign. The second leads to the drops panel or to
 * the campaign's page, and is left out for a logged-out viewer if there is no page.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, spacing } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { useDropsHighlightContext } from '../context';
import { openDropsLink } from '../controller';
import type { FeaturedDrop, NimboCopyVariant } from '../model';
import { bodyFor, messages } from './texts';
import { useHideCampaign } from './use-hide-campaign';

interface DropsExpandedBodyProps {
  drop: FeaturedDrop;
  nimboVariant: NimboCopyVariant;
  /**
   * Runs just if the campaign can't be hidden for good. The hiding function doesn't call it, but
   * changes the campaign in the cache.
   */
  onDismiss(): void;
}

export function DropsExpandedBody({ drop, nimboVariant, onDismiss }: DropsExpandedBodyProps) {
  const intl = useIntl();
  const { displayName } = useChannel();
  const { isLoggedIn, displayCampaigns, openDropsPanel } = useDropsHighlightContext();
  // As a hook this runs in each render, even if the button will only dismiss. Nothing is sent
  // before the returned function is called.
  const hide = useHideCampaign(drop.campaignID);
  const canHide = isLoggedIn && drop.isPermanentlyDismissible;
  const detailsURL = displayCampaigns.find(({ id }) => id === drop.campaignID)?.detailsURL;
  // Date.parse gives NaN for a text that it can't read. The line with the end date is then left
  // out.
  const endsAt = Date.parse(drop.endDate);
  return (
    <View style={styles.body} testID="highlight-drops-body">
      <CoreText>{bodyFor(drop, displayName, nimboVariant, intl)}</CoreText>
      {!Number.isNaN(endsAt) && (
        <CoreText type="caption" color="alt-2">
          {intl.formatMessage(messages.endsOn, {
            date: intl.formatDate(endsAt, { month: 'long', day: 'numeric' }),
          })}
        </CoreText>
      )}
      <View style={styles.actions}>
        <Action
          label={intl.formatMessage(canHide ? messages.neverAgain : messages.dismiss)}
          onPress={canHide ? hide : onDismiss}
        />
        {(isLoggedIn || !!detailsURL) && (
          <Action
            label={intl.formatMessage(messages.viewDetails)}
            // The panel shows a viewer's progress, so without a viewer the campaign's page opens.
            onPress={isLoggedIn ? openDropsPanel : () => openDropsLink(detailsURL)}
          />
        )}
      </View>
    </View>
  );
}

/**
 * Both wrappers have the same flex, so two buttons share the row equally and a single one fills
 * it.
 */
const Action = ({ label, onPress }: { label: string; onPress(): void }) => (
  <View style={styles.action}>
    <Button size="small" variant="secondary" fullWidth onPress={onPress}>
      {label}
    </Button>
  </View>
);

const styles = StyleSheet.create({
  body: { gap: spacing.s0100 },
  actions: { flexDirection: 'row', gap: spacing.s0100 },
  action: { flex: 1 },
});
