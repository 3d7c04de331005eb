import { type DocumentType, graphql } from '#app/graphql';

export const JOIN_RAID_MUTATION = graphql(`
  mutation JoinRaid($input: JoinRaidInput!) {
    joinRaid(input: $input) {
      raidID
    }
  }
`);

export const LEAVE_RAID_MUTATION = graphql(`
  mutation LeaveRaid($input: LeaveRaidInput!) {
    leaveRaid(input: $input) {
      raidID
    }
  }
`);

export const GO_RAID_MUTATION = graphql(`
  mutation GoRaid($input: GoRaidInput!) {
    goRaid(input: $input) {
      raid {
        id
      }
      error {
        code
      }
    }
  }
`);

export const CANCEL_RAID_MUTATION = graphql(`
  mutation CancelRaid($input: CancelRaidInput!) {
    cancelRaid(input: $input) {
      raid {
        id
      }
      error {
        code
      }
    }
  }
`);

export const RAID_TARGET_STREAM_QUERY = graphql(`
  query RaidTargetStream($id: ID!) {
    user(id: $id) {
      id
      stream {
        id
        isDualFormat
        height
        width
      }
    }
  }
`);

type TargetStream = DocumentType<typeof RAID_TARGET_STREAM_QUERY> | undefined;

export const isRaidTargetOffline = (data: TargetStream): boolean => !data?.user?.stream;

export function raidTargetStreamFormat(data: TargetStream) {
  const stream = data?.user?.stream;
  return {
    isDualFormat: stream?.isDualFormat ?? false,
    videoHeight: stream?.height ?? 0,
    videoWidth: stream?.width ?? 0,
  };
}
