/*
 * Shows two parts of the theatre settings sheet: the quality section while a quality is pending,
 * with Auto as its one option, and the playback rate section with working state.
 */
import { useState } from 'react';
import { SectionHeader } from '#app/components';
import { noop } from '#app/platform';
import { CorvaleVodSettingsSections, PlaybackQualitiesSection } from '#app/screens/theatre/settings/sheet';
import type { Specimens } from '../specimen';

const AUTO = { value: 'Auto', label: 'Auto' };

export default {
  PlaybackQualityPending: () => (
    <>
      <SectionHeader>Video</SectionHeader>
      <PlaybackQualitiesSection
        qualities={[AUTO]}
        activeQuality={AUTO}
        onSelectQuality={noop}
        qualityPending
      />
    </>
  ),
  // Calls a hook, so this entry has to be rendered as a component and not called as an ordinary
  // function.
  CorvaleVodSettingsSections() {
    const [rate, setRate] = useState(1);
    return <CorvaleVodSettingsSections playbackRate={rate} onSelectPlaybackRate={setRate} />;
  },
} satisfies Specimens;
