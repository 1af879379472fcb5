const minify = require('metro-minify-terser');

/**
 * Sets the function that holds a module's code in brackets: a browser reads such code right away,
 * aside, while it would read other code a second time when it first runs.
 */
module.exports = async (options) => {
  const { code, map } = await minify(options);
  const module = /^__d\((function\(.*\})\);?$/s.exec(code);
  return { code: module ? `__d((${module[1]}));` : code, map };
};
