import { CreateClipWindow } from '#app/clips/create/window';
import { useChannel, useTheatreSelector } from '#app/theatre-session';

export function TheatreCreateClip() {
  const { login } = useChannel();
  const moment = useTheatreSelector((state) => state.clipMoment);
  const setMoment = useTheatreSelector((state) => state.setClipMoment);
  return (
    moment && (
      <CreateClipWindow source={{ ...moment, broadcasterLogin: login }} onClose={() => setMoment(null)} />
    )
  );
}
