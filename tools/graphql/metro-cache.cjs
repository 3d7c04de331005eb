const { createHash } = require('node:crypto');
const { documentsVersion } = require('./inline.cjs');

/** Output with an inlined document, or with a look-up that found none. */
const USES_DOCUMENTS = /kind"?: ?"Document"|\bgraphql\b/;

/**
 * Wraps Metro's cache store. A file's inlined documents also depend on fragments in other files, so its entry is
 * keyed by the generated documents too. All other entries outlive a change of GraphQL texts.
 */
module.exports = function withDocumentsVersion(store) {
  const version = documentsVersion();
  const versioned = (key) => createHash('sha1').update(key).update(version).digest();
  return {
    get: async (key) => (await store.get(key)) ?? store.get(versioned(key)),
    set(key, result) {
      const usesDocuments = result.output.some(({ data }) => USES_DOCUMENTS.test(data.code));
      return store.set(usesDocuments ? versioned(key) : key, result);
    },
    clear: () => store.clear(),
  };
};
