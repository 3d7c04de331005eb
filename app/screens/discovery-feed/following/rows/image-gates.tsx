import { LatencyNode } from '#app/telemetry';

/** Callbacks for when an image has loaded or failed. Given to a row only while it holds up the page's load time. */
export interface ImageSettlers {
  onThumbnailSettled?: () => void;
  onAvatarSettled?: () => void;
}

interface RowLatencyProps {
  names: { row: string; thumbnail: string; avatar: string };
  gates: { gating: boolean; thumbnailReady: boolean; avatarReady: boolean };
}

/** Makes the page's load time wait for the images of a row on the first screen. */
export const RowLatency = ({ names, gates }: RowLatencyProps) =>
  gates.gating && (
    <LatencyNode name={names.row} reportOnMount>
      <LatencyNode name={names.thumbnail} ready={gates.thumbnailReady} />
      <LatencyNode name={names.avatar} ready={gates.avatarReady} />
    </LatencyNode>
  );
