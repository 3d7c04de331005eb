import type { ControlCall } from '../../../service/part';
import { theatre } from '../walks/steps';
import { describeSleeps, type Sleep } from './after-sleep';

const play = (event: string): ControlCall => ['play', { event, channel: 'orla', viewer: 'me' }];

/** What begins in a channel, and the example messages that begin and end it. */
const EVENTS: Record<string, [begins: string, ends: string]> = {
  'a poll': ['poll-start', 'poll-gone'],
  'a prediction': ['prediction-start', 'prediction-result'],
  'a goal': ['goal-start', 'goal-end'],
  'a pinned message': ['pin', 'unpin'],
  'a raid': ['raid-start', 'raid-cancel'],
  'a boost': ['boost-start', 'boost-end'],
  'a challenge': ['challenge-start', 'challenge-end'],
  'a shared chat': ['shared-chat-start', 'shared-chat-end'],
  'a Zelvane': ['zelvane-start', 'zelvane-end'],
  'a queue': ['queue-opened', 'queue-cleared'],
};

const rows = Object.entries(EVENTS).flatMap(([title, [begins, ends]]): [string, Sleep][] => {
  const row = { open: [theatre('orla')], minutes: 2 };
  return [
    [`${title} begins`, { ...row, meanwhile: [play(begins)] }],
    [`${title} ends`, { ...row, before: [play(begins)], meanwhile: [play(ends)] }],
  ];
});

describeSleeps(Object.fromEntries(rows));
