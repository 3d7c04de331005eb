import { Children, Component, type CSSProperties, createRef, isValidElement, type ReactNode } from 'react';
import { LayoutBox, type LayoutBoxProps } from '../layout';
import { TransitionGroupItem, type TransitionGroupItemProps } from './transition-group-item';

export interface TransitionGroupProps extends Omit<LayoutBoxProps, 'ref'> {
  /** `transitionInitialMount` is about the first children: later ones always enter with a transition. */
  transition?: Omit<TransitionGroupItemProps['transition'], 'show'>;
}

interface Item {
  id: string;
  child: ReactNode;
  show: boolean;
}

interface State {
  items: Item[];
  moveStyles: ReadonlyMap<string, CSSProperties>;
  exitStyles: ReadonlyMap<string, CSSProperties>;
}

/** An item's place in the group. */
interface Place {
  left: number;
  top: number;
  width: number;
}

/** The children in their order, with the items that are still leaving kept at their index. */
function mergeItems(previous: Item[], children: ReactNode): Item[] {
  const items = Children.toArray(children)
    .filter(isValidElement)
    .map((child): Item => ({ id: String(child.key), child, show: true }));
  const present = new Set(items.map(({ id }) => id));
  previous.forEach((item, index) => {
    if (!present.has(item.id)) items.splice(index, 0, { ...item, show: false });
  });
  return items;
}

const shownIds = (items: Item[]) => JSON.stringify(items.filter(({ show }) => show).map(({ id }) => id));

const layoutPlaceOf = (element: HTMLElement): Place => ({
  left: element.offsetLeft,
  top: element.offsetTop,
  width: element.offsetWidth,
});

/** Where the item is seen now, which differs from its place in the layout while it glides. */
function visiblePlaceOf(element: HTMLElement): Place {
  const { left, top, width } = layoutPlaceOf(element);
  const matrix = /^matrix\((.*)\)$/.exec(getComputedStyle(element).transform)?.[1] ?? '';
  const [x = 0, y = 0] = matrix.split(',').slice(4).map(Number);
  return { left: left + x, top: top + y, width };
}

/**
 * A box whose keyed children fade in, fade out and glide to their new places. It is a class because only
 * `getSnapshotBeforeUpdate` can measure the old places right before React changes the DOM.
 */
export class TransitionGroup extends Component<TransitionGroupProps, State> {
  override state: State = { items: [], moveStyles: new Map(), exitStyles: new Map() };
  private readonly container = createRef<HTMLElement>();
  private readonly elements = new Map<string, HTMLElement>();

  static getDerivedStateFromProps({ children }: TransitionGroupProps, { items }: State) {
    return { items: mergeItems(items, children) };
  }

  override getSnapshotBeforeUpdate(_props: TransitionGroupProps, previous: State) {
    if (shownIds(previous.items) === shownIds(this.state.items)) return null;
    const places = new Map<string, Place>();
    for (const { id } of previous.items) {
      const element = this.elements.get(id);
      if (element) places.set(id, visiblePlaceOf(element));
    }
    return places;
  }

  override componentDidUpdate(
    _props: TransitionGroupProps,
    _state: State,
    places: Map<string, Place> | null,
  ) {
    if (places) this.putBack(places);
    else if (this.state.moveStyles.size > 0) {
      // Measuring makes the browser apply the old places; without the styles the items then glide to the new ones.
      this.container.current?.getBoundingClientRect();
      this.setState({ moveStyles: new Map() });
    }
  }

  /** Shows every item at its old place, before the browser paints the new layout. */
  private putBack(places: Map<string, Place>) {
    const moveStyles = new Map<string, CSSProperties>();
    const exitStyles = new Map<string, CSSProperties>();
    for (const { id, show } of this.state.items) {
      const before = places.get(id);
      const element = this.elements.get(id);
      if (!before || !element) continue;
      if (!show) {
        exitStyles.set(id, { position: 'absolute', pointerEvents: 'none', ...before });
        continue;
      }
      const now = layoutPlaceOf(element);
      const [x, y] = [before.left - now.left, before.top - now.top];
      if (x !== 0 || y !== 0) moveStyles.set(id, { transform: `translate(${x}px, ${y}px)` });
    }
    this.setState({ moveStyles, exitStyles });
  }

  private readonly keepElement = (element: HTMLElement | null, id: string) => {
    if (element) this.elements.set(id, element);
    else this.elements.delete(id);
  };

  private readonly dropItem = (id: string) => {
    this.setState(({ items }) => ({ items: items.filter((item) => item.id !== id) }));
  };

  override render() {
    const { transition, children: _children, ...rest } = this.props;
    const { items, moveStyles, exitStyles } = this.state;
    const transitionInitialMount = transition?.transitionInitialMount || this.container.current !== null;
    return (
      <LayoutBox position="relative" {...rest} ref={this.container}>
        {items.map(({ id, child, show }) => (
          <TransitionGroupItem
            key={id}
            id={id}
            child={child}
            transition={{ ...transition, show, transitionInitialMount }}
            moveStyles={moveStyles.get(id)}
            exitStyles={exitStyles.get(id)}
            refDelegate={this.keepElement}
            onExitComplete={this.dropItem}
          />
        ))}
      </LayoutBox>
    );
  }
}
