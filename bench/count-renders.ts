/** Names each subtree that React re-renders by the first test id inside it. Runs in the page, before React. */
export const COUNT_RENDERS = `
  globalThis.renders = [];
  const PERFORMED_WORK = 1;
  const nameOf = (fiber) => {
    for (let child = fiber; child; child = child === fiber ? null : child.sibling) {
      const name = child.stateNode?.dataset?.testid ?? (child.child && nameOfAny(child.child));
      if (name) return name;
    }
  };
  const nameOfAny = (fiber) => fiber && (nameOf(fiber) ?? nameOfAny(fiber.sibling));
  const parentName = (fiber) => fiber && (fiber.stateNode?.dataset?.testid ?? parentName(fiber.return));
  const visit = (fiber) => {
    if (!fiber.alternate || fiber.flags & PERFORMED_WORK) return renders.push(nameOf(fiber) ?? parentName(fiber));
    if (fiber.child === fiber.alternate.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child);
  };
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_id, root) => visit(root.current),
  };
`;
