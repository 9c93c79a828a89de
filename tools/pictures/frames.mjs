// Puts the motif of a catalogue entry into its frame.
//
// A frame is an SVG with one or more slots: empty groups with a square and a look,
//     <g data-slot="x y width height" data-look="engrave" data-tones="#432 … #FED"/>
// A slot with the look "frame" takes the next frame of a list, or the motif when there is none.
// An entry is {"frame": "coin-gold"} or a list of frames from the outside to the inside, with
//     icon, also     the motif, and a second one for the slots with data-of="also"
//     paint          colour for the reds of the frames
//     tones          colours for the motif from dark to light, in place of its own; "paint": shades of the paint
//     turn, flip     degrees; mirrored
//     size           of the motif, 1 fills its square

import { lightness, mix, recolour, repaint, tone, toneAt } from './colours.mjs';
import { readIcon } from './icons.mjs';
import { covers, pixelPicture, shapesOf } from './pixels.mjs';
import { drawnEdges } from './svg-box.mjs';

const round = number => Number(number.toFixed(3));

// The motif in one colour. Shapes that others cover are left out.
function silhouette(body, colour) {
    const drawn = body.replace(/<defs>.*?<\/defs>/gs, '');
    const edges = drawnEdges(drawn, [0, 0, 32, 32]);
    const CELLS = 40;
    const points = Array.from({ length: CELLS * CELLS }, (_, i) => [
        edges[0] + (i % CELLS + 0.5) / CELLS * (edges[2] - edges[0]), edges[1] + (Math.floor(i / CELLS) + 0.5) / CELLS * (edges[3] - edges[1])]);
    const shapes = shapesOf(drawn).map(shape => ({ ...shape, inside: new Set(points.filter(point => covers(shape, point[0], point[1]))) }));
    const seen = new Set();
    const kept = new Set();
    for (const shape of [...shapes].sort((a, b) => b.inside.size - a.inside.size)) {
        const fresh = [...shape.inside].filter(point => !seen.has(point));
        if (shape.fill !== 'none' && fresh.length < 2) continue;
        kept.add(shape);
        fresh.forEach(point => seen.add(point));
    }
    return shapes.filter(shape => kept.has(shape)).map(({ text }) => text
        .replace(/ (fill|stroke)="(?!none)[^"]*"/g, ` $1="${colour}"`).replace(/ (?:clip-rule|opacity)="[^"]*"/g, '')).join('');
}

const shifted = (body, by) => `<g transform="translate(${by} ${by})">${body}</g>`;
const outlined = (body, colour, width) =>
    `<g fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round">${silhouette(body, colour)}</g>`;

// What can be done to a motif (drawn on 32 x 32).
const looks = {
    plain: (body, { tones }) => tones ? tone(body, tones) : body,
    // Raised metal: light from the upper left.
    engrave: (body, { tones }) => shifted(`<g fill="none">${silhouette(body, tones.at(-1))}</g>`, -0.45)
        + shifted(`<g fill="none">${silhouette(body, tones[0])}</g>`, 0.55) + tone(body, tones.slice(1), 0.3),
    // Oil: colours lean towards those of the canvas.
    paint: (body, { tones, own, share = 0.35 }) =>
        recolour(own ? tone(body, own) : body, colour => mix(colour, toneAt(tones, lightness(colour)), share)),
    print: (body, { tones }) => tone(body, tones),
    // Set in metal: an edge of two tones around the motif.
    set: (body, { own, edge }) => shifted(outlined(body, edge[0], 2.6), 0.3) + outlined(body, edge[1], 2) + (own ? tone(body, own) : body),
    // A glow inside a stone.
    ghost: (body, { edge }) => `<g fill="none">${silhouette(body, edge[0]).replace(/ fill="#/g, ' fill-opacity="0.5"$&')}</g>`,
    sticker: (body, { own, edge }) => shifted(outlined(body, edge[0], 3), 0.6) + outlined(body, edge[1], 3) + (own ? tone(body, own) : body),
};

// `stretch`: how much wider than high the frame around makes things; the motif stays as it is.
function place(body, [left, top, right, bottom], [x, y, width, height], { turn = 0, flip = false, size = 1, stand = false, stretch = 1 }) {
    const scale = size * Math.min(width * stretch / (right - left), height / (bottom - top));
    const middle = stand ? y + height - scale * (bottom - top) / 2 : y + height / 2;
    const turned = (stretch === 1 ? '' : ` scale(${round(1 / stretch)} 1)`) + (turn ? ` rotate(${turn})` : '');
    return `<g transform="translate(${round(x + width / 2)} ${round(middle)})${turned} scale(${round(flip ? -scale : scale)} ${round(scale)}) `
        + `translate(${round(-(left + right) / 2)} ${round(-(top + bottom) / 2)})">${body}</g>`;
}

function readSlot(text) {
    const value = name => text.match(new RegExp(`data-${name}="([^"]*)"`))?.[1];
    const list = name => value(name)?.split(' ');
    return {
        box: list('slot').map(Number), look: value('look') ?? 'plain', tones: list('tones'), edge: list('edge'), of: value('of') ?? 'icon',
        share: value('share') && Number(value('share')), turn: Number(value('turn') ?? 0), flip: value('flip') === 'yes',
        stand: value('stand') === 'yes', cells: Number(value('cells') ?? 0),
    };
}

function fillSlot(slot, entry, motif, stretch) {
    const shades = paint => [mix(paint, '#000000', 0.5), paint, mix(paint, '#FFFFFF', 0.4), mix(paint, '#FFFFFF', 0.85)];
    const own = slot.of !== 'icon' ? undefined : entry.tones === 'paint' ? shades(entry.paint) : entry.tones;
    const edges = drawnEdges(motif.body, motif.box);
    const options = { turn: slot.turn + (entry.turn ?? 0), flip: slot.flip !== (entry.flip ?? false), size: entry.size, stand: slot.stand, stretch };
    if (slot.look === 'pixels') {
        const size = Math.max(edges[2] - edges[0], edges[3] - edges[1]);
        const corner = [(edges[0] + edges[2] - size) / 2, (edges[1] + edges[3] - size) / 2];
        const draw = body => pixelPicture(body, [...corner, size], slot.cells);
        // copies in other colours to the left and right, as on a screen that is out of order
        const shadows = (slot.edge ?? []).map((colour, i) => `<g transform="translate(${i % 2 ? 1 : -1} 0)">${draw(recolour(motif.body, () => colour))}</g>`);
        const picture = draw(own ? tone(motif.body, own) : motif.body);
        return place(shadows.join('') + picture, [0, 0, slot.cells, slot.cells], slot.box, options);
    }
    const change = looks[slot.look] ?? looks.plain;
    return place(change(motif.body, { ...slot, own, tones: slot.look === 'paint' ? slot.tones : own ?? slot.tones }), edges, slot.box, options);
}

const inside = svg => svg.replace(/^.*?<svg[^>]*>|<\/svg>\s*$/gs, '');
const viewBoxOf = svg => svg.match(/viewBox="([^"]*)"/)[1].split(' ').map(Number);

// The whole picture: {body, box}. `frames` holds the texts of the entry's frames, from the outside to the inside.
export function compose(entry, frames, stretch = 1) {
    const [text, ...more] = frames;
    const body = (entry.paint ? repaint(inside(text), entry.paint) : inside(text)).replace(/<g data-slot[^>]*\/>/g, found => {
        const slot = readSlot(found);
        if (slot.look !== 'frame' || more.length === 0) return entry[slot.of] ? fillSlot(slot, entry, readIcon(entry[slot.of]), stretch) : '';
        const [x, y, width, height] = slot.box, [left, top, w, h] = viewBoxOf(more[0]);
        const inner = compose(entry, more, stretch * width * h / w / height);
        return `<g transform="translate(${x} ${y}) scale(${round(width / w)} ${round(height / h)}) translate(${-left} ${-top})">${inner.body}</g>`;
    });
    return { body, box: viewBoxOf(text) };
}
