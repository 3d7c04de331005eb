/*
 * Shows the cheer tiers with their emotes and colours, and lets a tester pin cheers that count
 * down. A press builds a pin with fixed start and end times and appends it to the list that Cheers
 * holds. Each Countdown works out its remaining time from those fixed times, redraws itself on a
 * timer, and calls back once when none is left, so the parent drops that pin by its ID.
 */
import { useEffect, useReducer, useState } from 'react';
import { clock, getUniqueID } from '#app/platform';
import { CoreImage } from '#web/core-ui/images';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { ProgressBarComponent } from '#web/core-ui/notices';
import {
  CheerTier,
  cheermoteImageURL,
  cheerTierColor,
  formatPinnedCheerRemaining,
  isProjectPixieOneEnabled,
  type PinnedCheer,
  type PinnedCheerLevel,
  pinnedCheerColorClasses,
  pinnedCheerLevelsFromPush,
  pinnedCheerRemainingMs,
  pinnedCheerRemainingPercent,
  preloadPromtideCheerIntroImage,
  withoutPinnedCheer,
} from '#web/features/cheering';
import { formatNumber, usePageStore } from '#web/platform';
import { Action, Section, Value } from '../../scene';
import { Row } from '../../specimen';

/**
 * Delay between redraws of a countdown. It sets only how often the display is refreshed, because
 * the time left is read afresh on each render and a late timer adds no drift.
 */
const TICK_MS = 250;

/**
 * Written with the field names of a push and converted, so the code below reads minZibs and
 * durationSeconds instead.
 */
const LEVELS = pinnedCheerLevelsFromPush([
  { name: 'ONE', min_zibs: 100, max_zibs: 499, duration_sec: 5 },
  { name: 'THREE', min_zibs: 1000, max_zibs: 4999, duration_sec: 90 },
]);

interface Pin extends PinnedCheer {
  level: PinnedCheerLevel;
}

/**
 * Reads the clock once for both times, so they lie exactly one duration apart: 90 seconds puts
 * endsAt 90,000 ms after startsAt. The new ID for each pin lets one level be pinned twice and each
 * copy be removed alone.
 */
function pinAt(level: PinnedCheerLevel): Pin {
  const now = clock().now();
  const endsAt = new Date(now + level.durationSeconds * 1000).toISOString();
  return { id: getUniqueID(), level, startsAt: new Date(now).toISOString(), endsAt };
}

/**
 * Resolves when all the images are decoded, and rejects if one of them fails. Only the paths are
 * returned, without host or query.
 */
async function loadIntroImage(): Promise<string[]> {
  const images = preloadPromtideCheerIntroImage();
  await Promise.all(images.map((image) => image.decode()));
  return images.map(({ src }) => new URL(src).pathname);
}

function Countdown({ pin, onEnd }: { pin: Pin; onEnd(): void }) {
  // The count itself is unused; raising it forces the next render.
  const [, tick] = useReducer((ticks: number) => ticks + 1, 0);
  const remainingMs = pinnedCheerRemainingMs(pin);
  // Has no dependency list on purpose: every render sets the next timer and the cleanup clears the
  // previous one. At zero no timer is set, which ends the chain.
  useEffect(() => {
    if (remainingMs <= 0) return onEnd();
    const timer = setTimeout(tick, TICK_MS);
    return () => clearTimeout(timer);
  });
  return (
    <LayoutBox
      className={pinnedCheerColorClasses(pin.level.name).join(' ')}
      padding={1}
      borderRadius="medium"
    >
      <LayoutBox display="flex" justifyContent="space-between" margin={{ bottom: 0.5 }}>
        <span>Level {pin.level.name}</span>
        <span role="timer">{formatPinnedCheerRemaining(remainingMs)}</span>
      </LayoutBox>
      <ProgressBarComponent
        size="sm"
        value={Math.max(0, pinnedCheerRemainingPercent(pin))}
        aria-label="Time left"
      />
    </LayoutBox>
  );
}

export function Cheers() {
  const background = usePageStore((state) => state.theme);
  // Removal goes through an updater, so two countdowns that end together each filter the latest
  // list.
  const [pins, setPins] = useState<Pin[]>([]);
  // The const assertion keeps 'static' and 'png' as literal types instead of plain strings.
  const image = { background, animation: 'static', extension: 'png', scale: 2 } as const;
  return (
    <Section title="Cheers">
      <Row>
        {Object.values(CheerTier).map((tier) => (
          <TextElement
            key={tier}
            bold
            display="flex"
            alignItems="center"
            style={{ color: cheerTierColor(tier) }}
          >
            <CoreImage src={cheermoteImageURL('Cheer', tier, image)} alt="Cheer" width={28} height={28} />
            {formatNumber(tier)}
          </TextElement>
        ))}
      </Row>
      <Row>
        {LEVELS.map((level) => (
          <Action
            key={level.id}
            label={`Pin for ${level.minZibs} Zibs`}
            run={() => setPins([...pins, pinAt(level)])}
          />
        ))}
        <Action label="Preload the intro picture" run={loadIntroImage} />
      </Row>
      {pins.map((pin) => (
        <Countdown key={pin.id} pin={pin} onEnd={() => setPins((all) => withoutPinnedCheer(all, pin.id))} />
      ))}
      <Value name="project_pixie_one" value={isProjectPixieOneEnabled()} />
    </Section>
  );
}
