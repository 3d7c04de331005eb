import { useWindowDimensions } from 'react-native';
import { HighlightReportOutlet } from '#app/community/highlights/report';
import { TheatreSessionHighlights } from '#app/community/highlights/session';
import { useChannel } from '#app/theatre-session';
import { HIGHLIGHT_KINDS } from './kinds';

export function HighlightServices() {
  const { id, login, isLive, viewer } = useChannel();
  const { width, height } = useWindowDimensions();
  return (
    <>
      <TheatreSessionHighlights
        kinds={HIGHLIGHT_KINDS}
        channelId={id}
        channelLogin={login}
        currentUserID={viewer.id}
        isLive={isLive}
        isPortrait={height >= width}
      />
      <HighlightReportOutlet />
    </>
  );
}
