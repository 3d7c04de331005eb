import { StyleSheet, View } from 'react-native';
import type { CallInState } from '#app/community/request-to-join';
import { type ButtonProps, spacing, zIndex } from '#app/components';
import type { Collaborator } from '../guests';
import { CallInButton } from './call-in-button';
import { CohostButton } from './cohost-button';
import { CollabIntroBanner } from './intro-banner';

export interface CollaborationMetadataProps {
  channelID: string;
  channelDisplayName: string;
  collaborators?: readonly Collaborator[];
  sharedChatParticipantIDs?: readonly string[];
  callInState?: CallInState;
  onCollaborationPress?: () => void;
  onCallInPress?: () => void;
  buttonSize?: ButtonProps['size'];
  surfaceColor?: string;
  /** The row's shadow colour. With it, the row is a band that reaches `bleedHorizontal` past its parent's padding. */
  dividerColor?: string;
  bleedHorizontal?: number;
  showIntroBanner?: boolean;
}

const membersOf = ({ collaborators = [] }: Pick<CollaborationMetadataProps, 'collaborators'>) =>
  collaborators.flatMap((collaborator) => collaborator?.user ?? []);

/** Whether the row would hold nothing but the call-in button, which then fits elsewhere. */
export const isCallInAlone = (
  row: Pick<CollaborationMetadataProps, 'collaborators' | 'callInState' | 'showIntroBanner'>,
): boolean => row.callInState !== 'hidden' && !row.showIntroBanner && membersOf(row).length < 2;

/** The row with a channel's co-hosts and its call-in button, or the banner that introduces them. */
export function CollaborationMetadata({
  channelID,
  channelDisplayName,
  collaborators = [],
  sharedChatParticipantIDs = [],
  callInState = 'hidden',
  onCollaborationPress,
  onCallInPress,
  buttonSize = 'small',
  surfaceColor,
  dividerColor,
  bleedHorizontal = 0,
  showIntroBanner = false,
}: CollaborationMetadataProps) {
  const members = membersOf({ collaborators });
  const hasCohosts = members.length > 1;
  if (!hasCohosts && callInState === 'hidden' && !showIntroBanner) return null;

  const band = dividerColor !== undefined && {
    backgroundColor: surfaceColor,
    zIndex: zIndex.default,
    boxShadow: `0px 2px 3px ${dividerColor}`,
    marginHorizontal: -bleedHorizontal,
    paddingHorizontal: spacing.s0100 + bleedHorizontal,
  };
  return (
    <View style={[styles.row, band]} testID="collaboration-metadata">
      {showIntroBanner && <CollabIntroBanner channelDisplayName={channelDisplayName} />}
      {!showIntroBanner && hasCohosts && (
        <CohostButton
          channelDisplayName={channelDisplayName}
          others={members.filter(({ id }) => id !== channelID)}
          sharedChatParticipantIDs={sharedChatParticipantIDs}
          size={buttonSize}
          onPress={onCollaborationPress}
        />
      )}
      {!showIntroBanner && callInState !== 'hidden' && (
        <CallInButton state={callInState} size={buttonSize} onPress={onCallInPress} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: spacing.s0100,
    paddingHorizontal: spacing.s0100,
    rowGap: spacing.s0100,
  },
});
