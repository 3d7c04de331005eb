/*
 * Prints the upsell deep link and the trial status, with a button that fetches the current user.
 */
import { TOP_NAV_CURRENT_USER_QUERY, useNimboTrialStatus, useUpsellDeepLink } from '#web/features/commerce';
import { pageCore } from '#web/platform';
import { Action, Section, Value } from '../../scene';

/**
 * Waits for the response but returns nothing. 'network-only' asks the server even if the answer is
 * cached.
 */
async function loadCurrentUser(): Promise<void> {
  await pageCore.graphql.query({ query: TOP_NAV_CURRENT_USER_QUERY, fetchPolicy: 'network-only' });
}

export function Upsell() {
  const link = useUpsellDeepLink({ content: 'dev_only_page' });
  const trial = useNimboTrialStatus();
  return (
    <Section title="Upsell">
      <Value name="deep link" value={link} />
      <Action label="Load the current user" run={loadCurrentUser} />
      <Value name="trial" value={trial} />
    </Section>
  );
}
