const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const { copyPackagedFiles } = require('./scripts/packaged-files');

const config = getDefaultConfig(__dirname);

// Gradle starts Metro without our npm commands.
copyPackagedFiles();
config.resolver.assetExts.push('bin');

// The browser build has its settings written into the code: the cache of a build with other
// settings would lead to another firm's servers.
const { version, extra } = getConfig(__dirname).exp;
config.cacheVersion = JSON.stringify({ version, extra });

// A module runs when something of it is first used, so that a start runs only what it needs.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// In the browser, Roboto and Noto Serif replace Android's system fonts: see src/app/systemFonts/.
config.resolver.assetExts.push('woff2');
const styleCompiler = require.resolve('./src/app/systemFonts/createReactDOMStyle.web.ts');
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web' &&
  name === './createReactDOMStyle' &&
  context.originModulePath.includes('react-native-web')
    ? { type: 'sourceFile', filePath: styleCompiler }
    : context.resolveRequest(context, name, platform);

module.exports = config;
