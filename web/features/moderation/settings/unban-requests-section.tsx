/*
 * Renders the switch for unban requests and the choice of how long a banned user must wait. The
 * query supplies the saved settings, and useAutosave holds the choices that are still on their way
 * and sends them through the mutation. The query and the mutation read the same fragment, channel
 * id included, so Apollo can merge a saved answer into the cached channel that the query shows.
 */
import { useMutation, useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { FormGroup, LabeledControlRow, Select } from '#web/core-ui/forms';
import { formatMessage } from '#web/platform';
import { MissingContent, Section, useAutosave } from '../page-states';

const OWNER = { _: 'UnbanRequestsSettings' };
const COOLDOWNS_MINUTES = [0, 10, 60, 1440, 10_080];

graphql(`
  fragment PortalUnbanRequestsSettings on Channel {
    id
    unbanRequestsSettings {
      isEnabled
      cooldownMinutes
    }
  }
`);

const UNBAN_REQUESTS_SETTINGS_QUERY = graphql(`
  query UnbanRequestsSettings($channelID: ID!) {
    channel(id: $channelID) {
      ...PortalUnbanRequestsSettings
    }
  }
`);

const UPDATE_MUTATION = graphql(`
  mutation UpdateUnbanRequestsSettings($input: UpdateUnbanRequestsSettingsInput!) {
    updateUnbanRequestsSettings(input: $input) {
      channel {
        ...PortalUnbanRequestsSettings
      }
    }
  }
`);

/**
 * One save may carry just some of these fields, since each control passes only its own to change.
 */
interface UnbanRequestsChanges {
  isEnabled: boolean;
  cooldownMinutes: number;
}

/** Describes a cooldown in the largest unit that needs no rounding. */
function describeCooldown(minutes: number): string {
  // Zero must be tested first, as it is also a whole number of days. After that the larger unit
  // goes first: 1440 gives one day, 60 gives one hour, and 90 is 1.5 hours, so it stays 90
  // minutes.
  const hours = minutes / 60;
  const days = hours / 24;
  if (minutes === 0) return formatMessage('At once', OWNER);
  if (Number.isInteger(days))
    return formatMessage('After {days, plural, one {a day} other {# days}}', { days }, OWNER);
  if (Number.isInteger(hours))
    return formatMessage('After {hours, plural, one {an hour} other {# hours}}', { hours }, OWNER);
  return formatMessage('After {minutes, plural, one {a minute} other {# minutes}}', { minutes }, OWNER);
}

/** Whether banned users may ask to be unbanned, and how soon. */
export function UnbanRequestsSection({ channelID }: { channelID: string }) {
  const query = useQuery(UNBAN_REQUESTS_SETTINGS_QUERY, { variables: { channelID } });
  const [update] = useMutation(UPDATE_MUTATION);
  const { unsaved, change } = useAutosave<UnbanRequestsChanges>(async (changes) => {
    const { data } = await update({ variables: { input: { channelID, ...changes } } });
    // An answer without a channel counts as a failed save. A rejected mutation isn't caught here
    // and passes on to useAutosave.
    return Boolean(data?.updateUnbanRequestsSettings?.channel);
  }, query.refetch);
  const saved = query.data?.channel?.unbanRequestsSettings;
  // The comparison binds tighter than ??, so a pending false is kept and doesn't fall through to
  // the saved value. The same operator below keeps a pending cooldown of 0.
  const isEnabled = unsaved.isEnabled ?? saved?.isEnabled === true;
  const cooldown = unsaved.cooldownMinutes ?? saved?.cooldownMinutes ?? 0;
  // A cooldown outside the standard list still needs an option to match the Select's value. A
  // saved 30 gives 0, 10, 30, 60, 1440, 10080, while the Set removes a repeated standard value.
  // The comparator is needed because the default sort compares numbers as text.
  const choices = [...new Set([...COOLDOWNS_MINUTES, cooldown])].sort((a, b) => a - b);
  return (
    <Section title={formatMessage('Unban requests', OWNER)}>
      {saved ? (
        <>
          <LabeledControlRow
            type="toggle"
            checked={isEnabled}
            onChange={({ target }) => change({ isEnabled: target.checked })}
          >
            {formatMessage('Banned users can ask to be unbanned', OWNER)}
          </LabeledControlRow>
          {isEnabled && (
            <FormGroup label={formatMessage('How soon after the ban', OWNER)}>
              <Select
                value={String(cooldown)}
                onChange={({ target }) => change({ cooldownMinutes: Number(target.value) })}
              >
                {choices.map((minutes) => (
                  <option key={minutes} value={minutes}>
                    {describeCooldown(minutes)}
                  </option>
                ))}
              </Select>
            </FormGroup>
          )}
        </>
      ) : (
        <MissingContent query={query} />
      )}
    </Section>
  );
}
