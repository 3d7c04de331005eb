/*
 * Parses a reward offer from editable text and shows its description and, for a flat offer, the
 * progress made by an amount already spent. The text and the spent amount are the only state; the
 * offer and the figures are derived anew on each render. Amounts are in cents.
 */
import { useState } from 'react';
import { FormGroup, Input } from '#web/core-ui/forms';
import { ProgressBarComponent } from '#web/core-ui/notices';
import {
  describeRewardOffer,
  parseSpendableBalanceRewardConfig,
  pendingProgressCents,
  progressCents,
  rewardDueCents,
  SPENDABLE_BALANCE_REWARDS_TERMS_PATH,
} from '#web/features/community-points/reward-offers';
import { Action, Section, Value } from '../../scene';

const PURCHASE_CENTS = 1500;
const EUROS_PER_DOLLAR = 0.9;

export function Offer() {
  // The raw text is kept rather than the parsed offer, so half-typed input stays in the field even
  // when it yields no offer.
  const [text, setText] = useState('5_50');
  const [spent, setSpent] = useState(1234);
  const offer = parseSpendableBalanceRewardConfig(text);
  // Optional chaining hides the progress part when there is no offer or its kind is not flat. Each
  // press of the action adds 1500, so 1234 becomes 2734.
  return (
    <Section title="Reward offer">
      <FormGroup label="Offer text">
        <Input value={text} onChange={(event) => setText(event.target.value)} />
      </FormGroup>
      <Value name="offer" value={describeRewardOffer(offer, EUROS_PER_DOLLAR, spent, 'EUR')} />
      {offer?.kind === 'flat' && (
        <>
          <ProgressBarComponent value={(progressCents(offer, spent) / offer.spendUSDCents) * 100} />
          <Value
            name="with the next purchase"
            value={{
              pendingCents: pendingProgressCents(offer, spent, PURCHASE_CENTS),
              dueCents: rewardDueCents(offer, spent, 0, PURCHASE_CENTS),
            }}
          />
        </>
      )}
      <Action label="Spend $15" run={() => setSpent(spent + PURCHASE_CENTS)} />
      <Value name="terms" value={SPENDABLE_BALANCE_REWARDS_TERMS_PATH} />
    </Section>
  );
}
