/*
 * Shows a menu in two ways: one opened by dialog state wired up here, and one where a wrapper does
 * the opening. In the first, useDialogState links the split button to the menu, and action items
 * report their label back to a caption. The second holds no state here.
 */
import { useState } from 'react';
import { Button, SplitButtonComponent } from '#web/core-ui/buttons';
import {
  SourceIconCopy,
  SourceIconDownload,
  SourceIconReport,
  SourceIconVolumeMuted,
} from '#web/core-ui/icons';
import { ToggleDialogLayerWrapper } from '#web/core-ui/layers';
import {
  DropDownMenu,
  DropDownMenuInputItem,
  DropDownMenuItem,
  DropDownMenuSeparatorComponent,
  DropDownMenuWrapper,
} from '#web/core-ui/menus';
import { useDialogState } from '#web/platform';
import { Caption, Row, type Specimens } from '../specimen';

function SplitButtonMenu() {
  // The anchor ref goes on the div around both halves of the split button, so the menu lines up
  // with the whole control and not with the arrow alone. The main half records Share without
  // opening the menu.
  const { isOpen, toggle, close, setAnchorRef, dialogProps } = useDialogState();
  const [chosen, setChosen] = useState('nothing');
  const [isMuted, setIsMuted] = useState(false);
  // One string backs both radio items, so choosing 480p unchecks Source.
  const [quality, setQuality] = useState('Source');
  // Builds the shared part of a menu item. Clicking Report sets chosen to Report and then closes
  // the menu; the toggle, checkbox and radio items don't go through this, so their handlers here
  // leave it open.
  const action = (label: string) => ({
    label,
    onClick() {
      setChosen(label);
      close();
    },
  });
  return (
    <Row>
      <div ref={setAnchorRef}>
        <SplitButtonComponent
          onClick={() => setChosen('Share')}
          dropdown={{ onClick: toggle, 'aria-expanded': isOpen }}
        >
          Share
        </SplitButtonComponent>
      </div>
      <Caption>Chosen: {chosen}</Caption>
      <DropDownMenu
        {...dialogProps}
        aria-label="Clip options"
        size="md"
        options={{ placement: 'bottom-start' }}
        items={[
          { ...action('Copy link'), figure: { icon: SourceIconCopy } },
          { ...action('Download'), figure: { icon: SourceIconDownload }, disabled: true },
          { ...action('Report'), figure: { icon: SourceIconReport } },
          {
            label: 'Review queue',
            value: '99+',
            actionIcon: 'Popout',
            linkTo: '/service',
            targetBlank: true,
          },
        ]}
      >
        <DropDownMenuSeparatorComponent />
        <DropDownMenuInputItem
          type="toggle"
          label="Mute"
          figure={{ icon: SourceIconVolumeMuted }}
          checked={isMuted}
          onChange={() => setIsMuted(!isMuted)}
        />
        <DropDownMenuInputItem type="checkbox" label="Loop" hint="Starts again at the end." />
        {['Source', '480p'].map((label) => (
          <DropDownMenuInputItem
            key={label}
            type="radio"
            name="quality"
            label={label}
            checked={quality === label}
            onChange={() => setQuality(label)}
          />
        ))}
      </DropDownMenu>
    </Row>
  );
}

export default {
  DropDownMenu: SplitButtonMenu,
  // No checked value is passed for Featured only, so its tick lives inside the layer's content and
  // lasts over a close just as long as that content stays mounted.
  ToggleDialogLayerWrapper: () => (
    <Row>
      <ToggleDialogLayerWrapper
        tooltipLabel="Keeps its state while closed"
        preloadOnInteraction
        hideBalloonOnInsideClick
        dialogLayerProps={{ role: 'dialog', 'aria-label': 'Filters', keyboardArrowFocus: true }}
      >
        <Button variant="secondary" dropdown>
          Filters
        </Button>
        <DropDownMenuWrapper items={[{ type: 'checkbox', label: 'Featured only' }]}>
          <DropDownMenuItem label="Done" />
        </DropDownMenuWrapper>
      </ToggleDialogLayerWrapper>
    </Row>
  ),
} satisfies Specimens;
