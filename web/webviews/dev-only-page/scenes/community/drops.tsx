/*
 * Prints one line of campaign names for each group the hook returns. An empty group reads
 * "loading" first, then "failed to load" or "none".
 */
import { use } from 'react';
import { DropsCampaignsContext, useDropsCampaignGroups } from '#web/features/drops';
import { Section, Value } from '../../scene';

export function Drops() {
  const { loading, ...groups } = useDropsCampaignGroups();
  // Needs the campaigns provider above it, which the community scene supplies.
  const { hasLoadFailed } = use(DropsCampaignsContext.Context);
  const emptyText = hasLoadFailed ? 'failed to load' : 'none';
  return (
    <Section title="Drops">
      {Object.entries(groups).map(([group, campaigns]) => (
        <Value
          key={group}
          name={group}
          value={campaigns.map(({ name }) => name).join(', ') || (loading ? 'loading' : emptyText)}
        />
      ))}
    </Section>
  );
}
