import type { ReactNode } from 'react';
import { Avatar } from '#web/core-ui/images';
import { TextRow } from '#web/core-ui/layout';

interface UserLineProps {
  name: string;
  imageURL: string | null;
  /** Content for the end of the line. */
  children?: ReactNode;
}

/** A user in a list: profile picture and name. */
export function UserLine({ name, imageURL, children }: UserLineProps) {
  return (
    <TextRow start={<Avatar alt="" size={28} src={imageURL} />} end={children}>
      {name}
    </TextRow>
  );
}
