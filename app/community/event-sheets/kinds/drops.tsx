import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { Button, CoreImage, CoreText, defineMessages, radii, Title } from '#app/components';
import { openDropsLink, useDropsHighlightContext, useFeaturedDrop, useFeaturedDropAction } from '../../drops';
import { boldChunk } from '../../highlights/notice';
import {
  type EventSheetFragment,
  type EventSheetProps,
  SheetActions,
  SheetCountdownBar,
  SheetRow,
} from '../contract';

const dropsSheetMessages = defineMessages({
  watchHeadline: { id: 'DropsSheet.watchHeadline', defaultMessage: 'Watch to earn Drops!' },
  subHeadline: { id: 'DropsSheet.subHeadline', defaultMessage: 'Subscribe to earn Drops!' },
  watchBody: {
    id: 'DropsSheet.watchBody',
    defaultMessage: 'Get rewards by watching {channel} in <bold>{game}</bold>.',
  },
  subBody: {
    id: 'DropsSheet.subBody',
    defaultMessage:
      'Get rewards by purchasing or gifting subscriptions to {channel}’s channel while they’re live in <bold>{game}</bold>.',
  },
  viewDetails: { id: 'DropsSheet.viewDetails', defaultMessage: 'View Details' },
  endsOn: { id: 'DropsSheet.endsOn', defaultMessage: 'Ends on {date}.' },
  progressAway: { id: 'DropsSheet.progressAway', defaultMessage: 'Keep it up! You are {percent}% away.' },
  giftSubscription: { id: 'DropsSheet.giftSubscription', defaultMessage: 'Gift a subscription' },
  countdownLabel: { id: 'DropsSheet.countdownLabel', defaultMessage: 'Drops time remaining' },
});

const styles = StyleSheet.create({ icon: { width: 56, height: 56, borderRadius: radii.medium } });

function DropsSheet({
  event: { payload, countdown },
  session,
  onClose,
  closeThen,
}: EventSheetProps<'drops'>) {
  const { formatMessage, formatDate } = useIntl();
  const drops = useDropsHighlightContext();
  const featured = useFeaturedDrop(payload.campaignID);
  const action = useFeaturedDropAction(featured);
  const needsSub = featured ? featured.requirementType === 'SUB' : payload.includesSubRequirement;
  const game = payload.gameName || drops.currentCategory?.displayName;
  const endMs = Date.parse(payload.endDate ?? '');
  const percent = featured && !featured.isClaimable ? featured.progressPercentAway : 0;
  const icon = featured?.iconURL || payload.campaignIconURL;
  const { detailsURL } = payload;
  return (
    <>
      <SheetRow
        start={
          icon ? (
            <CoreImage src={icon} alt={featured?.rewardName ?? payload.dropName} style={styles.icon} />
          ) : null
        }
      >
        <Title size="title">
          {formatMessage(needsSub ? dropsSheetMessages.subHeadline : dropsSheetMessages.watchHeadline)}
        </Title>
        {!!game && (
          <CoreText>
            {formatMessage(needsSub ? dropsSheetMessages.subBody : dropsSheetMessages.watchBody, {
              channel: payload.channelDisplayName || session.channelLogin,
              game,
              bold: boldChunk,
            })}
          </CoreText>
        )}
        {percent > 0 && percent < 100 && (
          <CoreText color="alt">{formatMessage(dropsSheetMessages.progressAway, { percent })}</CoreText>
        )}
        {!Number.isNaN(endMs) && (
          <CoreText type="caption" color="alt-2">
            {formatMessage(dropsSheetMessages.endsOn, { date: formatDate(endMs, { dateStyle: 'medium' }) })}
          </CoreText>
        )}
      </SheetRow>
      <SheetActions>
        {(drops.isLoggedIn || !!detailsURL) && (
          <Button
            fullWidth
            variant="secondary"
            onPress={() => closeThen(detailsURL ? () => openDropsLink(detailsURL) : drops.openDropsPanel)}
            testID="events-bar-drops-sheet-details"
          >
            {formatMessage(dropsSheetMessages.viewDetails)}
          </Button>
        )}
        {action && (
          <Button
            fullWidth
            onPress={() => (action.kind === 'claim' ? action.run() : closeThen(action.run))}
            testID="events-bar-drops-sheet-action"
          >
            {action.kind === 'gift' ? formatMessage(dropsSheetMessages.giftSubscription) : action.label}
          </Button>
        )}
      </SheetActions>
      <SheetCountdownBar
        countdown={countdown}
        accessibilityLabel={formatMessage(dropsSheetMessages.countdownLabel)}
        onComplete={onClose}
      />
    </>
  );
}

export const dropsSheetFragment: EventSheetFragment<'drops'> = { content: DropsSheet };
