/*
 * Draws the drops card above chat for the campaign that a highlight names. The payload carries
 * just the campaign's id; the reward, its progress and the button come from hooks, so the card can
 * change in place while its highlight stays the same. The top row holds the art, a headline, a
 * subheading and the action, if there is one, and the expanded body opens below it.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useNimboInfo } from '#app/commerce/nimbo';
import {
  Button,
  CoreImage,
  CoreText,
  createThemeStyles,
  IconDrops,
  spacing,
  useTheme,
} from '#app/components';
import { useChannel, useVisitImpression } from '#app/theatre-session';
import { HighlightChrome, HighlightHeader, type HighlightRendererProps } from '../../highlights';
import { useDropsHighlightContext } from '../context';
import { useFeaturedDrop, useFeaturedDropAction } from '../controller';
import { type FeaturedDrop, groupsById, nimboCopyVariant, resolveDropDisplayName } from '../model';
import { DropsExpandedBody } from './expanded-body';
import type { DropsHighlightPayload } from './service';
import { headlineFor, messages } from './texts';

/** Reports each claimable reward that the card shows. */
function useClaimableImpression(drop: FeaturedDrop | null): void {
  const { id: channelId } = useChannel();
  // The id is null unless the drop can be claimed. A drop that becomes claimable while the card is
  // open thus changes the key from null to its group's id.
  const groupId = drop?.isClaimable ? drop.rewardGroupID : null;
  useVisitImpression('drops_client_claimable_impression', groupId, {
    ui_context: 'chat',
    channel_id: channelId,
    campaign_id: drop?.campaignID,
    drop_id: groupId,
  });
}

function Subheading({ drop, isFolded }: { drop: FeaturedDrop; isFolded: boolean }) {
  const { formatMessage } = useIntl();
  const { displayName: channelName } = useChannel();
  const { displayCampaigns, currentCategory } = useDropsHighlightContext();
  // The channel's name and category stand after the spread, so they win over fields of the same
  // name in the drop.
  const displayName = resolveDropDisplayName({ ...drop, channelName, currentCategory });
  // Just the first reward of the group decides between the badge and the drop wording. If the
  // group isn't among the displayed campaigns, the plain drop wording is used.
  const reward = groupsById(displayCampaigns).get(drop.rewardGroupID ?? '')?.rewards?.[0];
  const kind = reward?.distributionType === 'BADGE' ? messages.badgeReward : messages.drop;
  // An empty display name would leave a space in front of "Drop", which trim removes.
  const parts = [formatMessage(kind, { displayName }).trim()];
  // With the name "Capes" and a moreCount of 2 the line reads "Capes Drop · +2 more". The no-break
  // space ties the dot to the text before it, so a wrap can't put the dot first on a line.
  if (drop.moreCount > 0) parts.push(formatMessage(messages.more, { count: drop.moreCount }));
  return (
    <CoreText type="caption" color="alt-2" numberOfLines={isFolded ? 1 : 2}>
      {parts.join('\u00a0· ')}
    </CoreText>
  );
}

/**
 * The card hands its own props on to HighlightChrome, so the controls there act on this highlight.
 * It gives a label for expanding just while it is folded.
 */
export function DropsHighlightRenderer(card: HighlightRendererProps<DropsHighlightPayload>) {
  const { highlight, expanded } = card;
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  // The service calls this hook without an id to find a campaign. The card passes the id from its
  // payload, because it must stay with the campaign that it was pushed for.
  const drop = useFeaturedDrop(highlight.event.payload.campaignID);
  const action = useFeaturedDropAction(drop);
  const { isLoggedIn } = useDropsHighlightContext();
  // The argument is true just for a logged-in viewer whose drop requires NIMBO. The texts use the
  // answer for that requirement alone.
  const { hasNimbo, freeTrialDays } = useNimboInfo(isLoggedIn && drop?.requirementType === 'NIMBO');
  useClaimableImpression(drop);
  // This return has to stay below the hooks: React needs the same hooks in each render, and the
  // drop may go or come back while the card is mounted.
  if (!drop) return null;

  const hasFreeTrial = freeTrialDays !== undefined;
  return (
    <View style={styles.card} testID="highlight-drops">
      <View style={styles.top}>
        <HighlightHeader style={styles.shrinking}>
          <View style={styles.header}>
            <View style={styles.art}>
              {!!drop.iconURL && (
                <CoreImage src={drop.iconURL} alt={intl.formatMessage(messages.icon)} style={styles.image} />
              )}
              <View style={styles.badge}>
                <IconDrops size={14} />
              </View>
            </View>
            <View style={styles.shrinking}>
              <CoreText bold numberOfLines={expanded ? undefined : 2} testID="highlight-drops-headline">
                {headlineFor(drop, hasNimbo, hasFreeTrial, intl, action?.kind === 'connect')}
              </CoreText>
              <Subheading drop={drop} isFolded={!expanded} />
            </View>
          </View>
        </HighlightHeader>
        {action && (
          <Button size="small" onPress={action.run} testID="highlight-drops-action">
            {action.label}
          </Button>
        )}
        <HighlightChrome
          {...card}
          expandAccessibilityLabel={expanded ? undefined : intl.formatMessage(messages.options)}
          dismissAccessibilityLabel={intl.formatMessage(messages.dismissMessage)}
        />
      </View>
      {expanded && (
        <DropsExpandedBody
          drop={drop}
          nimboVariant={nimboCopyVariant(hasNimbo, hasFreeTrial)}
          onDismiss={card.onDismiss}
        />
      )}
    </View>
  );
}

/**
 * The zero minWidth lets the text column become narrower than its content, so a long reward name
 * is cut and doesn't push the button out of the row. The badge is a circle, as its radius is half
 * of its width, and overhangs the art by 2 at the right and 4 at the bottom.
 */
const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    card: { gap: spacing.s0100 },
    top: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
    header: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
    shrinking: { flex: 1, minWidth: 0 },
    art: { width: 40, height: 40, borderRadius: radii.medium, backgroundColor: colors.backgroundAlt },
    image: { width: '100%', height: '100%', borderRadius: radii.medium },
    badge: {
      position: 'absolute',
      right: -2,
      bottom: -4,
      width: 20,
      height: 20,
      borderRadius: 10,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.backgroundElevation1,
    },
  }),
);
