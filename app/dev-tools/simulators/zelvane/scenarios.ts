/*
 * Writes the message scripts for each simulated Zelvane scenario. A script keeps the current
 * progress, expiry and elapsed time, and its methods change that state and append a message, so
 * the order of calls is the order and timing of playback. All messages are built up front, and the
 * caller turns their relative delays into a schedule. The solo scenarios share one plot and differ
 * in the fields that a variant adds, while the shared one brings other channels in and out.
 */
import type { SimulatedZelvaneScenario } from '#app/host';
import { otherThan, TEST_CHATTER, TEST_GUEST } from '../../test-accounts';
import { debugId } from '../fixtures';
import {
  levelExpiry,
  memberOf,
  PARTICIPATIONS,
  personOf,
  progressAt,
  sharedDetails,
  simulatedExecution,
} from './records';
import type { ZelvaneWireMessage } from './sequence';

export interface ZelvaneStep {
  /** When the step runs, in milliseconds from the previous step. */
  delayMs: number;
  /**
   * Holds no sequence number yet. The simulator stamps one on when it publishes the message.
   */
  message: ZelvaneWireMessage;
}

const CONTRIBUTION_PAUSE_MS = 3000;
/** Long enough for the card to finish announcing a start, a level or a change of channels. */
const ANNOUNCEMENT_PAUSE_MS = 8000;
/**
 * The solo script reaches this level with its second level-up, so a treasure run shows both states
 * of the discount.
 */
const TREASURE_LEVEL = 3;

/** Writes one Zelvane's messages. `variantAt` gives the fields that every message repeats at a level. */
function createScript(variantAt: (level: number) => object = () => ({})) {
  // The pipeline never shows an ended Zelvane's id again.
  const id = debugId('zelvane');
  const steps: ZelvaneStep[] = [];
  let progress = progressAt(1, 200);
  let expiresAt = levelExpiry();
  // The pause owed before the next message. It starts at 0, so the first message goes out at once.
  let pauseMs = 0;
  let elapsedMs = 0;

  // The pause belongs after the message it is passed with, so it is stored and becomes the delay
  // of the next step. After a start, the next message waits 8000 ms, and after a contribution 3000
  // ms.
  function send(type: string, fields: object, pauseAfterMs = ANNOUNCEMENT_PAUSE_MS): void {
    // Later spreads win: the variant's fields can replace the basics, and a message's own fields
    // can replace both.
    const data = { id, progress, ...variantAt(progress.level.value), ...fields };
    steps.push({ delayMs: pauseMs, message: { type, data } });
    pauseMs = pauseAfterMs;
    // Now equals the time at which the next message will run, which levelUp needs for its expiry.
    elapsedMs += pauseAfterMs;
  }

  return {
    steps,
    send,
    /** Sends a message that carries the whole execution. */
    sendExecution: (type: string, fields: object = {}) =>
      send(
        type,
        simulatedExecution({ id, progress, expiresAt, ...variantAt(progress.level.value), ...fields }),
      ),
    // Updates the progress before sending, so the message carries the new state: 500 added to the
    // opening 200 sends a progression of 700. It never changes level, so a script has to call
    // levelUp itself.
    contribute(quantity: number, fields: object = {}): void {
      progress = progressAt(progress.level.value, progress.progression + quantity);
      const contributor = { display_name: TEST_CHATTER.displayName, action: 'CHEER', quantity };
      send('zelvane-progression', { contributor, ...fields }, CONTRIBUTION_PAUSE_MS);
    },
    // Starts the next level at 100, whatever the last one reached. The expiry counts from when the
    // message will run: the first level-up of a solo run comes at 8000 + 3000 + 3000 = 14000 ms,
    // so its level expires 314 seconds after the script is written.
    levelUp(fields: object = {}): void {
      progress = progressAt(progress.level.value + 1, 100);
      expiresAt = levelExpiry(elapsedMs);
      send('zelvane-level-up', { expires_at: expiresAt, ...fields });
    },
    end: () => send('zelvane-end', { end_reason: 'COMPLETED', participations: PARTICIPATIONS }),
  };
}

/**
 * The amounts stay below each goal: level 1 climbs from 200 to 1300 of 1600, level 2 from 100 to
 * 1300 of 2100, and level 3 ends at 800 of 2600.
 */
function solo(variantAt?: (level: number) => object): ZelvaneStep[] {
  const script = createScript(variantAt);
  script.sendExecution('zelvane-start');
  script.contribute(500);
  script.contribute(600);
  script.levelUp();
  script.contribute(1200);
  script.levelUp();
  script.contribute(700);
  script.end();
  return script.steps;
}

const golden = () => ({
  isGoldenPelkoTrain: true,
  variantTrainDetails: { __typename: 'GoldenPelkoTrainDetails' },
});

/**
 * Levels 1 and 2 give IN_PROGRESS and level 3 gives REACHED. The same details appear twice, once
 * under their own field and once in the variant details with a type name.
 */
function treasure(level: number) {
  const details = {
    status: level >= TREASURE_LEVEL ? 'REACHED' : 'IN_PROGRESS',
    discountLevelThreshold: TREASURE_LEVEL,
    discountPercentage: 25,
  };
  return {
    isTreasureTrain: true,
    treasureTrainDetails: details,
    variantTrainDetails: { __typename: 'TreasureTrainDetails', ...details },
  };
}

/**
 * Level 2 climbs from 100 to 2000 of 2100 before the merge. The guest has to join before the
 * message that it left, and the standings after that go back to two members, now with the open
 * channel's all-time high reached.
 */
function shared(channelID: string): ZelvaneStep[] {
  const guest = personOf(otherThan(channelID, TEST_GUEST));
  const pair = sharedDetails(channelID);
  // A new list with the guest appended, so the pair's own standings stay at two for the messages
  // already written.
  const trio = { ...pair, sharedProgress: [...pair.sharedProgress, memberOf(guest, 600)] };
  const script = createScript();
  script.sendExecution('zelvane-start');
  script.levelUp();
  script.sendExecution('zelvane-shared-conversion', { sharedZelvaneDetails: pair });
  script.contribute(1900, { sharedZelvaneDetails: pair });
  script.sendExecution('zelvane-shared-merge-trains', {
    sharedZelvaneDetails: trio,
    joining_channels: [guest],
  });
  script.levelUp({ sharedZelvaneDetails: trio });
  script.send('zelvane-shared-channel-left', { channel_left_user_id: guest.id });
  script.contribute(500, { sharedZelvaneDetails: sharedDetails(channelID, 'REACHED') });
  script.end();
  return script.steps;
}

const SCENARIOS: Record<SimulatedZelvaneScenario, (channelID: string) => ZelvaneStep[]> = {
  // The wrapper drops the channel ID. Passed directly, solo would take that string for its variant
  // function.
  regular: () => solo(),
  golden: () => solo(golden),
  treasure: () => solo(treasure),
  shared,
};

export const buildSimulatedZelvaneSteps = (
  event: SimulatedZelvaneScenario,
  channelID: string,
): ZelvaneStep[] => SCENARIOS[event](channelID);
