/*
 * Serves the shop's browsing: categories, filters, product lists, details, recommendations and
 * search by photo. Lists start from the pieces in stock, while a single piece is looked up by its
 * id, so a sold one can still be opened. List filters, the price range and the sort order go
 * through one search function. When a price formula is chosen, the same basis serves for filtering
 * and for the price shown in the product list. Handlers on the open routes also run without a
 * user.
 */
import type { FastifyInstance } from 'fastify';

import { CATEGORIES } from '../data/designs';
import { GEMS } from '../data/geometry';
import type { Customer } from '../data/people';
import { allPieces, idIn, LISTS, pieceOfId, shapeOf, type Piece } from '../data/pieces';
import { lookAlikes } from '../photoSearch';
import { video, photo, photos, pieceRecord, shopPrice, shopRecord, inStock } from '../records';
import { registerPieces } from '../register/pieces';
import { formulaOf, formulaPrice } from '../register/pricing';
import { refuse, storefront } from '../router';
import { matches, suggestions } from '../search';
import type { ShopState } from '../state';
import { sorted } from '../stock';

type Query = Record<string, string | undefined>;

/** The sort orders by their names in the API. */
const ORDERS: Record<string, (piece: Piece) => number> = {
  // Keys are negated so that the newest, heaviest or largest has the smallest key. Year 2025 and
  // id 42 give -202500042; the year outweighs the id as long as ids stay below 100000.
  newest: ({ year, id }) => -year * 1e5 - id,
  data: ({ year, id }) => -year * 1e5 - id,
  peso: ({ gross }) => -gross,
  carati: ({ diamonds }) => -diamonds.carats,
};

/**
 * Falls back to the shop price when there is no such formula or the piece is not in the register.
 * A formula that yields no price gives null and does not fall back.
 */
function priceOnBasis(piece: Piece, formulaId: string | undefined, user?: Customer) {
  const formula = formulaOf(formulaId);
  const entry = formula && registerPieces().find((one) => one.piece === piece);
  // Both must exist before the formula is applied; the register is not searched at all without a
  // formula.
  if (!formula || !entry) return shopPrice(piece, user);
  const { prezzo } = formulaPrice(entry, formula);
  return prezzo === null ? null : Math.round(prezzo);
}

function search(shop: ShopState, query: Query, user?: Customer) {
  // Both spellings of the parameter are accepted, and "categoria" wins if both are sent.
  const category = query.categoria ?? query.category;
  // Each pair holds the value asked for and how to read it from a piece. Missing values are
  // skipped, and the comparison is made on strings because query values are strings.
  const wanted: [string | undefined, (piece: Piece) => unknown][] = [
    [category, ({ design }) => idIn('categories', design.category)],
    [query.subcategory, ({ design }) => idIn('subcategories', design.sub)],
    [query.karat, ({ karat }) => idIn('karats', karat)],
    [query.year, ({ year }) => year],
  ];
  const [low, high] = [Number(query.price_min || 0), Number(query.price_max || Infinity)];
  // Prices are worked out only when a bound was given. In that case pieces without a price drop
  // out, while without bounds they stay in the list.
  const priced = !!(query.price_min || query.price_max);
  const inRange = (price: number | null) => price !== null && price >= low && price <= high;
  const found = inStock(shop).filter(
    (piece) =>
      wanted.every(([value, valueOf]) => !value || String(valueOf(piece)) === value) &&
      (!priced || inRange(priceOnBasis(piece, query.formula_id, user))) &&
      (!query.q || matches(piece, query.q)),
  );
  const order = ORDERS[query.sort ?? ''];
  // An unknown or missing sort name leaves the pieces in the order of the stock.
  if (!order) return found;
  // The keys already put the largest first, so "asc" turns their sign around.
  const turned = query.order === 'asc' ? -1 : 1;
  return sorted(found, (piece) => turned * order(piece));
}

/**
 * One row for each line of stones. A line without a clarity shows the name of its gem there, and a
 * link to the report needs both a report number and a report file on the piece.
 */
const stoneRows = ({ stones, reportFile }: Piece) =>
  stones.map((line) => ({
    stock_type: line.stone.gem === 'diamond' ? 'Diamond' : 'Gemstone',
    total_pcs: line.stone.count,
    total_qty: line.carats,
    clarity_name: line.clarity || GEMS[line.stone.gem].name,
    color_name: line.colour,
    shape_name: shapeOf(line),
    lab_name: line.lab,
    stone_cert_nos: line.report,
    cert_pdf: line.report && reportFile ? `/media/reports/${line.report}.pdf` : undefined,
  }));

/** The shop: categories, lists, search, and the details of a piece. */
export function catalogue(shop: ShopState, app: FastifyInstance) {
  const { open, ...own } = storefront(shop, app);
  const wanted = (id: string | undefined) =>
    pieceOfId(id) ?? refuse('This piece is no longer listed.', 404);

  open.get('/categories', () => ({
    categories: LISTS.categories.map(({ id, name }) => {
      // Only pieces in stock are counted. The picture comes from the first of them that has
      // photos, and a category with none has no image.
      const pieces = inStock(shop).filter(({ design }) => design.category === name);
      const shown = pieces.find((piece) => piece.photos);
      return { id, name, count: pieces.length, image: shown && photo(shown, 0, 240) };
    }),
  }));
  open.get('/filters', () => ({
    ...LISTS,
    years: [...new Set(allPieces().map(({ year }) => year))]
      .sort((a, b) => b - a)
      .map((year) => ({ id: year, name: String(year) })),
  }));
  open.get('/listing-content', ({ query }) => {
    const category = CATEGORIES.find(
      ({ name }) => String(idIn('categories', name)) === query.category,
    );
    return { content: { heading: category?.name ?? 'The collection' } };
  });

  open.get('/products', ({ query, user }) => {
    const found = search(shop, query, user);
    // The total is taken before paging. An offset of 24 with a limit of 24 gives the 25th to the
    // 48th piece, and a limit of 0 or none becomes 24.
    const [offset, limit] = [Number(query.offset) || 0, Number(query.limit) || 24];
    return {
      total: found.length,
      products: found.slice(offset, offset + limit).map((piece) => ({
        ...shopRecord()(piece),
        price: priceOnBasis(piece, query.formula_id, user),
      })),
      price_formula: formulaOf(query.formula_id),
    };
  });
  open.get('/products/search-suggest', ({ query }) => suggestions(shop, query.q ?? ''));
  open.get('/search', ({ query, user }) => ({
    suggestions: search(shop, query, user).slice(0, 60).map(shopRecord(user)),
  }));

  open.get('/products/:id', ({ params, user }) => {
    const piece = wanted(params.id);
    const { reports, lab, reportFile } = piece;
    // Sold is tested first, so a piece that is both sold and reserved shows as sold, with a stock
    // of 0.
    const status = shop.sold.has(piece.id) ? 'sold' : piece.reserved ? 'reserved' : 'available';
    // Related pieces share the collection but not the design, so other copies of the same design
    // are left out.
    const related = inStock(shop).filter(
      ({ design }) => design.collection === piece.design.collection && design !== piece.design,
    );
    return {
      product: {
        ...shopRecord(user)(piece),
        Goldwt: piece.net.toFixed(2),
        ai_title: piece.design.title,
        description: `From the ${piece.design.collection} collection, finished by hand in our workshop.`,
        stock: status === 'sold' ? 0 : piece.stock,
        stock_status: status,
        certificate_no: reports.join(', '),
        lab_name: lab,
        cert_pdf: reports[0] && reportFile ? `/media/reports/${reports[0]}.pdf` : undefined,
      },
      images: photos(piece, 1000).map((image_url) => ({ image_url })),
      videos: piece.video ? [{ url: video(piece) }] : [],
      stone: stoneRows(piece),
      metal: [{ name: `${piece.karat} ${piece.colour}`, weight: piece.net, unit: 'g' }],
      related: related.slice(0, 10).map(shopRecord(user)),
      page_features: { ask_question: true },
    };
  });
  own.get('/products/:id/gallery', ({ params }) => {
    const piece = wanted(params.id);
    const videos = piece.video ? [{ url: video(piece), sequence_no: 1 }] : [];
    // A piece with exactly 12 photos has its video listed as a 360-degree view; for other pieces
    // it is an ordinary video. One of the two lists is thus always empty.
    return {
      images: photos(piece, 1000).map((url, index) => ({ url, sequence_no: index + 1 })),
      videos: piece.photos === 12 ? [] : videos,
      videos_360: piece.photos === 12 ? videos : [],
    };
  });

  open.get('/recommendations', ({ query, user }) => {
    const piece = pieceOfId(query.product_id);
    // For an unknown product the colour test fails for each piece that has a colour, so the set
    // stays empty and the category is not read.
    const set = inStock(shop).filter(
      (other) =>
        other.photos &&
        other.colour === piece?.colour &&
        other.design.category !== piece.design.category,
    );
    const start = (user?.id ?? 0) % 7;
    // Takes every seventh place in the stock, from a start that depends on the user. User 10
    // starts at 3 and gets places 3, 10, 17 and so on, less those with fewer than three photos.
    // Visitors start at 0.
    const picked = inStock(shop).filter(
      ({ photos: count }, index) => count > 2 && index % 7 === start,
    );
    return {
      complete_set: set.slice(0, 8).map(shopRecord(user)),
      products: picked.slice(0, 16).map(shopRecord(user)),
    };
  });

  open.post('/visual-search', async ({ body, user }) => {
    // An empty file is refused as well, before its bytes are read and compared.
    if (!(body.image instanceof Blob) || !body.image.size) refuse('There is no photo.');
    const alike = await lookAlikes(Buffer.from(await body.image.arrayBuffer()), inStock(shop));
    return {
      matches: alike.map(({ piece, similarity }) => ({
        ...pieceRecord(piece),
        name: piece.design.title,
        pricecode: shopPrice(piece, user),
        similarity,
      })),
    };
  });

  open.get('/delivery-check', ({ query }) => {
    if (!/^\d{6}$/.test(query.pincode ?? '')) refuse('This is not a valid PIN code.');
    // The remainder runs from 0 to 3, so delivery takes 2 to 5 days. PIN code 400001 leaves 1 and
    // gives 3 days.
    return { available: true, days: 2 + (Number(query.pincode) % 4), message: 'Insured delivery' };
  });
}
