import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { graphql } from '#app/graphql';
import { useMaybeFlagBoolean } from '#app/platform';
import { isSocialSharingBadgeDismissed, isSocialSharingBadgeEligible, SSB_FLAG } from '#app/pubsub';
import { useViewerStorage } from '#app/storage';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { CommunityHighlightEventType, useHighlightStack } from '../store';
import { socialSharingBadgeDismissal } from './dismissal';

/** Switches the card off, whatever its flag says. */
const HOTFIX_SKIP = true;

const CAN_VIEWERS_EXPORT_QUERY = graphql(`
  query CanViewersExportQuery($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      channel {
        id
        clipsSettings {
          isClipsCreationEnabled
          isViewerExportsEnabled
        }
      }
    }
  }
`);

export interface SocialSharingBadgePayload {
  channelID: string;
}

const socialSharingBadgeHighlightID = (channelId: string) => `social-sharing-badge-${channelId}`;

export const SocialSharingBadgeHighlightService = ({
  skip = HOTFIX_SKIP,
  ...host
}: HighlightServiceProps & { skip?: boolean }) => (skip ? null : <BadgeOffer {...host} />);

function BadgeOffer({ channelId, channelLogin }: HighlightServiceProps): null {
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  const isEnabled = useMaybeFlagBoolean(SSB_FLAG, false);
  const dismissals = useViewerStorage(socialSharingBadgeDismissal);
  const isPermanentlyDismissed =
    !dismissals.isSettled || isSocialSharingBadgeDismissed(dismissals.value, channelId);
  const { data, loading } = useQuery(CAN_VIEWERS_EXPORT_QUERY, {
    variables: { channelLogin },
    skip: !isEnabled || isPermanentlyDismissed || !channelLogin,
  });
  const canViewersExport = data?.user?.channel?.clipsSettings?.isViewerExportsEnabled ?? false;
  const isEligible = isSocialSharingBadgeEligible({
    isEnabled,
    loading,
    canViewersExport,
    isPermanentlyDismissed,
  });

  useEffect(() => {
    if (!isEligible) return;
    const id = socialSharingBadgeHighlightID(channelId);
    stack.pushHighlight({
      id,
      viewUUID: nextViewId('social-sharing-badge-view'),
      event: { type: CommunityHighlightEventType.SocialSharingBadge, payload: { channelID: channelId } },
    });
    return () => stack.removeHighlight(id);
  }, [isEligible, channelId, stack, nextViewId]);
  return null;
}
