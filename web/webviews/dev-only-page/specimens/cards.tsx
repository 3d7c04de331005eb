/*
 * Shows the general card and the settings card in their main forms. The general cards are static,
 * one with a picture that loads and one with a picture that cannot. The settings cards live in a
 * component of their own, which holds the state that one of them toggles.
 */
import { useState } from 'react';
import { Card, CardBody, CardImage, CardImageSize, SettingsCard } from '#web/core-ui/cards';
import { SourceIconSword } from '#web/core-ui/icons';
import { AspectRatio, LayoutBox, TextElement } from '#web/core-ui/layout';
import { Caption, type Specimens, Stack } from '../specimen';

function SettingsCards() {
  const [isOn, setIsOn] = useState(false);
  // The props decide the kind of card: linkTo makes a link, onClick a button, and neither a plain
  // box. The button flips isOn, and its text shows that the click arrived.
  return (
    <Stack>
      <SettingsCard linkTo="/wv/dev-only-page?only=cards">
        <SettingsCard.Title icon={SourceIconSword} isPrivate>
          Moderators
        </SettingsCard.Title>
        <SettingsCard.Body>A link to another page.</SettingsCard.Body>
      </SettingsCard>
      <SettingsCard onClick={() => setIsOn(!isOn)}>
        <SettingsCard.Title>Slow mode</SettingsCard.Title>
        <SettingsCard.Body>A button. It is {isOn ? 'on' : 'off'}.</SettingsCard.Body>
      </SettingsCard>
      <SettingsCard>
        <SettingsCard.Column>
          <SettingsCard.ColumnHeader>Blocked terms</SettingsCard.ColumnHeader>
          <SettingsCard.Body>A plain box.</SettingsCard.Body>
        </SettingsCard.Column>
      </SettingsCard>
    </Stack>
  );
}

export default {
  // The second picture's source is an empty data URL. It holds no image, so loading fails without
  // a network request.
  Card: () => (
    <Stack>
      <Card maxWidth={280} background="float" borderRadius="large" elevation={2}>
        <CardImage
          src="/images/preview/orla.svg"
          alt=""
          borderRadius={{ topLeft: 'large', topRight: 'large' }}
        />
        <CardBody padding={1.5}>
          <TextElement fontWeight="semibold">The apple incident</TextElement>
          <Caption>Orla</Caption>
        </CardBody>
      </Card>
      <Card row border borderRadius="large">
        <CardImage
          src="data:,"
          alt=""
          size={CardImageSize.Size6}
          aspect={AspectRatio.BoxArt}
          margin={1}
          borderRadius="small"
        />
        <CardBody padding={1}>A picture that fails leaves its placeholder.</CardBody>
      </Card>
    </Stack>
  ),
  // The body background and padding set the cards off from the page around them.
  SettingsCard: () => (
    <LayoutBox background="body" padding={1.5} borderRadius="large">
      <SettingsCards />
    </LayoutBox>
  ),
} satisfies Specimens;
