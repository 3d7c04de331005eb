/*
 * Shows a channel's active goals as progress bars, followed by a clip button and the state behind
 * that button. The channel ID drives the Apollo query, whose result supplies both the goals and
 * the accent colour, while the viewer's ID comes from the page store and goes only to the clip
 * parts. Until the query has data, the box holds just the drag handle.
 */
import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { SourceIconClip } from '#web/core-ui/icons';
import { LayoutBox } from '#web/core-ui/layout';
import {
  CreateClipButton,
  LeaderboardDragHandle,
  LeaderboardProgressBar,
  useCreateClipButtonState,
} from '#web/features/channel-leaderboard';
import { usePageStore } from '#web/platform';
import { type SceneChannel, Section, Value } from '../../scene';
import { Caption, Row } from '../../specimen';

/**
 * The user's id and primaryColorHex sit beside the channel because the bars are tinted with the
 * colour of the user, not of a goal.
 */
const GOALS_QUERY = graphql(`
  query SceneChannelGoals($channelID: ID!) {
    user(id: $channelID) {
      id
      primaryColorHex
      channel {
        id
        goals(states: [ACTIVE]) { edges { node { id description currentContributions targetContributions } } }
      }
    }
  }
`);

export function Leaderboard({ channel }: { channel: SceneChannel }) {
  const userID = usePageStore((state) => state.currentUser?.id);
  const user = useQuery(GOALS_QUERY, { variables: { channelID: channel.id } }).data?.user;
  // A null node becomes an empty array, which flatMap drops, so nodes A, null, B give A, B.
  // Missing data at a higher level gives an empty list.
  const goals = user?.channel?.goals?.edges?.flatMap(({ node }) => node ?? []) ?? [];
  // The state hook runs inside this JSX on each render, so an early return placed above it would
  // break React's hook order.
  return (
    <Section title="Leaderboard">
      <LayoutBox position="relative" padding={2} background="alt" borderRadius="large">
        {goals.map(({ id, description, currentContributions, targetContributions }) => (
          <div key={id}>
            <Caption>{description}</Caption>
            <LeaderboardProgressBar
              currentContributions={currentContributions ?? 0}
              targetContributions={targetContributions ?? 0}
              accentColor={user?.primaryColorHex && `#${user.primaryColorHex}`}
              height={12}
            />
          </div>
        ))}
        <LeaderboardDragHandle />
      </LayoutBox>
      <Row>
        <CreateClipButton
          channelLogin={channel.login}
          channelID={channel.id}
          requesterID={userID}
          icon={SourceIconClip}
        >
          Clip
        </CreateClipButton>
      </Row>
      <Value name="clip button" value={useCreateClipButtonState(channel.login, channel.id, userID)} />
    </Section>
  );
}
