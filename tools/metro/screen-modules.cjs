const { resolve } = require('node:path');

/** The screens that can be preloaded, and the files with whose imports they begin. */
const SCREENS = {
  DiscoveryFeed: ['native/index.ts', 'app/screens/discovery-feed/index.ts'],
  Theatre: ['app/screens/theatre/index.ts'],
};

/** Our own files, and libraries that screens use as a whole. Of the others, what a screen needs runs at its first use. */
const RUNS_AHEAD =
  /^(?!.*node_modules)|[\\/]node_modules[\\/](@apollo[\\/]client|@react-navigation|react-native-gesture-handler|react-native-screens)[\\/]/;

/** Lists what the files import, except by `import()`, in the order in which modules run. */
function importsOf(graph, files) {
  const visited = new Set();
  const listed = [];
  function visit(path) {
    const module = graph.dependencies.get(path);
    if (!module || visited.has(path) || !RUNS_AHEAD.test(path)) return;
    visited.add(path);
    for (const { absolutePath, data } of module.dependencies.values())
      if (!data.data.asyncType) visit(absolutePath);
    listed.push(path);
  }
  for (const file of files) visit(resolve(__dirname, '../..', file));
  return listed;
}

/** Lists the modules that `app/root/navigator/preload.ts` runs ahead of each screen, by their ids in the bundle. */
module.exports = (graph, idOf) =>
  Object.fromEntries(
    Object.entries(SCREENS).map(([name, files]) => [name, importsOf(graph, files).map(idOf)]),
  );
