/*
 * Shows the reward center's header, error message, disclaimer and the button for an unavailable
 * reward in six kinds, all with inert callbacks.
 */
import {
  CustomPowerUpsDisclaimer,
  RewardCenterErrorMessage,
  RewardCenterHeader,
  RewardUnavailableButton,
} from '#app/community/channel-points/reward-center';
import { noop } from '#app/platform';
import type { Specimens } from '../specimen';

const KINDS = ['paused', 'generic', 'stream', 'user', 'offline', 'cooldown'] as const;

export default {
  RewardCenterHeader: () => <RewardCenterHeader title="Unlock an Emote" onBack={noop} onClose={noop} />,
  RewardCenterErrorMessage: () => (
    <RewardCenterErrorMessage
      message="The broadcaster has changed the reward requirements."
      retryLinkText="Please try again."
      onTryAgain={noop}
    />
  ),
  // Each kind gets the same numbers: 95 seconds of cooldown, and a balance of 840 that covers the
  // cost of 150, so differences between buttons come from the kind alone.
  RewardUnavailableButton: () =>
    KINDS.map((kind) => (
      <RewardUnavailableButton
        key={kind}
        kind={kind}
        cooldownSecondsRemaining={95}
        buttonText="Redeem"
        cost={150}
        balance={840}
      />
    )),
  CustomPowerUpsDisclaimer: () => <CustomPowerUpsDisclaimer />,
} satisfies Specimens;
