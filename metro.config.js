const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser build has its settings written into the code: the cache of a build with other
// settings would lead to another firm's servers.
config.cacheVersion = JSON.stringify(getConfig(__dirname).exp);

// A module runs when something of it is first used, so that a start runs only what it needs.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

module.exports = config;
