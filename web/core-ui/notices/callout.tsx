/*
 * Lays out a raised panel from a message and an optional figure, actions, picture and close
 * button. `Callout` builds the body once and shows it either alone or next to a `CalloutGraphic`,
 * whose place follows the orientation. The same orientation reaches the action buttons through a
 * context, because the caller has already created them as elements. The close button lies over the
 * other content, so the layout works out which part is beneath it and reserves space or changes
 * its theme accordingly.
 */
import type { ReactNode } from 'react';
import { closeDialogLabel } from '#web/platform';
import { type CloseButtonProps, CoreDismissible } from '../buttons';
import { type CoreImageProps, FallibleImage } from '../images';
import { type Background, LayoutBox, type LayoutBoxProps, OverlayRegion } from '../layout';
import { colorToken, token, useNarrowLayout } from '../theme';
import { type CalloutOrientation, CalloutOrientationContext } from './callout-orientation';

type GraphicProps = Pick<CoreImageProps, 'src' | 'srcSet' | 'sizes' | 'alt'>;

/** The picture at a callout's start ("horizontal") or on its top ("vertical"), cropped to fill its place. */
export function CalloutGraphic({
  orientation,
  alt = '',
  ...image
}: GraphicProps & { orientation: 'horizontal' | 'vertical' }) {
  // Only the corners that meet the panel's edge are rounded. Beside the body the picture takes the
  // smaller of 28% and 16rem: with a 16px root font, a 1000px panel gives 256px, not 280px.
  const shape =
    orientation === 'horizontal'
      ? ({ width: 'min(28%, 16rem)', borderRadius: { topLeft: 'medium', bottomLeft: 'medium' } } as const)
      : ({ height: '14rem', borderRadius: { topLeft: 'medium', topRight: 'medium' } } as const);
  return (
    <LayoutBox
      {...shape}
      position="relative"
      flexShrink={0}
      overflow="hidden"
      style={{ backgroundColor: colorToken('color-background-placeholder') }}
    >
      <FallibleImage {...image} alt={alt} />
    </LayoutBox>
  );
}

export interface CalloutProps extends LayoutBoxProps {
  message: ReactNode;
  figure?: ReactNode;
  /** The callout's buttons, as a rule a `NotificationActions`. */
  actions?: ReactNode;
  /**
   * Even an empty object shows the button. Only `aria-label` and `onClick` are read from it, and a
   * missing label falls back to the common one for closing a dialog.
   */
  closeButton?: Partial<CloseButtonProps>;
  graphicProps?: GraphicProps;
  orientation?: CalloutOrientation;
}

/**
 * Backgrounds on which the contents, the close button included, are put in an overlay region.
 */
const COLORED_BACKGROUNDS: Background[] = ['overlay', 'accent', 'accent-alt', 'accent-alt-2'];

/** A raised panel that calls attention to something. */
export function Callout({
  message,
  figure,
  actions,
  closeButton,
  graphicProps,
  orientation = 'row',
  background = 'float',
  elevation = 1,
  padding = 2,
  ...rest
}: CalloutProps) {
  const narrow = useNarrowLayout();
  const isColored = COLORED_BACKGROUNDS.includes(background);
  const isRow = orientation === 'row';
  // A picture on top lies under the close button. The body then needs no clearance, and the button
  // gets an overlay background of its own.
  const hasTopGraphic = Boolean(graphicProps) && !isRow;
  // The close button lies over the body, which must keep clear of it.
  const clearance = closeButton && !hasTopGraphic ? token('space-4') : 0;
  // When the message takes a full line, the actions wrap below it and only the message has to keep
  // clear of the close button. Otherwise both share the line, and the padding goes on the box
  // around them. The two paddings below are therefore exclusive: setting both would indent the
  // message twice.
  const takesFullLine = !isRow || narrow;

  const body = (
    <LayoutBox flexGrow={1} minWidth={0} padding={padding}>
      <LayoutBox
        display="flex"
        flexWrap="wrap"
        alignItems="flex-start"
        fullWidth
        fullHeight
        gap={2}
        padding={{ right: takesFullLine ? 0 : clearance }}
      >
        <LayoutBox
          display="flex"
          flexDirection={orientation}
          alignItems="flex-start"
          flexGrow={1}
          flexBasis={takesFullLine ? '100%' : 'auto'}
          minWidth={0}
          gap={2}
          padding={{ right: takesFullLine ? clearance : 0 }}
        >
          {figure && (
            <LayoutBox display="flex" alignItems="center" justifyContent="center" flexShrink={0}>
              {figure}
            </LayoutBox>
          )}
          {message}
        </LayoutBox>
        {actions && (
          <LayoutBox display="flex" flexWrap="wrap" flexGrow={1} justifyContent="flex-end">
            <CalloutOrientationContext value={orientation}>{actions}</CalloutOrientationContext>
          </LayoutBox>
        )}
      </LayoutBox>
    </LayoutBox>
  );

  // The relative position anchors the absolutely placed close button. In the picture layout the
  // body comes first in the document and the reversed flex direction shows the picture before it,
  // so assistive technology reaches the text first.
  return (
    <LayoutBox
      as="article"
      position="relative"
      borderRadius="medium"
      {...rest}
      {...{ background, elevation }}
    >
      <OverlayRegion overlay={isColored}>
        {graphicProps ? (
          <LayoutBox
            display="flex"
            alignItems="stretch"
            flexDirection={isRow ? 'row-reverse' : 'column-reverse'}
          >
            {body}
            <CalloutGraphic {...graphicProps} orientation={isRow ? 'horizontal' : 'vertical'} />
          </LayoutBox>
        ) : (
          body
        )}
        {closeButton && (
          <LayoutBox className="vx-callout__close" position="absolute" attachTop attachRight padding={1}>
            <OverlayRegion
              overlay={isColored || hasTopGraphic}
              background={hasTopGraphic ? 'overlay' : undefined}
              display="flex"
              borderRadius="rounded"
              zIndex="above"
            >
              <CoreDismissible
                size="small"
                aria-label={closeButton['aria-label'] ?? closeDialogLabel()}
                onClick={closeButton.onClick}
              />
            </OverlayRegion>
          </LayoutBox>
        )}
      </OverlayRegion>
    </LayoutBox>
  );
}
