// Collections of clothes: garments side by side on the rack, and what goes with them on its shelf.
//
//   {"rack": {"hanging": ["coat", "dress", …], "shelf": ["shoes", "bag"], "paints": ["#3F7F86", …]}}
//
// The pieces take the paints in turn.

import { repaint } from './colours.mjs';

const [WIDTH, HEIGHT, RAIL, SHELF] = [984, 424, 8, 344];
// What the posts leave free on either side.
const MARGIN = 52;
const [HANGING_SCALE, SHELF_SCALE] = [1.08, 0.7];

const boxOf = drawing => drawing.match(/viewBox="([^"]+)"/)[1].split(' ').map(Number);
const bodyOf = (drawing, mark) =>
    drawing.replace(/^.*?<svg[^>]*>|<\/svg>\s*$/gs, '').replace(/(id="|url\(#)/g, `$1${mark}`);
const middleOf = (place, count) => MARGIN + (WIDTH - 2 * MARGIN) * (place + 0.5) / count;

export const drawingsOf = ({ hanging, shelf }) => ['rack', ...hanging, ...shelf].map(name => `clothes-${name}`);

export function drawRack({ hanging, shelf, paints }, [rack, ...pieces]) {
    if (shelf.length > hanging.length) throw new Error('it has more on its shelf than on its rail');
    const put = (piece, x, y, scale) => `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(${scale})">`
        + `${bodyOf(repaint(pieces[piece], paints[piece % paints.length]), `p${piece}`)}</g>`;

    // A garment is drawn with its hook at x = 0.
    const hung = hanging.map((_, place) => put(place, middleOf(place, hanging.length), RAIL, HANGING_SCALE));
    // There is most room below the shortest ones.
    const places = hanging.map((_, place) => place).sort((a, b) => boxOf(pieces[a])[3] - boxOf(pieces[b])[3]);
    const stood = shelf.map((_, i) => {
        const piece = hanging.length + i;
        const [left, top, width, height] = boxOf(pieces[piece]);
        const x = middleOf(places[i], hanging.length) - (left + width / 2) * SHELF_SCALE;
        return put(piece, x, SHELF - (top + height) * SHELF_SCALE, SHELF_SCALE);
    });
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}">`
        + `${bodyOf(rack, 'r')}${hung.join('')}${stood.join('')}</svg>\n`;
}
