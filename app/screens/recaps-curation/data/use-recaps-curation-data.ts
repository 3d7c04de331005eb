import { useApolloClient } from '@apollo/client/react';
import { useMemo, useState } from 'react';
import { useRepeat } from '#app/platform';
import {
  ADD_CLIP_TO_RECAP_MUTATION,
  DELETE_RECAP_MUTATION,
  REMOVE_CLIP_FROM_RECAP_MUTATION,
  UPDATE_RECAP_MUTATION,
} from './documents';
import type { CandidateSort } from './read-stream';
import { type CurationRecap, mapRecap, type RecapPositions } from './records';
import { useCandidateFilter } from './use-candidate-filter';
import { type RecapMutationResult, useMutationRunner } from './use-mutation-runner';
import { type StreamRoute, useStream } from './use-stream';

export const MAX_RECAP_CLIPS = 10;

const NO_CLIPS = [] as const;
const fetchPolicy = 'no-cache';

const hasClip = (recap: CurationRecap | null, clipSlug: string): boolean =>
  recap?.clips.some(({ slug }) => slug === clipSlug) ?? false;

export type CurationData = ReturnType<typeof useRecapsCurationData>;

/** The recap of one stream, its candidate clips with their filter, and the mutations that change the recap. */
export function useRecapsCurationData(route: StreamRoute) {
  const client = useApolloClient();
  const [sort, setSort] = useState<CandidateSort>('popular');
  const { stream, loadedSort, error, channelID, refetch, changeRecap } = useStream(route, sort);
  const { isMutating, run } = useMutationRunner(refetch);
  // Nothing tells when a new clip is ready. One that never will be mustn't cost a read each minute. A read during a mutation could
  // undo it on the screen: the service may still answer as before.
  useRepeat(stream?.isCreatingClips === true && !isMutating, refetch, { canWait: true });

  const allCandidates = stream?.candidates ?? NO_CLIPS;
  const { clips: candidateClips, ...roleFilter } = useCandidateFilter(allCandidates);
  const recap = stream?.recap ?? null;
  const recapClips = recap?.clips ?? NO_CLIPS;
  const recapPositionBySlug: RecapPositions = useMemo(
    () => new Map(recapClips.map(({ slug }, index) => [slug, index + 1])),
    [recapClips],
  );
  const isKnown = (slug: string) =>
    recapPositionBySlug.has(slug) || allCandidates.some((clip) => clip.slug === slug);

  function addClip(channelID: string, clipSlug: string): RecapMutationResult {
    if (!isKnown(clipSlug)) return undefined;
    const variables = { input: { channelID, clipSlug } };
    return run(
      { operation: 'add', isMadeIn: ({ recap }) => hasClip(recap, clipSlug) },
      async () =>
        (await client.mutate({ mutation: ADD_CLIP_TO_RECAP_MUTATION, variables, fetchPolicy })).data
          ?.addClipToRecap,
      (payload) => (payload.recap ? changeRecap(() => mapRecap(payload)) : void refetch()),
    );
  }

  function removeClip(recapID: string, clipSlug: string): RecapMutationResult {
    if (!isKnown(clipSlug)) return undefined;
    const variables = { input: { recapID, clipSlug } };
    return run(
      {
        operation: 'remove',
        // A clip that failed to load is missing, too.
        isMadeIn: ({ recap, isComplete }) => isComplete && !hasClip(recap, clipSlug),
      },
      async () =>
        (await client.mutate({ mutation: REMOVE_CLIP_FROM_RECAP_MUTATION, variables, fetchPolicy })).data
          ?.removeClipFromRecap,
      () =>
        changeRecap(
          (before) => before && { ...before, clips: before.clips.filter(({ slug }) => slug !== clipSlug) },
        ),
    );
  }

  function renameRecap(recapID: string, title: string): RecapMutationResult {
    const variables = { input: { recapID, title } };
    return run(
      { operation: 'update', isMadeIn: ({ recap }) => recap?.title === title },
      async () =>
        (await client.mutate({ mutation: UPDATE_RECAP_MUTATION, variables, fetchPolicy })).data?.updateRecap,
      (payload) => changeRecap((before) => before && { ...before, title: payload.recap?.title ?? title }),
    );
  }

  function deleteRecap(recapID: string): RecapMutationResult {
    const variables = { input: { recapID } };
    return run(
      { operation: 'delete', isMadeIn: ({ recap }) => recap === null },
      async () =>
        (await client.mutate({ mutation: DELETE_RECAP_MUTATION, variables, fetchPolicy })).data?.deleteRecap,
      () => changeRecap(() => null),
    );
  }

  const isCurrent = loadedSort === sort;
  return {
    channelID,
    vodID: stream?.vodID,
    isLoading: !stream && !error,
    /** Null after a failed background read: the lists on screen are still usable. */
    loadFailure: isCurrent ? null : error,
    refetch,
    recap,
    recapClips,
    recapPositionBySlug,
    candidateClips,
    hasNoClips: allCandidates.length === 0 && recapClips.length === 0,
    loadingCandidateConnection: !isCurrent,
    hasFilteredEmptyState: candidateClips.length === 0 && allCandidates.length > 0,
    isRecapFull: recapClips.length >= MAX_RECAP_CLIPS,
    isMutating,
    filter: { ...roleFilter, sort, setSort },
    renditionURLOf: (slug: string) => stream?.renditionURLs.get(slug) ?? null,
    addClip,
    removeClip,
    renameRecap,
    deleteRecap,
  };
}
