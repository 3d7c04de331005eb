/*
 * Ties each kind of entry to the component that feeds it, so that a host can pick services by kind
 * and give them all the same props.
 */
import type { ComponentType } from 'react';
import type { EventsBarEventType } from '../store';
import { CreatorGoalEventService } from './creator-goal';
import { DropsEventService } from './drops';
import { JoinRequestEventService } from './join-request';
import { MassGiftEventService } from './mass-gift';
import { PinnedChatEventService } from './pinned-chat';
import { PollEventService } from './poll';
import { PredictionEventService } from './prediction';
import { RaidEventService } from './raid';
import type { EventServiceProps } from './service';
import { SharedChatEventService } from './shared-chat';
import { ShoutoutEventService } from './shoutout';

export type { EventServiceProps };

/**
 * The Record type makes a new kind fail to compile until it has a service. As all of them take
 * EventServiceProps, one that needs more gets it from hooks, as DropsEventService does with
 * useChannel.
 */
export const EVENT_SERVICES: Record<EventsBarEventType, ComponentType<EventServiceProps>> = {
  'pinned-chat': PinnedChatEventService,
  poll: PollEventService,
  prediction: PredictionEventService,
  'mass-gift': MassGiftEventService,
  drops: DropsEventService,
  shoutout: ShoutoutEventService,
  raid: RaidEventService,
  'shared-chat': SharedChatEventService,
  'join-request': JoinRequestEventService,
  'creator-goal': CreatorGoalEventService,
};
