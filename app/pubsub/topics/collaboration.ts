/*
 * Turns raw pub/sub payloads about group streams, viewers who join a stream and stream
 * sponsorships into typed values. Each parser is a table from output field to wire path, with
 * small combinators for defaults, alternatives and nesting. A topic constant then ties a parser to
 * a topic prefix, and the exported message types are derived from the parsers with MessageOf.
 * Renaming or removing a field in a parser therefore changes the type that consumers compile
 * against.
 */
import { factTopic, pushTopic, spreadTopic } from './push-topic';
import {
  choice,
  constant,
  either,
  filledText,
  flag,
  from,
  id,
  inside,
  isPositive,
  jsonText,
  list,
  listOf,
  type MessageOf,
  map,
  maybe,
  message,
  need,
  number,
  or,
  shape,
  text,
  when,
} from './wire';

// Channels that stream together

const readCollaborationGroupMember = shape({
  user_id: id('user_id'),
  login: id('login'),
  display_name: text('display_name'),
  primary_color_hex: jsonText('primary_color_hex'),
  profile_image_url: jsonText('profile_image_urls.300x300'),
  status: text('status'),
  role: text('role'),
});

/**
 * The six events share one payload, so a listener gets the group id and its user list in the same
 * place whichever event arrived. The result keeps the wire's data wrapper and snake_case names,
 * unlike the collaborator parser below, so the two results are not interchangeable.
 */
const parseCollaborationGroup = message(
  [
    'group-created',
    'group-updated',
    'group-user-added',
    'group-user-updated',
    'group-user-removed',
    'group-disbanded',
  ],
  {
    data: need(
      inside(
        'data',
        shape({ group_id: id('group_id'), users: inside('users', listOf(readCollaborationGroupMember)) }),
      ),
    ),
  },
);
export type CollaborationGroupMessage = MessageOf<typeof parseCollaborationGroup>;
export const collaborationGroup = factTopic(pushTopic('collaboration-group-v1.', parseCollaborationGroup));

/**
 * Reports a change to one person rather than a whole group. Paths within the shape start from
 * data.user, not from the message root: 'user_id' reads data.user.user_id, while operation is read
 * from data.operation.
 */
const parseCollaborator = message('collaborator-updated', {
  operation: need(choice(['INVITED', 'UPDATED', 'REMOVED'], 'data.operation')),
  member: need(
    inside(
      'data.user',
      shape({
        userID: id('user_id'),
        login: text('login'),
        displayName: text('display_name'),
        primaryColorHex: text('primary_color_hex'),
        profileImageURL: text('profile_image_urls.300x300'),
        status: need(filledText('status')),
        role: need(filledText('role')),
      }),
    ),
  ),
});
export const collaborationGroupUser = factTopic(pushTopic('collaboration-user-v1.', parseCollaborator));

// Viewers who join a stream

const parseStagemate = either(
  message(
    [
      'call-started',
      'slot-assignments-changed',
      'slot-settings-changed',
      'host-settings-changed',
      'session-settings-changed',
    ],
    { sessionID: id('data.session_id'), ended: constant(false) },
  ),
  message('call-ended', { sessionID: text('data.session_id'), ended: constant(true) }),
);
/**
 * Both alternatives of parseStagemate produce sessionID and ended, so a listener can branch on
 * ended alone: the five running events give false and call-ended gives true. A new event name has
 * to be added to the alternative with the right constant.
 */
export const stagemateSession = factTopic(pushTopic('stagemate-channel-v1.', parseStagemate));

/**
 * The const assertion keeps the literal strings, so the parsed status is a union of these five
 * values instead of a plain string.
 */
const QUEUE_STATUSES = ['CLOSED', 'CLOSED_FOR_REQUESTS', 'MAX_LIMIT_REACHED', 'OPEN', 'PAUSED'] as const;
/**
 * Spread into both the queue and the viewer update, which keeps their channelID and status
 * identical. The paths are relative to data, so this table only works beneath from('data', ...).
 */
const queue = { channelID: id('channel_id'), status: need(choice(QUEUE_STATUSES, 'queue_status')) };
/**
 * Unwraps a viewer object to its bare id: { viewer_id: '7' } becomes '7', so viewersAdded and
 * viewersRemoved are flat lists of ids.
 */
const viewerID = map(shape({ id: id('viewer_id') }), ({ id }) => id);

/**
 * Three events with growing amounts of detail arrive on one topic. The cleared event yields no
 * queue fields at all, so narrow on type before reading channelID or status.
 */
const parseRequestToJoin = either(
  message('request-to-join-queue-cleared', {}),
  message('request-to-join-queue-update', from('data', queue)),
  message(
    'request-to-join-viewer-update',
    from('data', {
      ...queue,
      isFollowersEnabled: flag('followers_enabled'),
      isSubsEnabled: flag('subs_enabled'),
      isAudioOnlyEnabled: flag('audio_only_enabled'),
      minSubscriptionLength: number('minimum_sub_length'),
      minFollowingLength: number('minimum_follow_length'),
      size: number('updated_count'),
      viewersAdded: list('viewer_added', viewerID),
      viewersRemoved: list('viewers_removed', viewerID),
    }),
  ),
);
export type RequestToJoinMessage = MessageOf<typeof parseRequestToJoin>;
export const requestToJoin = factTopic(
  spreadTopic(pushTopic('request-to-join-channel-v1.', parseRequestToJoin)),
);

// Sponsors of a stream

export const parseSponsorshipCampaignInstanceUpdate = map(
  shape({
    type: need(choice(['campaign-instance-update'], 'message_type', 'type')),
    ...from('data', {
      fetchDelaySeconds: or(when(number('fetch_delay_amount'), isPositive), 0),
      requiresVideoTokenRefresh: flag('requires_video_token_refresh'),
      lastEvent: need(
        shape({
          type: or(
            choice(['CAMPAIGN_INSTANCE_USER_PROGRESS'], 'last_event.type'),
            'CAMPAIGN_INSTANCE_UPDATE',
          ),
          timestamp: text('last_event.timestamp'),
        }),
      ),
      campaignInstance: need(
        inside(
          'campaign_instance',
          shape({
            id: id('id'),
            campaign: need(
              shape({ id: text('campaign.id'), advertiserName: text('campaign.advertiser_name') }),
            ),
            activationProgressions: list(
              'activation_progressions',
              shape({
                id: id('id'),
                state: or(choice(['INACTIVE', 'ACTIVE', 'COMPLETED', 'EXPIRED'], 'state'), 'UNSPECIFIED'),
                communityProgress: maybe(inside('community_progress', shape({ current: number('current') }))),
                channelProgress: maybe(
                  inside(
                    'channel_progress',
                    shape({
                      current: number('current'),
                      activationTrackingGoal: need(
                        shape({
                          unit: text('activation_tracking_goal.unit'),
                          target: number('activation_tracking_goal.target'),
                        }),
                      ),
                    }),
                  ),
                ),
              }),
            ),
          }),
        ),
      ),
    }),
  }),
  ({ type: _type, ...update }) => update,
);
/**
 * Derived after the final map, which checks the type literal and then strips it, so consumers see
 * only the data fields. Defaults stand in for values that don't fit: a fetch delay of -5 becomes
 * 0, an unlisted last event type becomes CAMPAIGN_INSTANCE_UPDATE and an unlisted progression
 * state becomes UNSPECIFIED.
 */
export type SponsorshipCampaignInstanceUpdate = MessageOf<typeof parseSponsorshipCampaignInstanceUpdate>;
export const sponsorshipCampaign = factTopic(
  pushTopic('sponsorship-campaign-v1.', parseSponsorshipCampaignInstanceUpdate),
);
