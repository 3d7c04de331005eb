import { useState } from 'react';
import {
  type CommunityGoal,
  type RewardOption,
  rewardEventProps,
  usePointsEvents,
} from '#app/community/channel-points';
import { goalEventProps } from '#app/community/channel-points/goals';
import { useOnScreenImpression } from '#app/components';
import { stackSections } from './section-impressions';

interface TrayItems {
  rewardOptions: readonly RewardOption[];
  powerUpOptions: readonly RewardOption[];
  communityGoals: readonly CommunityGoal[];
}

/** Reports each tile and goal once, when it scrolls into view. */
export function useTrayImpressions(viewId: string, items: TrayItems) {
  const { trackImpression } = usePointsEvents(viewId);
  const tracker = useOnScreenImpression({
    onImpression(id) {
      const lists = [
        items.rewardOptions.map(rewardEventProps),
        items.powerUpOptions.map(rewardEventProps),
        items.communityGoals.map(goalEventProps),
      ];
      for (const list of lists) {
        const position = list.findIndex((props) => props.reward_id === id);
        const props = list[position];
        if (props) trackImpression({ ...props, position, is_available: null, content_update_enabled: false });
      }
    },
  });
  const [sections] = useState(() => {
    const nextSection = stackSections(tracker);
    return { top: nextSection(), goals: nextSection(), rewards: nextSection(), powerUps: nextSection() };
  });
  return { containerProps: tracker.containerProps, sections };
}
