const { execFileSync } = require('node:child_process');

const git = (...args) =>
  execFileSync('git', args, { cwd: __dirname, encoding: 'utf8', stdio: 'pipe' }).trim();

/** The source text of `__BUILD_STAMP__`, which `app/platform/build.ts` reads. */
module.exports = function buildStamp() {
  try {
    const commit = git('rev-parse', 'HEAD').slice(0, 7);
    return JSON.stringify({ commit, branch: git('branch', '--show-current') });
  } catch {
    return 'undefined';
  }
};
