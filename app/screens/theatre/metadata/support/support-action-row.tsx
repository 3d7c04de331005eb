import { StyleSheet, View } from 'react-native';
import { spacing } from '../../../../components';
import { AvailabilityWrapper } from '../../../../telemetry';
import { FollowButton, type FollowButtonProps } from '../follow';
import { CommerceButton, type CommerceButtonProps } from './commerce-buttons';
import type { SupportButtonSpec } from './support-buttons';

export interface SupportActionRowProps
  extends Pick<
      FollowButtonProps,
      | 'channelId'
      | 'channelLogin'
      | 'channelDisplayName'
      | 'channelGame'
      | 'partner'
      | 'primaryColorHex'
      | 'isLive'
      | 'setOptimisticFollowing'
      | 'onRequireLogin'
      | 'onOverlayOpenChange'
      | 'overlayPresentation'
      | 'analyticsSurface'
    >,
    Pick<CommerceButtonProps, 'isSubscribed' | 'chatMode' | 'subscriberContext'> {
  buttons: readonly SupportButtonSpec[];
  isFollowing: boolean;
  onOpenSubscribe?: (commerceSessionId: string) => void;
  onOpenGift?: (commerceSessionId: string) => void;
}

const SUBSCRIBE = { name: 'SubButton', category: 'monetization', feature: 'Subscriptions' };

// Buttons this low are close to those beside them, but alone above and below.
const HIT_SLOP = { top: 8, bottom: 8 };

/** The chosen buttons, from start to end. */
export function SupportActionRow(props: SupportActionRowProps) {
  const { buttons, channelId, channelLogin, analyticsSurface } = props;
  const common = { size: 'small', hitSlop: HIT_SLOP, analyticsSurface } as const;
  return (
    <View style={styles.row}>
      {buttons.map(({ kind, ...look }) => {
        const testID = `support-${kind}`;
        const button =
          kind === 'follow' ? (
            <FollowButton
              {...common}
              channelId={channelId}
              channelLogin={channelLogin}
              channelDisplayName={props.channelDisplayName}
              channelGame={props.channelGame}
              partner={props.partner}
              primaryColorHex={props.primaryColorHex}
              isLive={props.isLive}
              following={props.isFollowing}
              setOptimisticFollowing={props.setOptimisticFollowing}
              onRequireLogin={props.onRequireLogin}
              onOverlayOpenChange={props.onOverlayOpenChange}
              overlayPresentation={props.overlayPresentation}
              fullWidth={look.fullWidth}
              testID={testID}
            />
          ) : (
            <CommerceButton
              {...common}
              {...look}
              kind={kind}
              channelId={channelId}
              channelLogin={channelLogin}
              isSubscribed={props.isSubscribed}
              chatMode={props.chatMode}
              subscriberContext={props.subscriberContext}
              onOpenPanel={kind === 'gift' ? props.onOpenGift : props.onOpenSubscribe}
              testID={testID}
            />
          );
        return (
          <View key={kind} style={look.fullWidth && styles.wide}>
            {kind === 'subscribe' ? (
              <AvailabilityWrapper {...SUBSCRIBE} mode="boundary" beaconKey={channelId}>
                {button}
              </AvailabilityWrapper>
            ) : (
              button
            )}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: spacing.s0100 },
  wide: { flexGrow: 1, flexBasis: 0, minWidth: 96 },
});
