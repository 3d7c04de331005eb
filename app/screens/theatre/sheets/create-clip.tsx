import { CreateClipWindow } from '#app/clips/create/window';
import { useTheatreSelector } from '#app/theatre-session';

export function TheatreCreateClip() {
  const moment = useTheatreSelector((state) => state.clipMoment);
  const setMoment = useTheatreSelector((state) => state.setClipMoment);
  return moment && <CreateClipWindow source={moment} onClose={() => setMoment(null)} />;
}
