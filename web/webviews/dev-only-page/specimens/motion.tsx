/*
 * Shows loading states and animations, with controls where an animation has to be started again. A
 * pulse is replayed by remounting it, while the transition group reacts to changes in a list: add,
 * shuffle and remove. Both keep their state locally; the placeholders, spinner and confetti are
 * given none.
 */
import { useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { SourceIconHeart } from '#web/core-ui/icons';
import { LayoutBox } from '#web/core-ui/layout';
import {
  ConfettiLayer,
  LoadingSpinner,
  PlaceholderComponent,
  PulseAnimation,
  TransitionGroup,
} from '#web/core-ui/motion';
import { randomInt } from '#web/platform';
import { Caption, Row, type Specimens, Stack } from '../specimen';

function PulseSpecimen() {
  // Used as the key of PulseAnimation: a new number makes React mount a fresh one, which is what
  // plays the pulse again.
  const [started, setStarted] = useState(1);
  const [completed, setCompleted] = useState(0);
  return (
    <Row>
      <PulseAnimation key={started} onComplete={() => setCompleted(completed + 1)}>
        <SourceIconHeart size={50} fillColor="alert" aria-hidden />
      </PulseAnimation>
      <Button variant="secondary" onClick={() => setStarted(started + 1)}>
        Pulse again
      </Button>
      <Caption>Completed: {completed}</Caption>
    </Row>
  );
}

function TransitionGroupSpecimen() {
  // Each number is label, React key and identity for removal, so it must be unique. Add takes the
  // highest plus one: 6 for the first five, and 1 for an empty list, where the 0 keeps Math.max
  // from giving -Infinity.
  const [items, setItems] = useState([1, 2, 3, 4, 5]);
  // Every item leaves its place, so the button always has an effect.
  const shuffle = () => {
    // A cut of 2 turns 1, 2, 3, 4, 5 into 3, 4, 5, 1, 2. A cut of 0 or 5 would change nothing,
    // hence the bounds 1 and length - 1.
    const cut = randomInt(items.length - 1, 1);
    setItems([...items.slice(cut), ...items.slice(0, cut)]);
  };
  return (
    <Stack>
      <Row>
        <Button size="small" onClick={() => setItems([Math.max(0, ...items) + 1, ...items])}>
          Add
        </Button>
        <Button size="small" onClick={shuffle}>
          Shuffle
        </Button>
        <Caption>Press an item to remove it.</Caption>
      </Row>
      <TransitionGroup display="flex" flexWrap="wrap" gap={1} transition={{ duration: 'long' }}>
        {items.map((item) => (
          <Button
            key={item}
            variant="secondary"
            onClick={() => setItems(items.filter((other) => other !== item))}
          >
            Item {item}
          </Button>
        ))}
      </TransitionGroup>
    </Stack>
  );
}

export default {
  PlaceholderComponent: () => (
    <Stack>
      <LayoutBox display="flex" gap={1.5}>
        <div>
          <PlaceholderComponent width={56} height={56} borderRadius="rounded" />
        </div>
        <LayoutBox flexGrow={1}>
          <PlaceholderComponent lineCount={3} fontSize="font-size-7" />
        </LayoutBox>
      </LayoutBox>
      <PlaceholderComponent height={40} animated={false} />
    </Stack>
  ),
  LoadingSpinner: () => <LoadingSpinner />,
  PulseAnimation: PulseSpecimen,
  ConfettiLayer: () => (
    <LayoutBox position="relative" height={160} background="alt" borderRadius="small">
      <ConfettiLayer confettiCount={60} infinite />
    </LayoutBox>
  ),
  TransitionGroup: TransitionGroupSpecimen,
} satisfies Specimens;
