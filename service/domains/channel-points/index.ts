/*
 * Plugs channel points into the service as one Domain: GraphQL resolvers, controls, a scene, help
 * pages, pictures and suggested things to try. The controls and the scene turn logins into an
 * Account and pass it to the actions, which work on the wallets kept per world. When a stream
 * starts, the seed hook clears the counts of the stream before. Other domains get at points
 * through the functions exported again here.
 */
import { sendPage } from '../../http';
import type { ControlCall, ControlInput, Domain } from '../../part';
import { requireChannel, requireUser, type World } from '../../world';
import { type Account, earnPoints, offerBonus, setPoints } from './actions';
import { EARNING } from './catalogue';
import { rewardPicture } from './pictures';
import { resolvers } from './resolvers';
import { rewardControls } from './reward-controls';
import { pointsSettingsOf, resetRedemptions, walletOf } from './state';

export { type Account, earnPoints, spendOnce, spendPoints } from './actions';
export { automaticRewardOf, isBooked, pointsSettingsOf, walletOf } from './state';

/**
 * Turns the logins of a control's input into the user objects that the actions take. Without a
 * viewer, the account is that of 'me'.
 */
const accountOf = (world: World, { viewer = 'me', channel }: ControlInput): Account => ({
  viewer: requireUser(world, viewer),
  channel: requireChannel(world, channel),
});

/**
 * A ready call of the 'points-bonus' control below. It names no viewer, so the bonus goes to 'me'.
 */
const BONUS: ControlCall = ['points-bonus', { channel: 'orla' }];

export const channelPoints: Domain = {
  title: 'Channel points',
  // Resets on 'up' alone, so the counts of a finished stream stay readable until the next one
  // begins.
  seed: (world) =>
    world.onStreamChange((channel, change) => change === 'up' && resetRedemptions(world, channel)),
  resolvers,
  flags: { 'pemmaro-custom-power-ups': true },
  controls: {
    ...rewardControls,
    points: {
      about: "Sets a viewer's points in a channel.",
      example: { channel: 'orla', viewer: 'me', balance: 12_345 },
      run(input, service) {
        const { balance } = input;
        // The balance arrives untyped. Number.isInteger refuses text as well as fractions, so '5',
        // 2.5 and -1 throw while 0 passes. The Number calls therefore convert nothing and serve
        // the type checker.
        if (!Number.isInteger(balance) || Number(balance) < 0)
          throw new Error('The balance must be a whole number');
        return setPoints(service, accountOf(service.world, input), Number(balance));
      },
    },
    'points-bonus': {
      about: 'Offers a viewer a bonus to claim.',
      example: { channel: 'orla', viewer: 'me' },
      run: (input, service) => offerBonus(service, accountOf(service.world, input)),
    },
  },
  beforePlay: {
    'bonus-available'({ viewer, channel }, { world }) {
      // Puts the wallet in step with the event being played, so a query for availableClaim then
      // finds a bonus with this id.
      walletOf(world, viewer, channel).claimId = 'example-bonus';
    },
    'bonus-claimed'({ viewer, channel }, { world }) {
      // With null here, availableClaim is null too and the bonus is gone from query answers.
      walletOf(world, viewer, channel).claimId = null;
    },
  },
  scenes: {
    'watch-points': {
      weight: 3,
      // The check for disabled points comes before the first change, so such a channel ends the
      // scene with neither points nor a bonus. Elsewhere the viewer earns 10 points, the generator
      // hands control back with its yield, and the bonus is offered once it is resumed.
      *play(stage) {
        const account = accountOf(stage.world, { channel: stage.channel.login });
        if (!pointsSettingsOf(stage.world, stage.channel).isEnabled) return;
        earnPoints(stage, account, EARNING.passiveWatchPoints, 'WATCH');
        yield 10;
        offerBonus(stage, account);
      },
    },
  },
  pages: {
    '/help/s/article/channel-points-guide': ({ response }) =>
      sendPage(
        response,
        'Channel points',
        '<p>Watch a channel to earn its points, and spend them on its rewards.</p>',
      ),
    '/help/s/article/viewer-custom-power-ups-guide': ({ response }) =>
      sendPage(
        response,
        'Custom Power-Ups',
        '<p>A power-up is a request to a creator, paid for in Zibs.</p>',
      ),
  },
  pictures: {
    reward: rewardPicture,
    // Takes no name, so every picture of this kind is the same stack. Later ellipses are painted
    // over earlier ones, which is why the lowest and widest comes first.
    points: () => ({
      width: 20,
      height: 20,
      body: '<ellipse cx="10" cy="14.5" rx="9" ry="4.5" fill="#3aa6a0"/><ellipse cx="10.5" cy="8.5" rx="6.5" ry="3.5" fill="#7fd6c8"/><ellipse cx="9.5" cy="3.7" rx="4" ry="2.5" fill="#f2c879"/>',
    }),
  },
  thingsToTry: [
    {
      title: 'Redeem a reward',
      hint: 'Tap the points beside the chat field. "Stretch break" has a cooldown; power-ups are further down.',
      channel: 'orla',
      before: [['points', { channel: 'orla', balance: 5000 }]],
    },
    {
      title: 'A redemption whose response is lost',
      hint: 'Redeem "Drink some water", then try again: it is paid for once.',
      channel: 'orla',
      steps: [['next-answer', { operation: 'RedeemCustomReward', after: true }]],
    },
    { title: 'Claim a bonus', hint: 'Tap the chest beside the chat field.', channel: 'orla', steps: [BONUS] },
    {
      title: 'A claim that fails',
      hint: 'Tap the chest.',
      channel: 'orla',
      steps: [BONUS, ['next-answer', { operation: 'ClaimCommunityPoints', error: 'service error' }]],
    },
  ],
};
