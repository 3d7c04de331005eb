import type { ZelvaneSnapshot } from '#app/pubsub';
import type { ZelvaneContribution, ZelvanePayload, ZelvaneStandingsPair } from '../../kernel';
import { liveStandings, otherChannelRecordsOf, sharedContributionsOf } from '../model';
import type { ZelvanePipelineRefs } from './refs';

/** Keeps the standings unchanged within a level. A level-up or the completion makes them the previous ones. */
export function trackSharedProgressSnapshots(
  payload: ZelvanePayload,
  refs: ZelvanePipelineRefs,
): ZelvaneStandingsPair {
  const { zelvaneID: trainID, level, endReason = null } = payload;
  const record = refs.sharedProgress;
  const live = liveStandings(payload);
  let { snapshots } = record;
  if (record.trainID !== trainID) {
    snapshots = { previous: null, current: live };
  } else if (level > record.level || (endReason === 'COMPLETED' && record.endReason !== 'COMPLETED')) {
    snapshots = { previous: snapshots.current, current: live };
  } else if (!snapshots.previous && (snapshots.current?.total ?? 0) <= 0 && live.total > 0) {
    snapshots = { previous: null, current: live };
  }
  refs.sharedProgress = { trainID, level, endReason, snapshots };
  return snapshots;
}

const COMPARED = ['id', 'displayName', 'profileImageURL', 'total'] as const;

const isSameList = (a: Partial<ZelvaneContribution>[], b: Partial<ZelvaneContribution>[]) =>
  a.length === b.length && a.every((entry, at) => COMPARED.every((field) => entry[field] === b[at]?.[field]));

/** Puts a message's standings into the expanded data. Returns the same payload if they haven't changed. */
export function withSharedStandings(
  payload: ZelvanePayload,
  { sharedProgress, progressTotal }: ZelvaneSnapshot,
  { currentPayload: shown }: ZelvanePipelineRefs,
): ZelvanePayload {
  const expanded = payload.expanded ?? (shown?.zelvaneID === payload.zelvaneID ? shown.expanded : undefined);
  if (!sharedProgress || progressTotal === undefined || !expanded) return payload;

  const contributions = sharedContributionsOf(sharedProgress);
  const records = otherChannelRecordsOf(sharedProgress, payload.channelID);
  const hasNewContributions =
    progressTotal !== expanded.sharedTrainTotal || !isSameList(contributions, expanded.sharedContributions);
  const hasNewRecords =
    sharedProgress.some(({ channelProgress }) => channelProgress?.allTimeHighState) &&
    !isSameList(records, expanded.otherChannelRecords);
  if (!hasNewContributions && !hasNewRecords) return payload;
  return {
    ...payload,
    expanded: {
      ...expanded,
      ...(hasNewContributions && { sharedContributions: contributions, sharedTrainTotal: progressTotal }),
      ...(hasNewRecords && { otherChannelRecords: records }),
    },
  };
}
