import { View } from 'react-native';
import type { ZelvanePayload } from '#app/community/kernel';
import { ZelvaneBanner } from '#app/community/zelvane/card';
import { type BaselineCtaState, ZelvaneBaselineCta } from '#app/community/zelvane/panels/baseline';
import { ZelvaneShelves } from '#app/community/zelvane/shelves';
import type { ZelvanePanelKind } from '#app/community/zelvane/timing';
import { sharedTrain, train } from '../../kit/zelvane';
import type { Specimens } from '../specimen';

const VARIANTS: Partial<ZelvanePayload>[] = [
  {},
  { creatorColorHex: '00a88f' },
  { zelvaneType: 'GOLDEN_PELKO' },
  { zelvaneType: 'MYTHIC' },
  { zelvaneType: 'COMMUNITY' },
  { zelvaneType: 'TREASURE', treasureDiscountReached: true },
  { allTimeHighState: 'REACHED' },
  { isShared: true },
];

const PANELS: [ZelvanePanelKind, ZelvanePayload][] = [
  ['approaching', train({ zelvaneType: 'MYTHIC', approachingEvents: { remaining: 2, total: 3 } })],
  ['starting', train({ zelvaneType: 'TREASURE' })],
  ['level_up', train({ zelvaneType: 'MYTHIC' })],
  ['treasure', train({ zelvaneType: 'TREASURE', treasureDiscountReached: true })],
  ['community', train({ zelvaneType: 'COMMUNITY', communityRewardAmount: 10 })],
  ['ath', train({ allTimeHighState: 'REACHED' })],
  ['other_channel_ath', sharedTrain()],
  ['merging', sharedTrain({ mergeJoiningChannels: sharedTrain().expanded?.sharedContributions })],
  ['contributions', sharedTrain()],
  ['leaving', sharedTrain({ sharedLeavingUserID: 'Orla' })],
  ['ending', train({ endReason: 'COMPLETED', participationSubs: 12, participationZibs: 4200 })],
  ['rewards_distributing', train()],
];

const CALLS: BaselineCtaState[] = [
  'community_reward',
  'mythic_emote',
  'level_up',
  'gift',
  'unlock_reward',
  'reward_roulette',
  'treasure_approaching',
  'ath_approaching',
  'ath_reached',
];

const Banner = (props: { panel: ZelvanePanelKind; payload: ZelvanePayload; percent?: number }) => (
  <ZelvaneBanner
    panel={props.panel}
    payload={props.payload}
    progress={{ level: 3, progressPercent: props.percent ?? 60 }}
    completedLevel={2}
    secondsRemaining={245}
    ownedTokens={null}
    hold
    chrome={null}
  />
);

const COLUMN = { gap: 6, maxWidth: 380 };

export default {
  ZelvaneVariants: () => (
    <View style={COLUMN}>
      {VARIANTS.flatMap((variant) =>
        [30, 100].map((percent) => (
          <Banner
            key={JSON.stringify([variant, percent])}
            panel="baseline"
            payload={train(variant)}
            percent={percent}
          />
        )),
      )}
    </View>
  ),
  ZelvanePanels: () => (
    <View style={COLUMN}>
      {PANELS.map(([panel, payload]) => (
        <Banner key={panel} panel={panel} payload={payload} />
      ))}
    </View>
  ),
  ZelvaneCallsToAction: () => (
    <View style={COLUMN}>
      {CALLS.map((state) => (
        <ZelvaneBaselineCta
          key={state}
          state={state}
          payload={train()}
          ownedTokens={null}
          animationKey="once"
        />
      ))}
    </View>
  ),
  ZelvaneShelves: () => (
    <View style={COLUMN}>
      <ZelvaneShelves payload={sharedTrain()} ownedTokens={null} />
    </View>
  ),
} satisfies Specimens;
