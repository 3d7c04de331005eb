import type { ApolloClient } from '@apollo/client';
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
import { type ChangeOutcome, outcomeOf } from './outcome';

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
  const request = client
    .mutate({
      mutation: UPDATE_LOW_TRUST_TREATMENT_MUTATION,
      variables: { input: { channelID, targetID: userID, treatment } },
    })
    .then(({ data }) => data?.updateLowTrustUserTreatment);
  const outcome = await outcomeOf(request, success(intl, login), (code) => refusal(intl, login, code));
  if (outcome.isDone) {
    client.cache.writeQuery({
      query: LOW_TRUST_USER_PROPERTIES_QUERY,
      variables: { channelID, targetUserID: userID },
      data: { lowTrustUserProperties: outcome.payload.properties },
    });
  }
  return { ...outcome, treatment };
}
