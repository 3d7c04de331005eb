const { createHash } = require('node:crypto');
const { documentsVersion } = require('../graphql/inline.cjs');
const { namesExports } = require('./named-exports.cjs');

/** Output with an inlined document, or with a look-up that found none. */
const USES_DOCUMENTS = /kind"?: ?"Document"|\bgraphql\b/;

/**
 * Wraps Metro's cache store, which keys a file's output by the file alone. What also follows from other files is keyed by
 * those as well, or isn't stored. All other entries outlive their changes.
 */
module.exports = function withOtherFiles(store) {
  const version = documentsVersion();
  const versioned = (key) => createHash('sha1').update(key).update(version).digest();
  return {
    get: async (key) => (await store.get(key)) ?? store.get(versioned(key)),
    async set(key, result) {
      if (namesExports(result)) return;
      const usesDocuments = result.output.some(({ data }) => USES_DOCUMENTS.test(data.code));
      await store.set(usesDocuments ? versioned(key) : key, result);
    },
    clear: () => store.clear(),
  };
};
