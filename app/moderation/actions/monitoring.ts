/*
 * Changes a chatter's low-trust treatment and brings the cached one into line. The change picks an
 * entry of `CHANGES`, which supplies the treatment to send and the texts for success and refusal.
 * The request goes through `saveLatest`; its outcome first decides what happens to the cache and
 * is then turned into a notice for the moderator.
 */
import type { ApolloClient } from '@apollo/client';
import { querySaved } from '#app/graphql';
import { noop, saveLatest } from '#app/platform';
import {
  type Formatter,
  LOW_TRUST_USER_PROPERTIES_QUERY,
  type LowTrustTreatment,
  monitorErrorMessage,
  monitorSuccess,
  restrictErrorMessage,
  restrictSuccess,
  UPDATE_LOW_TRUST_TREATMENT_MUTATION,
  unmonitorErrorMessage,
  unmonitorSuccess,
  unrestrictErrorMessage,
  unrestrictSuccess,
} from '../operations';
import { type ChangeOutcome, withNotice } from './outcome';

/**
 * `unmonitor` and `unrestrict` send the same treatment, NONE, and differ only in their texts.
 */
const CHANGES = {
  monitor: { treatment: 'ACTIVE_MONITORING', success: monitorSuccess, refusal: monitorErrorMessage },
  unmonitor: { treatment: 'NONE', success: unmonitorSuccess, refusal: unmonitorErrorMessage },
  restrict: { treatment: 'RESTRICTED', success: restrictSuccess, refusal: restrictErrorMessage },
  unrestrict: { treatment: 'NONE', success: unrestrictSuccess, refusal: unrestrictErrorMessage },
} as const;

export type MonitoringChange = keyof typeof CHANGES;

interface MonitoringTarget {
  channelID: string;
  login: string;
  userID: string;
}

/** Changes how closely moderators watch a chatter, and updates the cached treatment. */
export async function changeMonitoring(
  client: ApolloClient,
  intl: Formatter,
  change: MonitoringChange,
  { channelID, login, userID }: MonitoringTarget,
): Promise<ChangeOutcome & { treatment: LowTrustTreatment }> {
  const { treatment, success, refusal } = CHANGES[change];
  const properties = {
    query: LOW_TRUST_USER_PROPERTIES_QUERY,
    variables: { channelID, targetUserID: userID },
  };
  // The four changes to one chatter in one channel share a subject, such as low-trust/900/42,
  // because they set the same value.
  const outcome = await saveLatest({
    subject: `low-trust/${channelID}/${userID}`,
    value: treatment,
    async send() {
      const { data } = await client.mutate({
        mutation: UPDATE_LOW_TRUST_TREATMENT_MUTATION,
        variables: { input: { channelID, targetID: userID, treatment } },
      });
      return data?.updateLowTrustUserTreatment;
    },
    unchangedCode: 'INVALID_UPDATE',
  });
  if (outcome.status === 'done') {
    const { payload } = outcome;
    // A payload is written straight into the cache. Without one the change still counts as done,
    // so the treatment is queried again in the background, and a failure of that query doesn't
    // affect the result.
    if (payload) client.writeQuery({ ...properties, data: { lowTrustUserProperties: payload.properties } });
    else void querySaved(client, properties).catch(noop);
  }
  const noticed = withNotice(outcome, success(intl, login), (code) => refusal(intl, login, code));
  // This is the treatment that was asked for, also when `isDone` is false.
  return { ...noticed, treatment };
}
