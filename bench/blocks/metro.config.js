/**
 * Configures Metro to bundle this folder's page with the sources, assets and packages of the app's
 * root, two levels up, which `inApp` resolves.
 */
const path = require('node:path');

const { getDefaultConfig } = require('expo/metro-config');

const inApp = (folder) => path.resolve(__dirname, '../..', folder);
const config = getDefaultConfig(__dirname);
config.watchFolders = ['src', 'assets', 'node_modules'].map(inApp);
config.resolver.nodeModulesPaths = [inApp('node_modules')];
// Built like the app itself.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});
module.exports = config;
