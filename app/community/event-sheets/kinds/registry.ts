import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { EventsBarEventType } from '../../events-bar';
import { buildRegistry } from '../../kernel';
import type { EventSheetFragment } from '../contract';
import { creatorGoalSheetFragment } from './creator-goal';
import { dropsSheetFragment } from './drops';
import { massGiftSheetFragment } from './mass-gift';
import { pinnedChatSheetFragment } from './pinned-chat';
import { pollSheetFragment } from './poll';
import { predictionSheetFragment } from './prediction';
import { raidSheetFragment } from './raid';
import { sharedChatSheetFragment } from './shared-chat';
import { shoutoutSheetFragment } from './shoutout';

const labels = defineMessages({
  'pinned-chat': { id: 'EventLabel.pinnedChat', defaultMessage: 'Pinned message' },
  poll: { id: 'EventLabel.poll', defaultMessage: 'Poll' },
  prediction: { id: 'EventLabel.prediction', defaultMessage: 'Prediction' },
  'mass-gift': { id: 'EventLabel.massGift', defaultMessage: 'Gift bomb' },
  drops: { id: 'EventLabel.drops', defaultMessage: 'Drops' },
  shoutout: { id: 'EventLabel.shoutout', defaultMessage: 'Shoutout' },
  raid: { id: 'EventLabel.raid', defaultMessage: 'Raid' },
  'shared-chat': { id: 'EventLabel.sharedChat', defaultMessage: 'Shared chat' },
  'join-request': { id: 'EventLabel.joinRequest', defaultMessage: 'Join request' },
  'creator-goal': { id: 'EventLabel.creatorGoal', defaultMessage: 'Goal' },
});

const FRAGMENTS: { [Type in EventsBarEventType]: EventSheetFragment<Type> } = {
  'pinned-chat': pinnedChatSheetFragment,
  poll: pollSheetFragment,
  prediction: predictionSheetFragment,
  'mass-gift': massGiftSheetFragment,
  drops: dropsSheetFragment,
  shoutout: shoutoutSheetFragment,
  raid: raidSheetFragment,
  'shared-chat': sharedChatSheetFragment,
  'join-request': {},
  'creator-goal': creatorGoalSheetFragment,
};

/** Each kind's label and sheet, by kind. Pass an entry only events of its own kind. */
export const buildLocalizedEventsBarRegistry = ({ formatMessage }: IntlShape) =>
  buildRegistry(
    Object.values(EventsBarEventType).map((type) => {
      const { content, options, title } = FRAGMENTS[type] as EventSheetFragment;
      return {
        type,
        label: formatMessage(labels[type]),
        sheetContent: content,
        sheetOptions: options,
        sheetTitle: title,
      };
    }),
  );
