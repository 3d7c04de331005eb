import { useDropsCampaignGroups } from '#web/features/drops';
import { Section, Value } from '../../scene';

export function Drops() {
  const { loading, ...groups } = useDropsCampaignGroups();
  return (
    <Section title="Drops">
      {Object.entries(groups).map(([group, campaigns]) => (
        <Value
          key={group}
          name={group}
          value={campaigns.map(({ name }) => name).join(', ') || (loading ? 'loading' : 'none')}
        />
      ))}
    </Section>
  );
}
