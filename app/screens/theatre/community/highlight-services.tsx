import { useWindowDimensions } from 'react-native';
import { useEventsBar } from '#app/community/events-bar';
import { RaidNotice } from '#app/community/highlights/raid';
import { TheatreSessionHighlights } from '#app/community/highlights/session';
import { useChannel, useCompactPlayer } from '#app/theatre-session';
import { useLiveTheatre } from '../state';
import { HIGHLIGHT_KINDS } from './kinds';

export function HighlightServices() {
  const { id, login, isLive, viewer } = useChannel();
  const { width, height } = useWindowDimensions();
  const { corvaleEligible } = useLiveTheatre('stageChoice').eligibility;
  const bar = useEventsBar();
  const { stageMode, videoFullScreen } = useLiveTheatre('layout');
  const isVideoAlone = stageMode === 'landscape-no-chat' || videoFullScreen;
  const isCompact = useCompactPlayer();
  return (
    <>
      <TheatreSessionHighlights
        kinds={HIGHLIGHT_KINDS}
        channelId={id}
        channelLogin={login}
        currentUserID={viewer.id}
        isLive={isLive}
        isPortrait={height >= width}
        bar={corvaleEligible ? bar : null}
      />
      {isVideoAlone && !isCompact && <RaidNotice />}
    </>
  );
}
