import { useIntl } from 'react-intl';
import { Button, CoreText, defineMessages, IconClip } from '#app/components';
import { useTrack } from '#app/platform';
import { SOCIAL_SHARING_BADGE_GLOBAL_KEY } from '#app/pubsub';
import { useViewerStorage } from '#app/storage';
import { useVisitImpression } from '#app/theatre-session';
import { NoticeActions, NoticeCard } from '../notice';
import type { HighlightRendererProps } from '../registry';
import { socialSharingBadgeDismissal } from './dismissal';
import type { SocialSharingBadgePayload } from './service';

const PROMOTION = { promotion_name: 'social_sharing_badge', promotion_version: 1 };

const messages = defineMessages({
  title: { id: 'SocialSharingBadge.title', defaultMessage: 'Share clips, earn a badge' },
  subtitle: { id: 'SocialSharingBadge.subtitle', defaultMessage: 'This channel lets you export its clips.' },
  explanation: {
    id: 'SocialSharingBadge.explanation',
    defaultMessage: 'Clip a moment of this stream and post it elsewhere to earn the Clips chat badge.',
  },
  hideHere: { id: 'SocialSharingBadge.hideHere', defaultMessage: 'Hide on this channel' },
  hideEverywhere: { id: 'SocialSharingBadge.hideEverywhere', defaultMessage: 'Hide everywhere' },
});

export function SocialSharingBadgeHighlightRenderer(card: HighlightRendererProps<SocialSharingBadgePayload>) {
  const { channelID } = card.highlight.event.payload;
  const { formatMessage } = useIntl();
  const track = useTrack();
  const dismissals = useViewerStorage(socialSharingBadgeDismissal);
  useVisitImpression('generic_promotion_banner_impression', channelID, {
    ...PROMOTION,
    channel_id: channelID,
  });

  function hide(action: string, key: string) {
    track('generic_promotion_banner_click', { ...PROMOTION, channel_id: channelID, action });
    dismissals.changeValue((before) => ({ ...before, [key]: true }));
  }

  return (
    <NoticeCard
      card={card}
      picture={<IconClip size={24} fillColor="textLink" />}
      title={formatMessage(messages.title)}
      subtitle={formatMessage(messages.subtitle)}
      testID="highlight-social-sharing-badge"
    >
      <CoreText color="alt-2">{formatMessage(messages.explanation)}</CoreText>
      <NoticeActions>
        <Button size="small" variant="secondary" onPress={() => hide('hide_channel', channelID)}>
          {formatMessage(messages.hideHere)}
        </Button>
        <Button size="small" variant="text" onPress={() => hide('hide_all', SOCIAL_SHARING_BADGE_GLOBAL_KEY)}>
          {formatMessage(messages.hideEverywhere)}
        </Button>
      </NoticeActions>
    </NoticeCard>
  );
}
