/** The colour pairs that the design keeps although they fall short of WCAG's contrast. */
import { appearanceTokens } from '../../src/theme/tokens';

const { bg, card } = appearanceTokens(null);
const WHITE = '#ffffff';
/** The sample shop's paler birthstones; the home tab shows the one of the current month. */
const STONES = ['#2f8ba3', '#8f7a5c', '#66821a', '#c24f7c', '#a9710f'];

/** Each pair is a text's colour and its background, as a fault names them. */
const EXEMPTIONS: Record<string, [ink: string, background: string][]> = {
  'The gold buttons carry their white label on a dark shadow': [
    [WHITE, '#fbe7b0 to #823c06'],
    [WHITE, '#fbe7b0 to #813c06'],
  ],
  'The home tab links in the house orange, whichever theme is chosen': [
    ['#e07820', bg],
    ['#e07820', card],
    [WHITE, '#e07820'],
  ],
  "A hero slide's light veil is made for a photo, and stays the same when that fails to load": [
    [WHITE, '#000000 to #000000'],
    ['#f6f5f4', '#000000 to #000000'],
  ],
  'A status has one colour everywhere, in bold and beside its icon': [
    ['#16a34a', '#e7f7ee'],
    ['#16a34a', card],
    ['#b9542f', '#fdeaea'],
  ],
  'The "NEW" badge has the pink of the wishlist heart': [[WHITE, '#e0457b']],
  'Faceted tiles and avatars are lit from above, so they start lighter than the accent': [
    [WHITE, '#c88049 to #974608'],
    [WHITE, '#c78048 to #964707'],
    [WHITE, '#cb8753 to #994708'],
  ],
  'The memo buttons are dimmed until a piece is ticked, but still explain that when pressed': [
    ['#fefdfc', '#d9a781'],
    ['#878990', '#fcf7f4'],
    ['#0a0808', '#796150'],
  ],
  "A birthstone is shown in the gem's own colour": STONES.flatMap((stone) => [
    [stone, card],
    [WHITE, stone],
  ]),
};

export const isExempt = ({ ink, background }: { ink: string; background: string }) =>
  Object.values(EXEMPTIONS)
    .flat()
    .some((pair) => pair[0] === ink && pair[1] === background);
