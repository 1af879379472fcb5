/** The house's walls: which room may use which, and what of the toolkit is wrapped. */
const path = require('node:path');

/** From the top down. A room uses the rooms below it; those in one line don't know each other. */
const FLOORS = [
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
];
const floorOf = (room) => FLOORS.findIndex((rooms) => rooms.includes(room));

/** What `platform/` and `ui/` wrap; everybody else takes it from there. */
const WRAPPED = new Set(
  (
    'Alert Linking Share BackHandler AppState Appearance AccessibilityInfo Vibration Keyboard ' +
    'Text TextInput View Image Modal TouchableOpacity RefreshControl Button ActivityIndicator Animated'
  ).split(' '),
);

const source = path.resolve(__dirname, '..', 'src');

/** A file's place below `src/`, as its parts; none for packages and for what lies beside `src/`. */
function placeOf(importer, name) {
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

const walls = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const [room, area] = path.relative(source, context.filename).split(path.sep);
    return onImports((node, name) => {
      const place = placeOf(context.filename, name);
      if (!place) return;
      const [otherRoom, otherArea, ...inside] = place;
      if (otherRoom !== room && floorOf(otherRoom) <= floorOf(room)) {
        context.report({ node, message: `${room}/ may not use ${otherRoom}/.` });
      }
      const door = inside.join('/');
      // The route table takes each area's pages; nobody else does.
      const throughTheDoor =
        door === '' || door === 'index' || (room === 'app' && door === 'pages');
      if (
        otherRoom === 'screens' &&
        !(room === 'screens' && area === otherArea) &&
        !throughTheDoor
      ) {
        context.report({ node, message: `Use what screens/${otherArea}/index.ts offers.` });
      }
    });
  },
};

const wrapped = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const [room] = path.relative(source, context.filename).split(path.sep);
    if (room === 'platform' || room === 'ui') return {};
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

module.exports = { rules: { walls, wrapped } };
