/** Import rules: which layer may use which, and which React Native exports have wrappers. */
const path = require('node:path');

/** From the top down. A layer uses the layers below it; those in one line don't know each other. */
const LAYERS = [
  ['app'],
  ['screens'],
  ['documents'],
  ['ui'],
  ['context'],
  ['theme', 'i18n'],
  ['net'],
  ['diagnostics'],
  ['config'],
  ['platform'],
  ['lib'],
];
const depthOf = (layer) => LAYERS.findIndex((layers) => layers.includes(layer));

/** What `platform/` and `ui/` wrap; everybody else takes it from there. */
const WRAPPED = new Set(
  (
    'Alert Linking Share BackHandler AppState Appearance AccessibilityInfo Vibration Keyboard ' +
    'Text TextInput View Image Modal TouchableOpacity RefreshControl Button ActivityIndicator Animated'
  ).split(' '),
);

const source = path.resolve(__dirname, '..', 'src');

/** A file's place below `src/`, as its parts; none for packages and for what lies beside `src/`. */
function segmentsOf(importer, name) {
  const file = name.startsWith('@/')
    ? path.join(source, name.slice(2))
    : name.startsWith('.') && path.resolve(path.dirname(importer), name);
  const place = file && path.relative(source, file);
  return place && !place.startsWith('..') ? place.split(path.sep) : null;
}

const onImports = (check) => ({
  ImportDeclaration: (node) => check(node, node.source.value),
  ExportNamedDeclaration: (node) => node.source && check(node, node.source.value),
  ExportAllDeclaration: (node) => check(node, node.source.value),
  ImportExpression: (node) => node.source.value && check(node, String(node.source.value)),
});

const layers = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const [layer, area] = path.relative(source, context.filename).split(path.sep);
    return onImports((node, name) => {
      const place = segmentsOf(context.filename, name);
      if (!place) return;
      const [otherLayer, otherArea, ...inside] = place;
      if (otherLayer !== layer && depthOf(otherLayer) <= depthOf(layer)) {
        context.report({ node, message: `${layer}/ may not use ${otherLayer}/.` });
      }
      const entry = inside.join('/');
      // The route table takes each area's routes; nobody else does.
      const isPublic = entry === '' || entry === 'index' || (layer === 'app' && entry === 'routes');
      if (otherLayer === 'screens' && !(layer === 'screens' && area === otherArea) && !isPublic) {
        context.report({ node, message: `Use what screens/${otherArea}/index.ts offers.` });
      }
    });
  },
};

const useWrappers = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const [layer] = path.relative(source, context.filename).split(path.sep);
    if (layer === 'platform' || layer === 'ui') return {};
    return {
      ImportDeclaration(node) {
        if (node.source.value !== 'react-native') return;
        for (const part of node.specifiers) {
          const name = part.imported?.name;
          if (WRAPPED.has(name) && part.importKind !== 'type' && node.importKind !== 'type') {
            context.report({ node: part, message: `Take ${name} from ui/ or platform/.` });
          }
        }
      },
    };
  },
};

module.exports = { rules: { layers, 'use-wrappers': useWrappers } };
