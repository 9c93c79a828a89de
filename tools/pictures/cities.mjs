// Views of cities: three of the drawn buildings before a sky and what lies behind the town.
//
//   {"city": {"sky": "dusk", "behind": "hills", "buildings": {"flat-canal": "#A27A5C", …}}}
//
// The buildings stand from left to right, each in its paint; the one in the middle is the nearest.

import { repaint } from './colours.mjs';

const [WIDTH, HEIGHT, GROUND] = [600, 380, 346];

// From the top to the horizon, then the sun, the distance and the ground.
const SKIES = {
    day: ['#3C86BC', '#A9D8EC', '#FFF6DF', '#6FA5C4', '#45606E'],
    dawn: ['#5E7DB5', '#F6CDB0', '#FFF1CF', '#A79BB4', '#565A73'],
    noon: ['#2E9AAE', '#D9EBCB', '#FFFBE8', '#7DB5A8', '#476660'],
    dusk: ['#4A3F82', '#F0A070', '#FFD99A', '#94688A', '#43395A'],
    night: ['#0F1E40', '#35608C', '#E8EEF6', '#24436B', '#1A2A44'],
};

const BEHIND = {
    hills: 'M0 250q90-70 190-10t210-30 200 30V380H0z',
    mountains: 'M0 230l70-90 60 60 70-95 100 120 110-85 50 45 70-75 70 90V380H0z',
    dunes: 'M0 280q120-60 220-15 130-75 240-20 70-30 140-5V380H0z',
    sea: 'M0 262h600V380H0z',
    towers: 'M0 210h34v-50h40v70h26v-110h44v90h40v-60h42v80h150v-90h40v50h30v-80h46v110h30v-55h42v45h36V380H0z',
};

// Where a building's middle stands, and the room that it has. The nearest is drawn last.
const PLACES = [
    { building: 0, x: 118, width: 200, height: 215 },
    { building: 2, x: 482, width: 200, height: 215 },
    { building: 1, x: 300, width: 250, height: 285 },
];

function choose(choices, name, what) {
    if (!(name in choices)) throw new Error(`its ${what} must be one of ${Object.keys(choices).join(', ')}`);
    return choices[name];
}

// Every building is drawn with its feet at y = 0.
function stand(drawing, { building, x, width, height }) {
    const [left, top, drawnWidth] = drawing.match(/viewBox="([^"]+)"/)[1].split(' ').map(Number);
    const scale = Math.min(width / drawnWidth, height / -top);
    const body = drawing.replace(/^.*?<svg[^>]*>|<\/svg>\s*$/gs, '').replace(/(id="|url\(#)/g, `$1b${building}`);
    const shift = x - (left + drawnWidth / 2) * scale;
    return `<g transform="translate(${shift.toFixed(1)} ${GROUND}) scale(${scale.toFixed(3)})">${body}</g>`;
}

export function drawCity({ sky, behind, buildings }, drawings) {
    if (drawings.length !== PLACES.length) throw new Error(`it needs ${PLACES.length} buildings`);
    const [top, horizon, sun, distance, ground] = choose(SKIES, sky, 'sky');
    const painted = Object.values(buildings).map((paint, i) => repaint(drawings[i], paint));
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}">`
        + `<defs><linearGradient id="sky" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="270">`
        + `<stop offset="0" stop-color="${top}"/><stop offset="1" stop-color="${horizon}"/></linearGradient></defs>`
        + `<path d="M0 0h${WIDTH}v${HEIGHT}H0z" fill="url(#sky)"/><circle cx="500" cy="84" r="32" fill="${sun}"/>`
        + `<path d="${choose(BEHIND, behind, '"behind"')}" fill="${distance}"/>`
        + `<path d="M0 ${GROUND}h${WIDTH}V${HEIGHT}H0z" fill="${ground}"/>`
        + `${PLACES.map(place => stand(painted[place.building], place)).join('')}</svg>\n`;
}
