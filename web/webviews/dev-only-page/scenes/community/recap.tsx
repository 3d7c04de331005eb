/*
 * Shows the logged-in viewer's avatar and name next to a thumbnail of each recap asset, labelled
 * with its key.
 */
import { useQuery } from '@apollo/client/react';
import { Avatar } from '#web/core-ui/images';
import { RECAP_ASSETS, RECAP_USER_QUERY } from '#web/features/annual-recap';
import { Section, Value } from '../../scene';
import { Row } from '../../specimen';

export function Recap() {
  // Undefined while loading and nullish without a user, so the avatar gets no source and the name
  // reads "nobody" in both cases.
  const viewer = useQuery(RECAP_USER_QUERY).data?.currentUser;
  return (
    <Section title="Annual recap">
      <Row>
        <Avatar size={40} src={viewer?.profileImageURL} userLogin={viewer?.login ?? undefined} alt="" />
        <Value name="recap viewer" value={viewer?.displayName ?? 'nobody'} />
      </Row>
      <Row>
        {Object.entries(RECAP_ASSETS).map(([name, src]) => (
          <img key={name} src={src} alt={name} title={name} width={40} height={40} loading="lazy" />
        ))}
      </Row>
    </Section>
  );
}
