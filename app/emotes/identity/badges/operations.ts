import { graphql } from '#app/graphql';

export const BADGE_EDITOR_QUERY = graphql(`
  query ChatBadgeEditor($channelID: ID!) {
    currentUser {
      id
      selectedBadge {
        id
      }
      availableBadges {
        ...BadgeOption
      }
    }
    channel: user(id: $channelID) {
      id
      self {
        selectedBadge {
          id
        }
        availableBadges {
          ...BadgeOption
        }
        selectedRoleBadge {
          id
        }
        availableRoleBadges {
          ...BadgeOption
        }
        subscriptionBenefit {
          id
          tier
        }
        subscriptionTenure {
          months
        }
      }
    }
  }

  fragment BadgeOption on Badge {
    id
    setID
    version
    title
    image2x: imageURL(size: DOUBLE)
  }
`);

export const SELECT_GLOBAL_BADGE_MUTATION = graphql(`
  mutation SelectGlobalBadge($input: SelectGlobalBadgeInput!) {
    selectGlobalBadge(input: $input) {
      isSuccessful
      user {
        id
        selectedBadge {
          id
        }
      }
    }
  }
`);

export const SELECT_ROLE_BADGE_MUTATION = graphql(`
  mutation SelectChannelRoleBadge($input: SelectChannelBadgeInput!) {
    selectChannelRoleBadge(input: $input) {
      isSuccessful
      channel {
        id
        self {
          selectedRoleBadge {
            id
          }
        }
      }
    }
  }
`);

export const SELECT_CHANNEL_BADGE_MUTATION = graphql(`
  mutation SelectChannelBadge($input: SelectChannelBadgeInput!) {
    selectChannelBadge(input: $input) {
      isSuccessful
      channel {
        id
        self {
          selectedBadge {
            id
          }
        }
      }
    }
  }
`);

export const DESELECT_CHANNEL_BADGE_MUTATION = graphql(`
  mutation DeselectChannelBadge($input: DeselectChannelBadgeInput!) {
    deselectChannelBadge(input: $input) {
      channel {
        id
        self {
          selectedBadge {
            id
          }
        }
      }
    }
  }
`);
