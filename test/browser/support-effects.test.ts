/*
 * Compares the tier effects of two animation engines with the same effects drawn without motion.
 */
import { expect, it, vi } from 'vitest';
import { withStage } from './stage';

// Under "test", react-native-web replaces Animated with a mock that plays nothing.
vi.stubEnv('NODE_ENV', 'development');
const stage = withStage();

it('TierEffects: both engines move, and end in the pose that shows without motion', async () => {
  const page = await stage.open('only=TierEffects');
  const styleOf = (engine: string, testId: string) =>
    page
      .getByTestId(`effects-${engine}`)
      .getByTestId(testId)
      .last()
      .evaluate((view) => {
        const { opacity, transform } = getComputedStyle(view);
        return { opacity, transform };
      });
  for (const engine of ['ui-thread', 'built-in']) {
    const poll = (testId: string) => expect.poll(() => styleOf(engine, testId));
    // The right side is read once, before the polling starts, so the glow has to change from that
    // snapshot.
    await poll('tier-radial-glow').not.toEqual(await styleOf(engine, 'tier-radial-glow'));
    for (const testId of ['tiered-marquee-balloon', 'tiered-marquee-avatar', 'marquee-emote-lock']) {
      // The still version is the reference, so no numbers of the final pose are repeated here.
      await poll(testId).toEqual(await styleOf('none', testId));
    }
  }
  expect(await page.getByTestId('effects-none').getByTestId('tier-sparkles').count()).toBe(0);
});
