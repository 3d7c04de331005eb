import type { ReactNode } from 'react';
import { Avatar } from '#web/core-ui/images';
import { LayoutBox, TextElement } from '#web/core-ui/layout';

interface UserLineProps {
  name: string;
  imageURL: string | null;
  /** Content for the end of the line. */
  children?: ReactNode;
}

/** A user in a list: profile picture and name. */
export function UserLine({ name, imageURL, children }: UserLineProps) {
  return (
    <LayoutBox display="flex" alignItems="center" gap={1}>
      <Avatar alt="" size={28} src={imageURL} />
      <TextElement flexGrow={1} minWidth={0} style={{ overflowWrap: 'anywhere' }}>
        {name}
      </TextElement>
      {children}
    </LayoutBox>
  );
}
