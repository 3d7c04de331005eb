// @vitest-environment node
import { expect, it } from 'vitest';
import { liveRegionsIn } from './check-announcements';

it('liveRegionsIn finds live regions, however they are written, and announcements past the port', () => {
  const code = `<View aria-live="polite" />
    <View accessibilityLiveRegion={isNew ? 'polite' : 'none'} />
    <CoreText accessibilityRole="alert" />
    <View {...{ role: 'status' }} />
    AccessibilityInfo.announceForAccessibility(text);
    <Button variant="alert" /> <View accessibilityRole="header" />`;
  expect(liveRegionsIn(code)).toEqual([1, 2, 3, 4, 5]);
});
