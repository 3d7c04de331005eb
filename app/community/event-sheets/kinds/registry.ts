import type { IntlShape, MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';
import { EventsBarEventType } from '../../events-bar';
import { highlightRegistrationLabels } from '../../highlights/registry';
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

const messages = defineMessages({
  massGift: { id: 'EventLabel.massGift', defaultMessage: 'Gift bomb' },
  sharedChat: { id: 'EventLabel.sharedChat', defaultMessage: 'Shared chat' },
  joinRequest: { id: 'EventLabel.joinRequest', defaultMessage: 'Join request' },
});

const LABELS: Record<EventsBarEventType, MessageDescriptor> = {
  'pinned-chat': highlightRegistrationLabels.pinnedChat,
  poll: highlightRegistrationLabels.channelPoll,
  prediction: highlightRegistrationLabels.communityPrediction,
  'mass-gift': messages.massGift,
  drops: highlightRegistrationLabels.drops,
  shoutout: highlightRegistrationLabels.shoutout,
  raid: highlightRegistrationLabels.raid,
  'shared-chat': messages.sharedChat,
  'join-request': messages.joinRequest,
  'creator-goal': highlightRegistrationLabels.creatorGoal,
};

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
        label: formatMessage(LABELS[type]),
        sheetContent: content,
        sheetOptions: options,
        sheetTitle: title,
      };
    }),
  );
