const { createHash } = require('node:crypto');
const { documentsVersion } = require('../graphql/inline.cjs');
const { exportsVersion, namesExports } = require('./named-exports.cjs');

/** Output with an inlined document, or with a look-up that found none. */
const USES_DOCUMENTS = /kind"?: ?"Document"|\bgraphql\b/;

/**
 * Wraps Metro's cache store, which keys a file's output by the file alone. What also follows from other files is keyed by
 * those as well. All other entries outlive their changes.
 */
module.exports = function withOtherFiles(store) {
  const documents = documentsVersion();
  const names = exportsVersion();
  const versioned = (key, version) => createHash('sha1').update(key).update(version).digest();

  function keyOf(key, result) {
    if (namesExports(result)) return versioned(key, names);
    const usesDocuments = result.output.some(({ data }) => USES_DOCUMENTS.test(data.code));
    return usesDocuments ? versioned(key, documents) : key;
  }
  return {
    get: async (key) =>
      (await store.get(key)) ??
      (await store.get(versioned(key, documents))) ??
      store.get(versioned(key, names)),
    set: (key, result) => store.set(keyOf(key, result), result),
    clear: () => store.clear(),
  };
};
