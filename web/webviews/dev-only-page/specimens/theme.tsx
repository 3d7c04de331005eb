/*
 * Shows text sizes, themes, token overrides and the palette, going through the exported values for
 * sizes and colours so that new ones appear by themselves.
 */
import { Button } from '#web/core-ui/buttons';
import { FontSize, Heading, HeadingSize, LayoutBox, TextElement } from '#web/core-ui/layout';
import { ColorPalette, ThemeScope, TokenOverrideRegion, type TokenOverrides } from '#web/core-ui/theme';
import { Caption, Row, type Specimens } from '../specimen';

/**
 * Overrides the resting, hover and active backgrounds together with the text colour, so the button
 * doesn't fall back to the theme's colours between these states.
 */
const SEAFOAM_BUTTONS: TokenOverrides = {
  'color-background-button-primary': ColorPalette.BrandAccentSeafoam,
  'color-background-button-primary-hover': ColorPalette.BrandMutedMint,
  'color-background-button-primary-active': ColorPalette.BrandMutedEmerald,
  'color-text-button-primary': ColorPalette.Black,
};

export default {
  // Headings render as p, which keeps the samples out of the page's heading outline.
  TextElement: () => (
    <div>
      {Object.entries(HeadingSize).map(([name, size]) => (
        <Heading key={name} as="p" size={size}>
          {name}
        </Heading>
      ))}
      {Object.entries(FontSize).map(([name, size]) => (
        <TextElement key={name} fontSize={size}>
          {name}
        </TextElement>
      ))}
    </div>
  ),
  ThemeScope: () => (
    <Row>
      {(['light', 'dark', 'overlay'] as const).map((theme) => (
        <ThemeScope key={theme} theme={theme}>
          <LayoutBox padding={2} border>
            <Button>{theme}</Button>
          </LayoutBox>
        </ThemeScope>
      ))}
    </Row>
  ),
  // Both buttons have the same props, so a difference in colour comes from the region.
  TokenOverrideRegion: () => (
    <Row>
      <Button>Outside</Button>
      <TokenOverrideRegion tokenOverrides={SEAFOAM_BUTTONS}>
        <Button>Inside</Button>
      </TokenOverrideRegion>
    </Row>
  ),
  // Sets each palette value straight as a CSS background colour, so it has to be valid CSS by
  // itself.
  ColorPalette: () => (
    <Row>
      {Object.entries(ColorPalette).map(([name, color]) => (
        <LayoutBox key={name} width={165}>
          <LayoutBox height={32} border borderRadius="large" style={{ backgroundColor: color }} />
          <Caption>{name}</Caption>
        </LayoutBox>
      ))}
    </Row>
  ),
} satisfies Specimens;
