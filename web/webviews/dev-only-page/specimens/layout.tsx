/*
 * Shows the layout components with plain content, so what you see of position and size comes from
 * the component on show. The grid specimen covers both ways to respond to width, by page and by
 * container. Nothing here keeps state.
 */
import type { ReactNode } from 'react';
import { SourceIconLock } from '#web/core-ui/icons';
import {
  AccessDeniedPlaceholder,
  Aspect,
  AspectRatio,
  ClickableArea,
  Column,
  Grid,
  LayoutBox,
  Typeset,
} from '#web/core-ui/layout';
import { Caption, type Specimens, Stack } from '../specimen';

function Tile({ children }: { children?: ReactNode }) {
  return (
    <LayoutBox
      display="flex"
      alignItems="center"
      justifyContent="center"
      padding={1}
      background="alt"
      borderRadius="large"
    >
      {children}
    </LayoutBox>
  );
}

export default {
  // Out of twelve columns, a cols of 12, 6 or 3 puts one, two or four tiles on a row as the page
  // widens. In the second grid the offset of 2 plus 4 and 6 fills a row exactly. The resizable box
  // starts at 280, under the 300 of its container query, so Five and Six are stacked until it is
  // dragged wider. Its overflow must not be visible, or CSS resize does nothing.
  Grid: () => (
    <Stack>
      <Caption>By the width of the page</Caption>
      <Grid gutterSize="md" style={{ rowGap: 16 }}>
        {['One', 'Two', 'Three', 'Four'].map((name) => (
          <Column key={name} cols={{ default: 12, xs: 6, lg: 3 }} data-column={name}>
            <Tile>{name}</Tile>
          </Column>
        ))}
      </Grid>
      <Grid>
        <Column cols={4} offset={2}>
          <Tile>Offset</Tile>
        </Column>
        <Column cols={6} order="first">
          <Tile>Moved first</Tile>
        </Column>
      </Grid>
      <Caption>By the width of the container: drag its corner</Caption>
      <LayoutBox
        containerType="inline-size"
        width={280}
        maxWidth="100%"
        padding={1}
        border
        overflow="hidden"
        style={{ resize: 'horizontal' }}
        data-container
      >
        <Grid style={{ rowGap: 8 }}>
          {['Five', 'Six'].map((name) => (
            <Column key={name} cols={12} containerQueries={[{ minWidth: 300, cols: 6 }]} data-column={name}>
              <Tile>{name}</Tile>
            </Column>
          ))}
        </Grid>
      </LayoutBox>
    </Stack>
  ),
  // Goes through AspectRatio itself, so a new ratio gets a tile; 3 columns each gives four to a
  // row, 2 gives six.
  Aspect: () => (
    <Grid style={{ rowGap: 8 }}>
      {Object.entries(AspectRatio).map(([name, ratio]) => (
        <Column key={name} cols={{ default: 3, sm: 2 }}>
          <Aspect ratio={ratio} align="center">
            <Tile>
              <Caption>{name.replace('Aspect', '')}</Caption>
            </Tile>
          </Aspect>
        </Column>
      ))}
    </Grid>
  ),
  // The elements carry no classes or styles of their own, so their look comes from Typeset and the
  // page's base styles.
  Typeset: () => (
    <Typeset>
      <h1>Chat rules</h1>
      <p>
        Be kind. Type <code>/help</code> for commands, or read the <a href="/service">guidelines</a>.
      </p>
      <h2>What goes</h2>
      <ul>
        <li>Questions</li>
        <li>Clips</li>
      </ul>
      <h3>Before a ban</h3>
      <ol>
        <li>A warning</li>
        <li>A timeout</li>
      </ol>
      <blockquote>
        <p>Moderators have the last word.</p>
      </blockquote>
      <pre>
        <code>/timeout name 600</code>
      </pre>
      <hr />
    </Typeset>
  ),
  ClickableArea: () => (
    <ClickableArea borderRadius="large" linkTo="/wv/dev-only-page?only=buttons">
      <Tile>The whole tile leads to the buttons</Tile>
    </ClickableArea>
  ),
  AccessDeniedPlaceholder: () => (
    <Stack>
      <AccessDeniedPlaceholder icon={SourceIconLock} description="Only moderators can open this page." />
    </Stack>
  ),
} satisfies Specimens;
