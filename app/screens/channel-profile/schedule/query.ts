/*
 * Defines the one request behind the schedule tab, and derives the row types from its fragments,
 * so a field added there reaches the components' types as well.
 */
import { type DocumentType, graphql } from '#app/graphql';

const SEGMENT_FRAGMENT = graphql(`
  fragment ChannelProfileScheduleSegment on ScheduleSegment {
    id
    baseSegmentID
    title
    startAt
    endAt
    firstOccurrenceDate
    hasReminder
    isCancelled
    repeatEndsAfterCount
    categories { id displayName slug boxArtURL(width: 120, height: 160) }
  }
`);

const VIDEO_FRAGMENT = graphql(`
  fragment ChannelProfileScheduleVideo on Video {
    id
    videoTitle: title
    previewThumbnailURL(width: 640, height: 360)
    publishedAt
    lengthSeconds
    game { id displayName }
  }
`);

/**
 * During a live stream its own recording may take one of the two places. The archiveVideo ID lets
 * the list drop it, which leaves one earlier broadcast to show.
 */
export const CHANNEL_PROFILE_SCHEDULE_QUERY = graphql(`
  query ChannelProfileSchedule($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        schedule { id segments { ...ChannelProfileScheduleSegment } }
      }
      stream { id archiveVideo { id } }
      pastBroadcasts: videos(first: 2, type: ARCHIVE, sort: TIME) {
        edges { cursor node { ...ChannelProfileScheduleVideo } }
      }
    }
  }
`);

export type ScheduleSegment = DocumentType<typeof SEGMENT_FRAGMENT>;
export type ScheduleVideo = DocumentType<typeof VIDEO_FRAGMENT>;
