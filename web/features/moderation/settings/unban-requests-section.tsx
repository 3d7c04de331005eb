import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { MissingContent, Section } from '../page-states';

const OWNER = { _: 'UnbanRequestsSettings' };

const UNBAN_REQUESTS_SETTINGS_QUERY = graphql(`
  query UnbanRequestsSettings($channelID: ID!) {
    channel(id: $channelID) {
      id
      unbanRequestsSettings {
        isEnabled
        cooldownMinutes
      }
    }
  }
`);

function describe(isEnabled: boolean, minutes: number): string {
  if (!isEnabled) return formatMessage("Banned users can't ask to be unbanned.", OWNER);
  return formatMessage(
    'Banned users can ask to be unbanned {minutes, plural, =0 {at once} one {after a minute} other {after # minutes}}.',
    { minutes },
    OWNER,
  );
}

export function UnbanRequestsSection({ channelID }: { channelID: string }) {
  const query = useQuery(UNBAN_REQUESTS_SETTINGS_QUERY, { variables: { channelID } });
  const settings = query.data?.channel?.unbanRequestsSettings;
  return (
    <Section title={formatMessage('Unban requests', OWNER)}>
      {settings ? (
        <TextElement color="alt-2">
          {describe(settings.isEnabled === true, settings.cooldownMinutes ?? 0)}
        </TextElement>
      ) : (
        <MissingContent query={query} />
      )}
    </Section>
  );
}
