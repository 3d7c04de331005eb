import { useQuery } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import * as v from 'valibot';
import { graphql } from '#app/graphql';
import { zelvane } from '#app/pubsub/topics';
import { readPushData, usePubsubListener } from '#web/platform';
import { CELEBRATION_ANIMATION_LENGTHS, framesToMs } from './celebration';
import { NO_TRAIN, phaseOf, TRAIN, withSnapshot } from './train-state';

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
  const { train, completedLevel } = state;

  const { data } = useQuery(TRAIN_QUERY, { variables: { channelID }, fetchPolicy: 'no-cache' });
  const fetched = data?.channel?.zelvane?.execution;
  useEffect(() => {
    // A push that overtook the response is newer, but may lack the configuration.
    if (!v.is(TRAIN, fetched)) return;
    setState((known) => ({ ...known, train: { ...(known.train ?? fetched), config: fetched.config } }));
  }, [fetched]);

  usePubsubListener({
    topic: zelvane(channelID).topic,
    onMessage(message) {
      const pushed = SNAPSHOT_TYPES.includes(message.type) && readPushData(message, message.type, TRAIN);
      if (pushed) setState((known) => withSnapshot(known, pushed, message.type === 'zelvane-end'));
    },
  });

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
  };
}
