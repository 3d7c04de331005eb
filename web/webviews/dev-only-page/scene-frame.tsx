import type { ComponentType } from 'react';
import { CoreLink } from '#web/core-ui/buttons';
import { TextElement } from '#web/core-ui/layout';
import { loadOnDemand } from '#web/core-ui/on-demand';
import { Row } from './specimen';

const files = import.meta.glob<{ default: ComponentType }>('./scenes/*/index.tsx');

const scenes = new Map(
  Object.entries(files).map(([path, load]) => {
    const name = path.split('/')[2] ?? path;
    return [name, loadOnDemand(load, `scenes.${name}`)];
  }),
);

export function SceneLinks() {
  return (
    <nav aria-label="Scenes">
      <Row>
        {[...scenes.keys()].map((name) => (
          <CoreLink key={name} linkTo={`/wv/dev-only-page?scene=${name}`}>
            {name}
          </CoreLink>
        ))}
      </Row>
    </nav>
  );
}

/** A developer's view of feature pieces that no page shows, running against the service. */
export function Scene({ name }: { name: string }) {
  const Content = scenes.get(name);
  return Content ? <Content /> : <TextElement>There is no scene "{name}".</TextElement>;
}
