import { useQuery } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import * as v from 'valibot';
import { graphql } from '#app/graphql';
import { zelvane, zelvaneApproaching, zelvaneRewards } from '#app/pubsub/topics';
import { readPushData, usePageStore, usePubsubListener, usePushedFact } from '#web/platform';
import { CELEBRATION_ANIMATION_LENGTHS, framesToMs } from './celebration';
import { readApproach, readConductor, readRewards } from './push-messages';
import { NO_TRAIN, phaseOf, TRAIN, withConductor, withSnapshot } from './train-state';

const TRAIN_QUERY = graphql(`
  query PortalZelvaneTrain($channelID: ID!) {
    channel(id: $channelID) {
      id
      zelvane {
        execution {
          id
          progress { level { value } progression goal allTimeHighState }
          config { participationConversionRates { source value } }
        }
      }
    }
  }
`);

const SNAPSHOT_TYPES = ['zelvane-start', 'zelvane-progression', 'zelvane-level-up', 'zelvane-end'];

/**
 * A channel's train, in the terms of `selectZelvaneCelebration`. During a level-up the train's level is the one that
 * was completed. Remount the caller for another channel.
 */
export function useZelvaneTrain(channelID: string) {
  const [state, setState] = useState(NO_TRAIN);
  const { train, completedLevel, approach, conductors, rewards } = state;
  const userID = usePageStore((page) => page.currentUser?.id);

  const query = useQuery(TRAIN_QUERY, {
    variables: { channelID },
    fetchPolicy: 'no-cache',
  });
  const { data, error } = query;
  const fetched = data?.channel?.zelvane?.execution;
  useEffect(() => {
    // A push that overtook the response is newer, but may lack the configuration.
    if (!v.is(TRAIN, fetched)) return;
    setState((known) => ({ ...known, train: { ...(known.train ?? fetched), config: fetched.config } }));
  }, [fetched]);

  usePushedFact({
    topic: zelvane(channelID).topic,
    fold(message) {
      const pushed = SNAPSHOT_TYPES.includes(message.type) && readPushData(message, message.type, TRAIN);
      if (pushed) setState((known) => withSnapshot(known, pushed, message.type === 'zelvane-end'));
      const conductor = readConductor(message);
      if (conductor) setState((known) => withConductor(known, conductor));
    },
    query,
    onReread(answer) {
      const running = answer.data?.channel?.zelvane?.execution;
      setState((known) => (v.is(TRAIN, running) ? withSnapshot(known, running) : NO_TRAIN));
    },
  });
  usePubsubListener({
    topic: zelvaneApproaching(channelID).topic,
    onMessage(message) {
      const pushed = readApproach(message);
      if (pushed) setState((known) => ({ ...known, approach: pushed }));
    },
  });
  // The viewer's topic carries the rewards of every channel's trains.
  usePubsubListener({
    topic: zelvaneRewards(userID).topic,
    onMessage(message) {
      const pushed = readRewards(message);
      if (!pushed) return;
      setState((known) =>
        known.train?.id === pushed.trainID ? { ...known, rewards: pushed.rewards } : known,
      );
    },
  });

  // No push announces that an approach has run out.
  useEffect(() => {
    if (!approach) return;
    const seconds = Math.max(0, ...approach.map(({ secondsRemaining }) => secondsRemaining));
    const timer = setTimeout(() => setState((known) => ({ ...known, approach: null })), seconds * 1000);
    return () => clearTimeout(timer);
  }, [approach]);

  useEffect(() => {
    if (completedLevel === null) return;
    const endLevelUp = () => setState((known) => ({ ...known, completedLevel: null }));
    const timer = setTimeout(endLevelUp, framesToMs(CELEBRATION_ANIMATION_LENGTHS.fireworks));
    return () => clearTimeout(timer);
  }, [completedLevel]);

  const rates = train?.config?.participationConversionRates;
  return {
    phase: phaseOf(state),
    train: train && {
      id: train.id,
      progress: { ...train.progress, level: { value: completedLevel ?? train.progress.level.value } },
    },
    pointsPerSub: rates?.find(({ source }) => source === 'SUBS')?.value ?? 0,
    approach,
    conductors,
    rewards,
    hasLoadFailed: Boolean(error) && !train,
  };
}
