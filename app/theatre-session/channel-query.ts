import { type DocumentType, graphql } from '#app/graphql';

graphql(`
  fragment Costreamer on User {
    id
    login
    displayName
    profileImageURL(width: 70)
    stream {
      id
      viewersCount
    }
  }
`);

graphql(`
  fragment CostreamRoster on CostreamDetails {
    role
    costreamersCount
    totalViewersCount
    organizer {
      ...Costreamer
    }
    topCostreamers {
      ...Costreamer
    }
  }
`);

graphql(`
  fragment ContentLabelPolicy on ContentClassificationLabelPolicyProperties {
    signPostProperties {
      signPost
      contentClassificationLabels
    }
    contentGateProperties {
      contentGate
    }
  }
`);

graphql(`
  fragment StreamContentLabels on Stream {
    contentClassificationLabels {
      id
      localizedName
    }
    contentClassificationLabelPolicyProperties {
      ...ContentLabelPolicy
    }
  }
`);

/** The theatre's channel query. Other features refetch it by name. */
export const NATIVE_CHANNEL_LIVE_QUERY = graphql(`
  query NativeChannelLiveQuery($login: String!) {
    channel: user(login: $login) {
      id
      login
      displayName
      profileImageURL(width: 150)
      primaryColorHex
      roles {
        isPartner
        isAffiliate
        isParticipatingDJ
      }
      adProperties {
        requiredAge
      }
      broadcastSettings {
        id
        title
        isMature
        game {
          id
          name
          slug
          displayName
        }
      }
      subscriptionProducts {
        id
        self {
          canGiftInChannel
        }
      }
      self {
        canFollow
        subscriptionBenefit {
          id
          tier
          platform
          purchasedWithAurix
          isDNRd
          renewsAt
          endsAt
          gift {
            isGift
          }
        }
        follower {
          followedAt
          disableNotifications
          notificationSettings {
            ...FollowEdgeNotificationSettingsFragment
          }
        }
      }
      stream {
        id
        createdAt
        viewersCount
        collaborationViewersCount
        freePreviewEndsAt
        width
        height
        isDualFormat
        isEncrypted
        broadcasterSoftware
        previewImageURL(width: 640, height: 360)
        game {
          id
          name
          slug
          displayName
        }
        freeformTags {
          id
          name
        }
        archiveVideo {
          id
        }
        costreamDetails {
          ...CostreamRoster
        }
        ...StreamContentLabels
        contentPolicyProperties {
          hasBrandedContent
        }
      }
    }
  }
`);

export type TheatreChannel = NonNullable<DocumentType<typeof NATIVE_CHANNEL_LIVE_QUERY>['channel']>;
export type TheatreStream = NonNullable<TheatreChannel['stream']>;
