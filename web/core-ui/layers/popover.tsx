import type { ReactNode } from 'react';
import { LayoutBox, TextElement } from '../layout';
import type { DataAttributes } from '../theme';
import { BalloonWrapperComponent, type BalloonWrapperProps } from './balloon';

export interface PopoverProps
  extends Pick<BalloonWrapperProps, 'elevation' | 'size' | 'background'>,
    DataAttributes {
  /** The header gets this id with "-header", the body with "-body". A layer is named and described by them. */
  popoverId?: string;
  header?: ReactNode;
  children?: ReactNode;
}

/** The box of a dialog layer: an optional header above a body without padding. */
export function Popover({ popoverId, header, children, ...rest }: PopoverProps) {
  return (
    <BalloonWrapperComponent {...rest} className="vx-popover">
      <div id={popoverId && `${popoverId}-header`}>
        {header && (
          <TextElement as="h2" fontWeight="semibold" padding={{ x: 2, top: 1.5 }}>
            {header}
          </TextElement>
        )}
      </div>
      <LayoutBox id={popoverId && `${popoverId}-body`}>{children}</LayoutBox>
    </BalloonWrapperComponent>
  );
}
