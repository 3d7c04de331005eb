/*
 * Checks the layout components by the styles, markup and CSS text they produce; no real size is
 * measured. The first group covers layout props, both resolved directly and through the
 * components. The second covers how `InteractiveBase` chooses between a button, a plain link and a
 * router link. The last covers the rules of `Column`, the padding of `Aspect` and the classes of
 * four boxes.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { MemoryRouter, useLocation } from 'react-router';
import { describe, expect, it, vi } from 'vitest';
import {
  Aspect,
  AspectRatio,
  Column,
  Grid,
  InteractiveBase,
  LayoutBox,
  LayoutInjector,
  type LayoutProps,
  PortalPageFrame,
  resolveLayoutProps,
  Typeset,
} from '.';

describe('layout props', () => {
  // Each row pairs props with the exact style. `flexShrink: 0` must survive although it is falsy,
  // while `border: false` and `gap: undefined` must leave nothing.
  it.each<[LayoutProps, object]>([
    [
      { padding: { x: 2, left: 0, top: '1px' } },
      {
        paddingTop: '1px',
        paddingInlineStart: 'calc(var(--space-1) * 0)',
        paddingInlineEnd: 'calc(var(--space-1) * 2)',
      },
    ],
    [
      { width: 72, flexShrink: 0, border: false, gap: undefined },
      { width: '7.2rem', flexShrink: 0 },
    ],
    [
      { color: 'inherit', background: 'alt' },
      { color: 'inherit', backgroundColor: 'var(--color-background-alt)' },
    ],
    [
      { borderRadius: { topLeft: 'large', bottomRight: '8px' } },
      { borderStartStartRadius: 'var(--border-radius-large)', borderEndEndRadius: '8px' },
    ],
  ])('%j become the style %j', (props, style) => {
    // The empty object proves that no layout prop is left among the rest. `toEqual` ignores
    // undefined keys, such as the two corners that are not given.
    expect(resolveLayoutProps(props)).toEqual([style, {}]);
  });

  it('LayoutBox keeps them off the element and lets `style` win', () => {
    const ref = createRef<HTMLElement>();
    // `fullWidth` first sets the width to `100%`, then `style` replaces it with 5, which React
    // writes as `5px`.
    render(<LayoutBox ref={ref} as="label" htmlFor="name" display="flex" fullWidth style={{ width: 5 }} />);
    expect(ref.current?.outerHTML).toBe('<label for="name" style="display: flex; width: 5px;"></label>');
  });

  it('LayoutInjector styles its child without an element of its own', () => {
    const { container } = render(
      <LayoutInjector className="added" textAlign="center" display="block">
        <b className="own" style={{ display: 'flex' }} />
      </LayoutInjector>,
    );
    // The child's `flex` replaces the injected `block` but keeps its place, so `display` still
    // follows `text-align`.
    expect(container.innerHTML).toBe('<b class="own added" style="text-align: center; display: flex;"></b>');
  });

  it("PortalPageFrame lets the caller's props win", () => {
    const ref = createRef<HTMLElement>();
    // The frame's own background is `base`, so `alt` can only come from the caller. Reading it
    // through the ref also shows that `forwardRef` reaches the element.
    render(<PortalPageFrame forwardRef={ref} background="alt" />);
    expect(ref.current?.style.backgroundColor).toBe('var(--color-background-alt)');
  });
});

describe('InteractiveBase', () => {
  it.each([
    ['/orla', true],
    ['https://example.test/a', true],
    ['mailto:a@example.test', true],
    ['tel:+123', true],
    ['javascript:alert(1)', false],
    [' java\tscript:alert(1)', false],
    ['data:text/html,hi', false],
    ['http://', false],
  ])('linkTo %j makes a link: %s', (linkTo, isLink) => {
    render(<InteractiveBase linkTo={linkTo} />);
    // `getAttribute` gives the address as written, where the `href` property would give the
    // resolved one. Without a link the chain ends in undefined.
    expect(screen.queryByRole('link')?.getAttribute('href')).toBe(isLink ? linkTo : undefined);
  });

  it('cuts a new tab off from its opener', () => {
    render(<InteractiveBase linkTo="/orla" targetBlank />);
    expect(screen.getByRole('link')).toMatchObject({ target: '_blank', rel: 'noopener noreferrer' });
  });

  it('does nothing as a disabled link', () => {
    const onClick = vi.fn();
    // The address is a valid one, so only `disabled` can make this a button.
    render(<InteractiveBase linkTo="/orla" disabled onClick={onClick} />);
    fireEvent.click(screen.getByRole('button'));
    expect(onClick).not.toHaveBeenCalled();
  });

  it('gives only portal pages to the router', () => {
    // Exposes the router's current path. An `<output>` has the role `status`, by which it is found
    // below.
    const Path = () => <output>{useLocation().pathname}</output>;
    render(
      <MemoryRouter>
        <InteractiveBase linkTo="/wv/report">inside</InteractiveBase>
        <InteractiveBase linkTo="/orla">outside</InteractiveBase>
        <Path />
      </MemoryRouter>,
    );
    fireEvent.click(screen.getByText('inside'));
    // The test DOM can't navigate.
    window.addEventListener('click', (event) => event.preventDefault(), { once: true });
    // A router link would change the path to `/orla`; a plain one leaves it at `/wv/report`.
    fireEvent.click(screen.getByText('outside'));
    expect(screen.getByRole('status').textContent).toBe('/wv/report');
  });
});

describe('containers', () => {
  // Finds the generated class, then the style sheet that React marks with it in `data-href`. The
  // class is cut from the text because its number depends on how many different rule sets came
  // before.
  function rulesOf(column: HTMLElement) {
    const name = [...column.classList].find((entry) => entry.startsWith('vx-responsive'));
    return document.querySelector(`style[data-href="${name}"]`)?.textContent?.replaceAll(`.${name}`, '');
  }

  it("Column emits its rules in the order of the value's keys, then those by container", () => {
    render(
      <Column
        cols={{ md: 6, default: 12 }}
        containerQueries={[{ minWidth: 300, offset: 3 }]}
        data-testid="col"
      />,
    );
    // `md` stands first in `cols`, so its rule comes first. The container entry names no `order`,
    // and `declareOrder` gives 1 for whatever is not `first`.
    expect(rulesOf(screen.getByTestId('col'))).toBe(
      '@media (min-width:1024px){{flex-basis:50%;max-width:50%;}}' +
        '@media all{{flex-basis:100%;max-width:100%;}}' +
        '@container (min-width:300px){{margin-inline-start:25%;order:1;}}',
    );
  });

  // The default of `56.25%` is 9 / 16.
  it.each([
    [undefined, '56.25%'],
    [AspectRatio.Aspect1x1, '100%'],
    [-2, '50%'],
  ])('Aspect with ratio %s is %s as high as wide', (ratio, padding) => {
    const { container } = render(<Aspect ratio={ratio} />);
    // A percentage padding refers to the width, so it states the height as a share of it.
    expect(container.querySelector<HTMLElement>('.vx-aspect > div')?.style.paddingBlockEnd).toBe(padding);
  });

  it.each([Grid, Column, Aspect, Typeset])(
    "a caller's class replaces the hook class, not the styles (%#)",
    (Box) => {
      const { container } = render(<Box className="own" />);
      const classes = [...(container.firstElementChild?.classList ?? [])];
      expect(classes).toContain('own');
      // The lookahead spares the class that `Column` generates; a default such as `vx-grid` or
      // `vx-col` would be caught.
      expect(classes.filter((name) => /^vx-(?!responsive)/.test(name))).toEqual([]);
      // A class besides `own` must remain, or the box would have lost its styles.
      expect(classes.length).toBeGreaterThan(1);
    },
  );
});
