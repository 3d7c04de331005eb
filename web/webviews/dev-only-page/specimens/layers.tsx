/*
 * Lets a developer try tooltips, popovers and balloons on the sides they can open to. Tooltips and
 * the toggled balloon get their trigger as a child and keep no open state here, whereas a popover
 * is tied to its button through useDialogState. What state there is stays in the component that
 * shows it, so specimens don't affect each other.
 */
import { useState } from 'react';
import { Button, CoreIconButton } from '#web/core-ui/buttons';
import { Input, Select } from '#web/core-ui/forms';
import { SourceIconClip } from '#web/core-ui/icons';
import {
  AttachedBalloon,
  AttachedDirection,
  BalloonSize,
  BalloonWrapperComponent,
  PopoverLayer,
  ToggleBalloonWrapper,
  Tooltip,
} from '#web/core-ui/layers';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { useDialogState } from '#web/platform';
import { Row, type Specimens, Stack } from '../specimen';

const SIDES = ['top', 'right', 'bottom', 'left'] as const;

/**
 * Each instance has its own dialog state: anchorProps go to the button and dialogProps to the
 * layer, and both must come from the same useDialogState call. The typed name is held out here, so
 * closing the layer doesn't clear it. The popoverId is built from the side, so render a side once
 * per page to keep the ids apart.
 */
function PopoverAt({ side }: { side: (typeof SIDES)[number] }) {
  const { anchorProps, dialogProps } = useDialogState();
  const [name, setName] = useState('');
  return (
    <>
      <Button variant="secondary" {...anchorProps}>
        {side}
      </Button>
      <PopoverLayer
        {...dialogProps}
        showArrow
        options={{ placement: side }}
        size="sm"
        popoverId={`popover-${side}`}
        header="Name the clip"
      >
        <LayoutBox padding={{ x: 2, top: 1, bottom: 2 }}>
          <Input aria-label="Title" value={name} onChange={(event) => setName(event.target.value)} />
        </LayoutBox>
      </PopoverLayer>
    </>
  );
}

/**
 * The select drives the direction of the balloon below it. An option without a value attribute
 * reports its text, so event.target.value is one of the AttachedDirection values and the cast
 * holds.
 */
function Balloons() {
  const [direction, setDirection] = useState<AttachedDirection>('bottom-center');
  return (
    <>
      <Select
        aria-label="Direction"
        value={direction}
        onChange={(event) => setDirection(event.target.value as AttachedDirection)}
      >
        {Object.values(AttachedDirection).map((value) => (
          <option key={value}>{value}</option>
        ))}
      </Select>
      <LayoutBox display="flex" justifyContent="center" padding={{ y: 7 }}>
        <ToggleBalloonWrapper>
          <Button dropdown>Balloon</Button>
          <AttachedBalloon aria-label="A balloon" direction={direction} size="xs">
            <TextElement padding={1} fontSize="font-size-6">
              {direction}
            </TextElement>
          </AttachedBalloon>
        </ToggleBalloonWrapper>
      </LayoutBox>
    </>
  );
}

export default {
  Tooltip: () => (
    <Stack>
      <LayoutBox display="flex" justifyContent="space-between">
        <Tooltip label="No room on the left, so it flips" options={{ placement: 'left' }}>
          <Button variant="secondary">Edge</Button>
        </Tooltip>
        <Tooltip label="Clip the last 30 seconds" options={{ placement: 'top' }}>
          <CoreIconButton icon={SourceIconClip} aria-label="Clip the last 30 seconds" />
        </Tooltip>
      </LayoutBox>
      <LayoutBox display="flex" justifyContent="center" gap={1}>
        {SIDES.map((side) => (
          <Tooltip key={side} label={`At the ${side}`} options={{ placement: side }}>
            <Button variant="secondary">{side}</Button>
          </Tooltip>
        ))}
      </LayoutBox>
    </Stack>
  ),
  // Each button stands where its popover has room: right at the start of the row opens across it,
  // left at the end does the same, and the vertical padding leaves space above top and below
  // bottom.
  PopoverLayer: () => (
    <LayoutBox display="flex" flexDirection="column" gap={1} padding={{ y: 12 }}>
      <LayoutBox alignSelf="center">
        <PopoverAt side="top" />
      </LayoutBox>
      <LayoutBox display="flex" justifyContent="space-between">
        <PopoverAt side="right" />
        <PopoverAt side="left" />
      </LayoutBox>
      <LayoutBox alignSelf="center">
        <PopoverAt side="bottom" />
      </LayoutBox>
    </LayoutBox>
  ),
  ToggleBalloonWrapper: Balloons,
  BalloonWrapperComponent: () => (
    <Row>
      {Object.entries(BalloonSize).map(([name, size]) => (
        <BalloonWrapperComponent key={size} size={size} padding={1}>
          {name}
        </BalloonWrapperComponent>
      ))}
    </Row>
  ),
} satisfies Specimens;
