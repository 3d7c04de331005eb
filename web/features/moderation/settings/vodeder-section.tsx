/*
 * Renders the VodeDer level as text, as a meter and as a slider, with a button that explains it.
 * The level belongs to the parent: the slider and the revert button both report through onChange.
 * The only state here is whether the explanation is pinned open.
 */
import { useId, useState } from 'react';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { Section } from '../page-states';
import { CustomLevelIndicator, InfoTooltipButton, RangeWithNotches, VodeDerLevelMeter } from '../vodeder';

const OWNER = { _: 'VodeDerSettings' };
const DEFAULT_LEVEL = 1;

function AboutVodeDer() {
  // A tooltip doesn't open on a tap by itself.
  const [isPinned, setIsPinned] = useState(false);
  // Unpinned passes undefined rather than false, so the tooltip isn't told to stay shut and can
  // still open in its own way. A click toggles the pin, and losing focus removes it.
  return (
    <InfoTooltipButton
      color="alt-2"
      label={formatMessage('About VodeDer', OWNER)}
      tooltipLabel={formatMessage(
        'VodeDer holds risky messages back until a moderator allows them. A higher level holds back more.',
        OWNER,
      )}
      tooltipProps={{ show: isPinned || undefined }}
      onClick={() => setIsPinned(!isPinned)}
      onBlur={() => setIsPinned(false)}
    />
  );
}

interface VodeDerSectionProps {
  level?: number;
  onChange(level: number): void;
}

/**
 * The default replaces only undefined. Level 0 is a real choice, shown as "No filtering", and
 * since it differs from 1 it also brings up the way back to the default.
 */
export function VodeDerSection({ level = DEFAULT_LEVEL, onChange }: VodeDerSectionProps) {
  // Ties the meter to the visible text as its accessible name. useId keeps the id unique if the
  // section is rendered more than once.
  const labelId = useId();
  return (
    <Section title={formatMessage('VodeDer', OWNER)} accessory={<AboutVodeDer />}>
      <LayoutBox
        display="flex"
        flexWrap="wrap"
        alignItems="center"
        justifyContent="space-between"
        gap={1}
        color="link"
      >
        <TextElement id={labelId} color="base">
          {formatMessage('{level, plural, =0 {No filtering} other {Level #}}', { level }, OWNER)}
        </TextElement>
        <VodeDerLevelMeter filled={level} aria-labelledby={labelId} />
      </LayoutBox>
      <RangeWithNotches
        value={level}
        onChange={onChange}
        aria-label={formatMessage('VodeDer level', OWNER)}
      />
      {level !== DEFAULT_LEVEL && <CustomLevelIndicator onRevertToDefault={() => onChange(DEFAULT_LEVEL)} />}
    </Section>
  );
}
