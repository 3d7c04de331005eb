import { type DocumentType, graphql } from '#app/graphql';

const STREAM_FRAGMENT = graphql(`
  fragment ChannelProfileHomeStream on Stream {
    id
    viewersCount
    createdAt
    previewImageURL(width: 640, height: 360)
    isDualFormat
    width
    height
    game { id displayName }
    broadcaster { id login displayName profileImageURL(width: 100) broadcastSettings { id title } }
  }
`);

export type ChannelProfileHomeStream = DocumentType<typeof STREAM_FRAGMENT>;
