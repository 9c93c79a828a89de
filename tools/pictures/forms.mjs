// The forms of an entry, each known by the field that has its name; assets/art/README.md explains them.
//
// `draw(entry, texts)` gives the SVG. `texts` are the files that `files(entry, art)` names: a picture follows from them,
// the entry and the icon sets alone, which is how the build knows when to make it again.

import { drawCity } from './cities.mjs';
import { repaint, tone } from './colours.mjs';
import { drawCrest } from './crests.mjs';
import { compose } from './frames.mjs';
import { readIcon, setOf } from './icons.mjs';
import { drawMap } from './maps.mjs';
import { drawPortrait } from './portraits.mjs';
import { drawRack, drawingsOf } from './racks.mjs';
import { drawnBox } from './svg-box.mjs';

const ICON_SIZE = 60;
const PICTURE_SIZE = 120;

const square = (body, box, size) =>
    `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="${box.join(' ')}">${body}</svg>\n`;

// Icons of one colour become white, so that the game can tint them, and keep their margin, so that they line up. Flags
// are square: the game cuts round pictures itself. All others are trimmed to the square around what is drawn.
function drawIcon({ icon, filled = false, paint, tones }) {
    const { body, box } = readIcon(icon);
    if (body.includes('currentColor')) {
        const white = body.replaceAll('currentColor', '#fff');
        return square(filled ? white.replaceAll('fill="none"', 'fill="#fff"') : white, box, ICON_SIZE);
    }
    if (setOf(icon) === 'circle-flags') return square(body, box, PICTURE_SIZE);
    return square(paint ? repaint(body, paint) : tones ? tone(body, tones) : body, drawnBox(body, box), PICTURE_SIZE);
}

function drawFramed(entry, frames) {
    const { body, box: [x, y, width, height] } = compose(entry, frames);
    const size = Math.max(width, height);
    return square(body, [x + (width - size) / 2, y + (height - size) / 2, size, size], PICTURE_SIZE);
}

function find(files, kind, name) {
    if (!files.has(name)) throw new Error(`there is no ${kind} "${name}" in assets/art`);
    return files.get(name);
}

// A frame comes before an icon, because its motif is one.
const FORMS = {
    art: {
        options: ['paint'],
        files: (entry, art) => [find(art.drawings, 'drawing', entry.art)],
        draw: ({ paint }, [drawing]) => paint ? repaint(drawing, paint) : drawing,
    },
    frame: {
        options: ['icon', 'also', 'paint', 'tones', 'turn', 'flip', 'size'],
        files: (entry, art) => [entry.frame].flat().map(name => find(art.frames, 'frame', name)),
        draw: drawFramed,
        isSlow: true,
    },
    icon: { options: ['filled', 'paint', 'tones'], draw: drawIcon },
    portrait: { options: [], draw: entry => drawPortrait(entry.portrait) },
    crest: { options: [], draw: entry => drawCrest(entry.crest) },
    city: {
        options: [],
        files: ({ city }, art) => Object.keys(city.buildings).map(name => find(art.drawings, 'drawing', name)),
        draw: (entry, drawings) => drawCity(entry.city, drawings),
    },
    rack: {
        options: [],
        files: ({ rack }, art) => drawingsOf(rack).map(name => find(art.drawings, 'drawing', name)),
        draw: (entry, drawings) => drawRack(entry.rack, drawings),
    },
    map: { options: [], draw: entry => drawMap(entry.map) },
};

export function formOf(entry) {
    const name = Object.keys(FORMS).find(field => entry[field]);
    if (!name) throw new Error(`it needs one of ${Object.keys(FORMS).map(field => `"${field}"`).join(', ')}`);
    const stranger = Object.keys(entry).find(field => field !== name && !FORMS[name].options.includes(field));
    if (stranger) throw new Error(`"${stranger}" does not go with "${name}"`);
    return { files: () => [], ...FORMS[name] };
}

export const iconSetsOf = entry => [entry.icon, entry.also].filter(Boolean).map(setOf);
