// Portraits of invented people: drawPortrait(person) gives the text of a square SVG, head and shoulders on a soft ground, that
// the game cuts round. A person is the "portrait" of an entry; what it leaves out gets a plain choice. Only shapes that
// the game's SVG reader knows, and no red that the build would take for an owner's paint.
//
// Heads, with hair, hats and glasses, are drawn around the point between the eyes, things in the hand around the fist,
// everything else in the picture's own 120 x 120.

import { mix } from './colours.mjs';

const darker = (colour, share = 0.25) => mix(colour, '#1E1626', share);
const lighter = (colour, share = 0.25) => mix(colour, '#FFF6E6', share);

const fill = (d, colour, opacity) => `<path d="${d}" fill="${colour}"${opacity ? ` opacity="${opacity}"` : ''}/>`;
const line = (d, colour, width, opacity) => `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}"`
    + `${opacity ? ` opacity="${opacity}"` : ''}/>`;
const oval = (x, y, rx, ry, colour, opacity) => `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${colour}"`
    + `${opacity ? ` opacity="${opacity}"` : ''}/>`;
const dot = (x, y, r, colour, opacity) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${colour}"`
    + `${opacity ? ` opacity="${opacity}"` : ''}/>`;
const box = (x, y, w, h, r, colour) => `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${colour}"/>`;
const move = (x, y, shapes, more = '') => `<g transform="translate(${x} ${y})${more}">${shapes}</g>`;
const flip = shapes => `<g transform="scale(-1 1)">${shapes}</g>`;
const both = shapes => shapes + flip(shapes);
const balls = points => points.map(([x, y,
    r]) => `M${x - r},${y}a${r},${r} 0 1 1 ${2 * r},0a${r},${r} 0 1 1 ${-2 * r},0`).join('');
// Balls on an oval, from one angle to another (0 is right, -90 up), for curls.
const ring = (rx, ry, cy, from, to, count, r) => Array.from({ length: count }, (_, i) => {
    const angle = (from + (to - from) * i / (count - 1)) * Math.PI / 180;
    return [rx * Math.cos(angle), cy + ry * Math.sin(angle), r];
});
const tidy = svg => svg.replace(/-?\d*\.\d+/g, number => String(Math.round(number * 10) / 10));

// lit, shaded, line, blush, lips
export const SKINS = {
    1: ['#FCE0CE', '#F1C4AC', '#CB8E78', '#F5A79B', '#CB6E72'],
    2: ['#F7D0B4', '#E6B091', '#BE7F63', '#EE9A87', '#BF6364'],
    3: ['#EEC19B', '#D9A27A', '#AB7452', '#E39176', '#B3605B'],
    4: ['#DDA67C', '#C58A60', '#935F42', '#D67F60', '#A5574E'],
    5: ['#C48A60', '#A97049', '#764A33', '#BE6C4C', '#8E4A43'],
    6: ['#A26B48', '#895639', '#593826', '#A65A40', '#7B4341'],
    7: ['#825440', '#6B4232', '#422820', '#A05545', '#B26A68'],
    8: ['#68432F', '#533425', '#301D18', '#8A4C3E', '#A8635F'],
};

export const HAIRS = {
    black: '#2F2931', espresso: '#43302B', brown: '#65452F', chestnut: '#835539', auburn: '#9C5638', ginger: '#CC7C3E',
    sandy: '#C29A63', blond: '#E5C07A', platinum: '#F0E0BA', steel: '#6F6E76', grey: '#9C9DA4', silver: '#C9CBD0',
    white: '#F1EFEA', plum: '#6F4A6E', rose: '#D58C98', teal: '#4C8C90',
};

export const EYES = {
    dark: '#3A2522', brown: '#6A4228', hazel: '#8A6A3A', green: '#5E8A5E', blue: '#4C86B4', grey: '#6F8796',
};

export const GROUNDS = {
    sage: '#8DB39B', teal: '#63A09B', sea: '#6BA3BC', slate: '#7D98B3', iris: '#8D93C2', lilac: '#AA93C0', rose: '#CB939E',
    clay: '#CE9377', sand: '#D3B681', ochre: '#CFA957', moss: '#9FAA6C', wine: '#A06F82', petrol: '#4F8790',
        olive: '#87936A',
    stone: '#A8A698', mint: '#94C4B0',
};

// half the width at the temples and the jaw, how flat the chin is, where it ends
export const FACES = {
    oval: [23.6, 21.6, 6, 28.5], round: [25, 25, 8, 27.5], square: [24.2, 25.4, 11, 28.5], long: [22.6, 21, 7, 30.5],
    heart: [24.8, 19.6, 4.5, 28], soft: [24.6, 23, 7, 28], full: [26, 28, 10, 28.5], lean: [22.8, 19.6, 6.5, 29.5],
    child: [25, 24, 6, 25.5],
};

function skull([w, j, flat, chin], shadow = 0) {
    const r = w - shadow;
    const q = j - shadow;
    return `M0,-30C${-w * 0.62},-30 ${-w},-19 ${-w},-3C${-w},8 ${-j},15 ${-j * 0.74},21.5C${-j * 0.5},${chin - 1.4} ${-flat},${chin} 0,${chin}`
        + `C${flat},${chin} ${q * 0.5},${chin - 1.4} ${q * 0.74},21.5C${q},15 ${r},8 ${r},-3C${r},-19 ${r * 0.62},-30 0,-30Z`;
}

// half the width, how far up and down it opens, and how much its outer end is lifted
export const GAZES = {
    open: [5.1, 4.3, 3, 0], soft: [5.2, 3.6, 2.9, 0], almond: [5.6, 3.8, 2.7, 0.7], calm: [5.3, 3.2, 2.8, 0.1],
    kind: [5, 3.8, 2.2, -0.6], bright: [5.2, 4.8, 3.3, 0.2], smooth: [5.4, 3.2, 2.6, 0.5], child: [5, 5, 3.6, 0],
};

function eye(person, skin, side) {
    const lash = mix(skin[2], '#2A1B20', 0.7);
    const strong = person.lashes ? 1.8 : 1.3;
    if (person.gaze === 'laugh') {
        return line('M-5,1.6Q0,-5 5,1.6', lash, 2.1) + (person.lashes ? line('M4.6,1.2L6.6,-.2', lash, 1.3) : '');
    }
    const [a, up, down, lift] = choose(GAZES, person.gaze, 'open');
    const top = `M${-a},0.9C${-a * 0.7},${-up * 0.9 - 0.4} ${a * 0.5},${-up - 0.9} ${a},${0.3 - lift}`;
    const r = Math.min(3.3, (up + down) / 2 + 0.1);
    const y = down - r + 0.2;
    return fill(`${top}C${a * 0.6},${down + 0.8} ${-a * 0.5},${down + 0.7} ${-a},0.9Z`, '#FFFBF4')
        + dot(-0.2, y, r, choose(EYES, person.eyes, 'brown')) + dot(-0.2, y, r * 0.55, '#1D1418')
        + dot(-0.2 - side * 1.2, y - 1.3, 1, '#FFFFFF')
        + line(top, lash, strong)
        + (person.lashes ? line(`M${a - 0.2},${0.1 - lift}l${0.2 + person.lashes * 0.8},${-0.6 - person.lashes * 0.5}`, lash,
        1.3) : '')
        + (person.gaze === 'kind' ? line(`M${1.4 - a},${down + 2.1}Q0,${down + 3.5} ${a - 0.6},${down + 1.6}`, skin[1],
        1.1) : '');
}

// height of the arch, tilt (up: the inner end is lifted, which looks kind), thickness
export const BROWS = {
    soft: [0.8, 0, 2.3], straight: [-0.8, 0, 2.4], arched: [1.7, 0, 1.8], thin: [1.2, 0, 1.3], bushy: [0.6, 0.2, 3.6],
    kind: [0.5, -1.3, 2.3], firm: [0.2, 0.9, 2.8], raised: [2.2, -1, 2.1],
};

function brow(kind, colour) {
    const [arch, tilt, thick] = choose(BROWS, kind, 'soft');
    const y = -9.8 + tilt;
    const peak = -13 - arch * 1.3;
    return fill(`M5.6,${y}Q11.6,${peak} 17.4,${-7.4 + arch * 0.2}Q12,${peak + thick * 1.6} 6,${y + thick}Q4.4,${y + thick * 0.6} 5.6,${y}Z`,
        colour);
}

// half the width and the length
export const NOSES = {
    small: [2.9, 9.4], button: [3.4, 9], straight: [3.3, 11.2], long: [3.5, 12.8], wide: [4.9, 10.6], broad: [5.6, 11.2],
    bold: [4.5, 12.6], round: [4.6, 10.8], fine: [2.6, 11],
};

function nose(kind, skin) {
    const [w, l] = choose(NOSES, kind, 'straight');
    const round = kind === 'round' || kind === 'broad' || kind === 'button';
    return fill(`M.6,-1C1,4 ${w * 0.7},${l - 5} ${w},${l - 2}Q${w},${l + 0.4} 0,${l + 0.4}Q1.4,${l - 5} .6,-1Z`, skin[1])
        + (round ? oval(-0.6, l - 2.6, w * 0.5, 1.7, lighter(skin[0], 0.3)) : '')
        + line(`M${-w},${l - 1.7}Q${-w * 0.9},${l + 0.4} ${-w * 0.3},${l}Q0,${l + 1} ${w * 0.3},${l}Q${w * 0.9},${l + 0.4} ${w},${l - 1.7}`,
        skin[2], 1.2);
}

const MOUTHS = {
    smile: (lip, dark) => line('M-7.5,-1.2Q0,4.6 7.5,-1.2', dark, 1.8) + line('M-2.6,4.4Q0,5.4 2.6,4.4', lip, 1.5, 0.7),
    gentle: (lip, dark) => line('M-5.8,-.2Q0,3.2 5.8,-.2', dark, 1.7) + line('M-2.3,4Q0,4.9 2.3,4', lip, 1.5, 0.7),
    lips: (lip, dark) => fill('M-7,-.6Q-3.4,-2.4 -1.6,-2.6Q0,-1.7 1.6,-2.6Q3.4,-2.4 7,-.6Q3.6,4.9 0,4.9Q-3.6,4.9 -7,-.6Z',
        lip)
        + line('M-6.8,-.6Q-2.6,1.6 0,1.1Q2.6,1.6 6.8,-.6', dark, 1.1),
    beam: (lip, dark) => fill('M-8.6,-2.2Q0,.8 8.6,-2.2Q7,6.4 0,6.4Q-7,6.4 -8.6,-2.2Z', dark)
        + fill('M-7.6,-1.6Q0,1.1 7.6,-1.6Q6,3.2 0,3.2Q-6,3.2 -7.6,-1.6Z', '#FFFBF4')
        + line('M-3,7.6Q0,8.4 3,7.6', lip, 1.2, 0.5),
    glow: (lip, dark) => fill('M-9,-2.2Q-3,-3.4 0,-2.4Q3,-3.4 9,-2.2Q6.4,7 0,7Q-6.4,7 -9,-2.2Z', lip)
        + fill('M-7.4,-1.6Q0,0 7.4,-1.6Q5.4,3.9 0,3.9Q-5.4,3.9 -7.4,-1.6Z', '#FFFBF4'),
    laugh: (lip, dark) => fill('M-8.4,-2.4Q0,-.4 8.4,-2.4Q7.6,8 0,8Q-7.6,8 -8.4,-2.4Z', dark)
        + fill('M-7.5,-2Q0,-.2 7.5,-2Q7,1.4 0,1.6Q-7,1.4 -7.5,-2Z', '#FFFBF4')
        + fill('M-4.6,5.6Q0,2.6 4.6,5.6Q2.6,8 0,8Q-2.6,8 -4.6,5.6Z', '#E08A8C'),
    wry: (lip, dark) => line('M-6,1Q1,3.6 7.4,-2', dark, 1.8) + line('M7.2,-3.4Q8.8,-2.2 8.4,-.8', dark, 1)
        + line('M-1.6,4.8Q.6,5.4 2.6,4.4', lip, 1.3, 0.6),
    gap: (lip, dark) => MOUTHS.beam(lip, dark) + box(-0.9, -0.6, 1.8, 3.7, 0.4, dark),
};

function wrinkles(age, skin) {
    const c = skin[1];
    let marks = '';
    if (age >= 45) marks += both(line('M9.6,9.6Q11.8,12.6 11.2,15.6', c, 1.2));
    if (age >= 55) marks += both(line('M6.8,6.2Q10.4,8 14,5.8', c, 1.2) + line('M17.6,-.6L20,-1.8M17.6,1.4L20,2', c, 1));
    if (age >= 66) marks += line('M-8,-18.6Q0,-20.4 8,-18.6M-6,-22.4Q0,-23.8 6,-22.4', c, 1.2);
    return marks;
}

// ---- hair: { back } lies behind the shoulders, { side } before them, { front } over the face

const cap = (o, s, t) => `M${-o},${s}C${-o - 2.4},-20 ${-o * 0.76},${-t} 0,${-t}C${o * 0.76},${-t} ${o + 2.4},-20 ${o},${s}`;
// The way back along the forehead, for hair that ends over the ears.
const brim = (w, s, high,
    mid = high) => `L${w - 2},${s}L${w - 2.6},-10Q${w - 4.4},${-high + 1} ${w * 0.42},${-high}Q0,${-mid * 2 + high} ${-w * 0.42},${-high}`
    + `Q${-w + 4.4},${-high + 1} ${-w + 2.6},-10L${-w + 2},${s}Z`;
// Hair that frames the face down to y, parted at x.
const frame = (w, y, x,
    h = 27) => `L${w - 5},${y}C${w},${y * 0.4 - 5} ${w - 3},-16 ${x},${-h}C${-w + 3},-16 ${-w},${y * 0.4 - 5} ${-w + 5},${y}Z`;
const fringe = (w, y) => `L${w - 3.4},${y}Q${w - 1},-3 ${w - 3},-9.6Q0,-14.6 ${-w + 3},-9.6Q${-w + 1},-3 ${-w + 3.4},${y}Z`;
const shine = (f, x = -6) => line(`M${x - 9},-22.5Q${x - 6},-29 ${x + 3},-31`, f.light, 2.1);
const drop = (o, y, edge) => `M${-o},-8C${-o - 3},-30 ${-o * 0.7},-37 0,-37C${o * 0.7},-37 ${o + 3},-30 ${o},-8L${o + edge},${y}Q0,${y + 7} ${-o - edge},${y}Z`;
const waves = (o, y) => `M0,-37C${o * 0.8},-37 ${o + 2},-24 ${o + 1},-10C${o + 1},-2 ${o + 6},2 ${o + 4},12C${o + 2},20 ${o + 8},24 ${o + 5},${y}`
    + `Q0,${y + 8} ${-o - 5},${y}C${-o - 8},24 ${-o - 2},20 ${-o - 4},12C${-o - 6},2 ${-o - 1},-2 ${-o - 1},-10C${-o - 2},-24 ${-o * 0.8},-37 0,-37Z`;
const plait = (x, from, count, colour, dark) => Array.from({ length: count },
    (_, i) => oval(x + (i % 2 ? 0.6 : -0.6), from + i * 5.4, 4.6 - i * 0.2, 3.7, i % 2 ? dark : colour)).join('');

export const STYLES = {
    bald: f => ({ front: oval(-9, -22, 6, 3, f.gleam, 0.7) }),
    buzz: f => ({ front: fill(cap(f.w + 0.3, -3, 31.6) + brim(f.w, -3, 20), mix(f.hair, f.skin, 0.25)) }),
    crop: f => ({ front: fill(cap(f.w + 1.2, -1, 35) + brim(f.w, -1, 20), f.hair) + shine(f) }),
    part: f => ({ front: fill(`${cap(f.w + 1.4, -1, 36)}L${f.w - 2},-1L${f.w - 2.4},-11Q${f.w - 4},-17.5 ${f.w - 8},-17Q2,-16 -10,-25.5Q${-f.w + 5},-20 ${-f.w + 2.6},-10L${-f.w + 2},-1Z`,
        f.hair)
        + line('M-10,-25.4Q-10.6,-31 -7.6,-35.2', f.dark, 0.9) + line('M-3,-29Q7,-29.6 14.6,-22', f.light, 2) }),
    slick: f => ({ front: fill(cap(f.w + 1, -1, 35) + brim(f.w, -1, 23, 24), f.hair)
        + line('M-10,-24.5Q-9,-31 -4,-33.5M0,-25.5Q1,-31 4,-33.5M10,-24.5Q12,-29 12,-31.5', f.light, 1.5) }),
    quiff: f => ({ front: fill(`M${-f.w - 1.2},-1C${-f.w - 3},-18 ${-f.w - 1},-30 -14,-34C-10,-43 12,-46 19,-37C${f.w + 4},-33 ${f.w + 3},-16 ${f.w + 1.2},-1L${f.w - 2},-1L${f.w - 2.6},-11`
        + `Q${f.w - 4},-20 12,-20Q2,-17 -12,-22Q${-f.w + 4},-19 ${-f.w + 2.6},-10L${-f.w + 2},-1Z`, f.hair)
        + line('M-8,-31Q0,-38 12,-36M-4,-26.5Q6,-31 15,-30', f.light, 1.9) }),
    swept: f => ({ front: fill(`M${-f.w - 1.4},1C${-f.w - 5},-22 ${-f.w + 2},-38 2,-38C${f.w + 1},-38 ${f.w + 5},-20 ${f.w + 1.4},1L${f.w - 2},-1Q${f.w - 1},-12 ${f.w - 6},-18Q4,-13 -14,-14`
        + `Q-6,-17 -4,-20Q-14,-18 ${-f.w + 3},-9L${-f.w + 2},-1Z`, f.hair)
        + line('M-10,-29Q2,-35 13,-27M-2,-24Q8,-26 15,-21', f.light, 1.8) }),
    tousled: f => ({ front: fill(`M${-f.w - 1.6},0Q${-f.w - 5},-12 ${-f.w - 2},-20Q${-f.w - 2},-28 -17,-31Q-14,-38 -6,-37Q0,-42 7,-38Q15,-39 18,-32Q${f.w + 3},-28 ${f.w + 2},-19Q${f.w + 4.6},-10 ${f.w + 1.6},0`
        + `L${f.w - 2},-1L${f.w - 2.6},-11Q14,-14 13,-19Q8,-13 2,-14Q3,-17 2,-19Q-5,-12 -12,-13Q-10,-16 -11,-18Q-18,-14 ${-f.w + 2.6},-9L${-f.w + 2},-1Z`,
        f.hair) + line('M-13,-27Q-9,-33 -2,-33M5,-33Q11,-33 14,-28', f.light, 1.9) }),
    curtain: f => ({ front: fill(`${cap(f.w + 2, 1, 37)}L${f.w - 1.6},0Q${f.w - 1},-8 ${f.w - 5},-10Q6,-13 1,-28Q-4,-13 ${-f.w + 5},-10Q${-f.w + 1},-8 ${-f.w + 1.6},0Z`,
        f.hair) + line('M5,-31Q13,-29 17,-20M-4,-31Q-12,-29 -16,-20', f.light, 1.7) }),
    bowl: f => ({ front: fill(`${cap(f.w + 1.8, 0, 36)}L${f.w - 1.8},0L${f.w - 2.4},-9Q12,-12.6 0,-12.4Q-12,-12.6 ${-f.w + 2.4},-9L${-f.w + 1.8},0Z`,
        f.hair) + line('M-14,-23Q-10,-30 0,-31', f.light, 2.2) }),
    thin: f => ({ front: fill(`${cap(f.w + 1, 0, 34)}L${f.w - 2},0L${f.w - 2.4},-9Q${f.w - 4},-24 10,-28.5Q5,-21.5 0,-21.5Q-5,-21.5 -10,-28.5Q${-f.w + 4},-24 ${-f.w + 2.4},-9L${-f.w + 2},0Z`,
        f.hair) + line('M-3,-27Q0,-30 5,-30', f.light, 1.7) }),
    fringed: f => ({ front: both(fill(`M${f.w + 1.4},6Q${f.w + 5},-6 ${f.w + 2},-15Q${f.w - 1},-22 ${f.w - 6},-23Q${f.w - 3},-14 ${f.w - 2.4},-6L${f.w - 1.6},5Z`,
        f.hair)) + oval(-8, -23.5, 6, 2.8, f.gleam, 0.7) }),
    wisps: f => ({ front: both(fill(balls([[f.w + 0.6, -2, 4], [f.w + 1.6, -8, 4.6], [f.w - 0.6, -14.6, 4.3]]), f.hair))
        + line('M-9,-29Q-3,-36 6,-33M-4,-30Q4,-34 10,-30', f.hair, 1.7) + oval(-8, -22, 6, 2.6, f.gleam, 0.7) }),
    curls: f => ({ front: fill(balls([...ring(f.w - 1, 26, -10, 176, 364, 13, 5.7),
        ...ring(f.w - 8, 15, -15, 200, 340, 7, 5)]), f.hair)
        + fill(balls(ring(f.w - 5, 20, -13, 205, 290, 4, 1.7)), f.light) }),
    coils: f => ({ front: fill(cap(f.w + 2, -2, 37) + brim(f.w, -2, 19), f.hair)
        + fill(balls(ring(f.w + 0.4, 27, -9, 186, 354, 17, 3)), f.hair)
        + fill(balls([...ring(f.w - 4, 21, -10, 215, 300, 6, 1.1), ...ring(f.w - 9, 16, -10, 225, 310, 5, 1.1)]),
        f.light) }),
    flattop: f => ({ front: fill(`M${-f.w - 0.8},-2L${-f.w - 2},-20Q${-f.w - 1},-41 ${-f.w + 6},-42Q0,-44 ${f.w - 6},-42Q${f.w + 1},-41 ${f.w + 2},-20L${f.w + 0.8},-2${brim(f.w, -2, 20)}`,
        f.hair) + line(`M${-f.w + 5},-36Q0,-39 ${f.w - 9},-37`, f.light, 1.8) }),
    surfer: f => ({ back: fill(`M0,-34C${f.w + 3},-34 ${f.w + 4},-10 ${f.w + 4},2Q${f.w + 8},16 ${f.w + 4},27Q${f.w},33 ${f.w - 9},30L${-f.w + 9},30Q${-f.w},33 ${-f.w - 4},27Q${-f.w - 8},16 ${-f.w - 4},2C${-f.w - 4},-10 ${-f.w - 3},-34 0,-34Z`,
        f.dark),
        front: fill(`${cap(f.w + 1.8, -1, 36.6)}L${f.w - 1.6},-3Q${f.w - 3},-18 -7,-27Q${-f.w + 3},-18 ${-f.w + 1.6},-3Z`,
            f.hair) + line('M0,-31Q12,-29 18,-17M-11,-29Q-17,-24 -19,-17', f.light, 1.8) }),
    knot: f => ({ back: dot(3, -37, 8, f.dark), front: fill(cap(f.w + 0.8, -1, 34) + brim(f.w, -1, 22, 23), f.hair)
        + line('M-12,-23Q-8,-30 -1,-33M0,-25Q1,-30 3,-33M11,-23.5Q10,-29 6,-32.5', f.light, 1.4) }),

    bob: f => ({ hides: true, back: fill(drop(f.w + 3.4, 20, 1), f.dark),
        front: fill(cap(f.w + 3.4, 19, 37) + frame(f.w, 19, -6), f.hair) + line('M-1,-31Q12,-29 17,-17', f.light, 2.1) }),
    bangs: f => ({ hides: true, back: fill(drop(f.w + 3.4, 19, 1.4), f.dark),
        front: fill(cap(f.w + 3.6, 18, 37) + fringe(f.w, 18), f.hair) + line('M-15,-22Q-11,-29.5 1,-30.5', f.light, 2.3) }),
    straight: f => ({ hides: true, back: fill(drop(f.w + 3, 56, 2), f.dark),
        front: fill(cap(f.w + 3, 30, 36.5) + frame(f.w, 30, 0, 28), f.hair)
        + line('M5,-31Q15,-27 18,-15M-5,-31Q-15,-27 -18,-15', f.light, 1.8) }),
    sleek: f => ({ hides: true, back: fill(drop(f.w + 2.6, 56, 2), f.dark),
        front: fill(cap(f.w + 3, 26, 36.5) + fringe(f.w, 26), f.hair) + line('M-15,-22Q-11,-29.5 1,-30.5', f.light, 2.2) }),
    wavy: f => ({ hides: true, back: fill(waves(f.w + 3, 46), f.dark),
        front: fill(`M${-f.w - 6},30C${-f.w - 11},18 ${-f.w - 3},10 ${-f.w - 5},-3C${-f.w - 7},-26 -17,-38.5 2,-38.5C${f.w - 2},-38.5 ${f.w + 8},-24 ${f.w + 5},-3C${f.w + 3},10 ${f.w + 11},18 ${f.w + 6},30`
        + `Q${f.w - 6},24 ${f.w - 3},12C${f.w - 0.6},-4 ${f.w - 3},-16 -7,-27C${-f.w + 3},-16 ${-f.w + 0.6},-4 ${-f.w + 3},12Q${-f.w + 6},24 ${-f.w - 6},30Z`,
        f.hair) + line('M-1,-31.5Q12,-30 17.5,-17', f.light, 2.2) }),
    lush: f => ({ hides: true, back: fill(balls([...ring(f.w + 4, 33, 3, 130, 410, 15, 8), [0, 0, 30], [-22, 30, 9],
        [22, 30, 9]]), f.dark),
        front: fill(balls([...ring(f.w, 25, -10, 160, 380, 12, 6.4), ...ring(f.w - 9, 13, -17, 210, 330, 5, 5.4)]), f.hair)
            + fill(balls(ring(f.w - 4, 20, -12, 200, 285, 4, 2)), f.light) }),
    afro: f => ({ back: fill(balls([...ring(31, 31, -9, 120, 420, 20, 6), [0, -9, 33]]), f.hair),
        front: fill(cap(f.w + 1, -3, 35) + brim(f.w, -3, 19.5), f.hair)
        + fill(balls([...ring(28, 28, -9, 195, 290, 7, 1.4), ...ring(22, 23, -9, 205, 300, 6, 1.4)]), f.light) }),
    bun: f => ({ back: dot(0, -39, 9.6, f.hair) + line('M-5,-42Q-2,-46 4,-44.6', f.light, 1.7),
        front: fill(cap(f.w + 1, 0, 34.5) + brim(f.w, 0, 21, 22), f.hair)
        + line('M-13,-22Q-9,-30 -3,-33M13,-22Q9,-30 3,-33', f.light, 1.6) }),
    chignon: f => ({ back: oval(13, 22, 12, 10, f.dark) + line('M16,17Q22,20 20,27', f.hair, 2),
        front: fill(`${cap(f.w + 1.8, 4, 36)}Q${f.w + 0.4},-4 ${f.w - 2},-8Q${f.w - 5},-19 -8,-26.5Q${-f.w + 3},-17 ${-f.w + 2},-7Q${-f.w},-3 ${-f.w - 1.8},4Z`,
        f.hair) + line('M-1,-31Q11,-29 17,-18', f.light, 2) }),
    tail: f => ({ back: fill('M4,-36C24,-44 40,-28 37,-6C35,10 40,22 33,34C26,28 27,14 25,2Z', f.hair)
        + line('M22,-33Q33,-26 32,-6', f.light, 1.8), front: fill(cap(f.w + 1, 0, 35) + brim(f.w, 0, 21, 23), f.hair)
        + line('M-12,-23Q-5,-30 6,-32M2,-25Q7,-29 14,-29', f.light, 1.6) }),
    plaits: f => ({ side: plait(-f.w - 0.6, 14, 7, f.hair, f.dark)
        + plait(f.w + 0.6, 14, 7, f.hair, f.dark), front: fill(cap(f.w + 2, 12, 36) + frame(f.w + 1.4, 12, 0, 29), f.hair)
        + line('M0,-29L0,-35.5', f.dark, 1.2) + line('M6,-31Q15,-26 18,-16M-6,-31Q-15,-26 -18,-16', f.light, 1.7) }),
    braids: f => ({ hides: true, back: fill(drop(f.w + 4, 54, 3), f.dark)
        + line(`M${-f.w - 4},0L${-f.w - 6},52M${f.w + 4},0L${f.w + 6},52M${-f.w + 1},20L${-f.w - 1},54M${f.w - 1},20L${f.w + 1},54`,
        f.hair, 3),
        front: fill(cap(f.w + 3.4, 24, 36.5) + frame(f.w, 24, 3, 26), f.hair)
            + line('M7,-33Q17,-26 22,-4L22,20M5,-29Q15,-22 19,-8M0,-33Q-14,-28 -21,-8L-22,20M0,-29Q-12,-23 -18,-10', f.light,
            1.1) }),
    rows: f => ({ back: dot(0, -37, 8.6, f.hair) + line('M-5,-39Q0,-43 5,-39M-4,-35Q0,-39 5,-35', f.light, 1.1),
        front: fill(cap(f.w + 0.8, -2, 33.6) + brim(f.w, -2, 21), f.hair)
        + line('M-17,-17Q-12,-27 -3,-33M-9,-21Q-6,-28 -1,-33M0,-22L0,-33M9,-21Q6,-28 1,-33M17,-17Q12,-27 3,-33', f.light,
        1.1) }),
    puffs: f => ({ back: both(fill(balls([[20, -31, 11], [29, -32, 5], [26, -40, 5], [17, -42, 5], [30, -24, 5]]), f.hair)),
        front: fill(cap(f.w + 1, -1, 34.5) + brim(f.w, -1, 20.5), f.hair) + line('M0,-22L0,-34', f.dark, 1.3)
        + both(dot(19, -35, 1.3, f.light) + dot(24, -31, 1.3, f.light)) }),
    locs: f => ({ hides: true, back: fill(drop(f.w + 2, 22, 2), f.dark)
        + line([-1, 1].map(s => [0, 6,
        12].map(i => `M${s * (f.w + 2 - i * 0.5)},-10Q${s * (f.w + 7 - i)},14 ${s * (f.w + 4 - i)},${40 - i * 0.4}`).join('')).join(''),
        f.dark, 5.4),
        front: fill(cap(f.w + 2, -3, 37) + brim(f.w, -3, 21), f.hair)
            + line(`M${-f.w},-8L${-f.w - 2},26M${f.w},-8L${f.w + 2},26`, f.hair, 5)
            + line('M-3,-35Q-15,-28 -20,-14M2,-35Q0,-30 -9,-23M4,-35Q16,-28 21,-14M5,-33Q8,-28 12,-23', f.light, 1.2) }),
    pixie: f => ({ front: fill(`M${-f.w - 1.6},5Q${-f.w - 5},-14 ${-f.w},-25Q-14,-38 3,-38Q${f.w},-37 ${f.w + 3},-20Q${f.w + 4},-8 ${f.w + 1.4},6Q${f.w - 3},0 ${f.w - 2},-9Q${f.w - 6},-15 10,-21Q2,-12 ${-f.w + 4},-10Q${-f.w + 3},-2 ${-f.w - 1.6},5Z`,
        f.hair) + line('M-12,-24Q0,-27 7,-33M12,-32Q18,-27 19,-19', f.light, 1.9) }),
    set: f => ({ hides: true, back: fill(balls([...ring(f.w + 2, 26, -6, 150, 390, 13, 6.4)]), f.dark),
        front: fill(balls([...ring(f.w - 0.6, 25, -9, 170, 370, 11, 6.2), ...ring(f.w - 9, 12, -19, 195, 345, 5, 6)]),
        f.hair)
        + line('M-20,-20Q-18,-24 -14,-23M-11,-29Q-8,-33 -4,-31M3,-31Q7,-34 10,-30M14,-25Q19,-26 20,-21M-6,-22Q-3,-25 0,-22',
        f.dark, 1.3) }),
    crown: f => ({ front: fill(`${cap(f.w + 1.4, 3, 34)}Q${f.w},-4 ${f.w - 2},-8Q${f.w - 4},-19 0,-24Q${-f.w + 4},-19 ${-f.w + 2},-8Q${-f.w},-4 ${-f.w - 1.4},3Z`,
        f.hair)
        + line(`M${-f.w + 0.6},-12C${-f.w + 1},-37 ${f.w - 1},-37 ${f.w - 0.6},-12`, f.dark, 8.6)
            + ring(f.w - 0.4, 23, -9.6, 190, 350, 13, 0).map(([x, y], i) => move(x, y,
            oval(0, 0, 4.5, 2.7, i % 2 ? f.light : f.hair), ` rotate(${i * 13.4 - 80 + (i % 2 ? 38 : -38)})`)).join('') }),
    beehive: f => ({ front: fill(`M${-f.w - 2},4C${-f.w - 6},-16 -24,-47 0,-47C24,-47 ${f.w + 6},-16 ${f.w + 2},4Q${f.w},-4 ${f.w - 2},-8Q${f.w - 4},-17 -8,-25Q${-f.w + 3},-17 ${-f.w + 2},-8Q${-f.w},-4 ${-f.w - 2},4Z`,
        f.hair) + line('M-4,-30Q12,-31 18,-19M-13,-35Q2,-42 16,-32', f.light, 1.9) }),
    shoulder: f => ({ back: fill(drop(f.w + 2.4, 24, 1), f.dark), hides: true,
        side: fill(`M${f.w - 6},-8C${f.w + 9},0 ${f.w + 7},14 ${f.w + 9},28Q${f.w + 7},46 ${f.w - 8},54Q${f.w - 17},40 ${f.w - 11},22Z`,
        f.hair) + line(`M${f.w + 2},12Q${f.w + 3},28 ${f.w - 5},44M${f.w - 3},22Q${f.w - 3},32 ${f.w - 8},42`, f.light, 1.6),
        front: fill(`${cap(f.w + 2.4, 12, 37)}Q${f.w + 1},0 ${f.w - 1.6},-7Q${f.w - 5},-19 -9,-27Q${-f.w + 3},-18 ${-f.w + 1.6},-6Q${-f.w + 1},4 ${-f.w - 2.4},12Z`,
            f.hair) + line('M-3,-31.5Q11,-30 17.5,-18', f.light, 2.1) }),
    lob: f => ({ hides: true, back: fill(drop(f.w + 3, 32, 3), f.dark),
        front: fill(cap(f.w + 3, 28, 37) + frame(f.w, 28, 8), f.hair) + line('M2,-31.5Q-11,-30 -17,-18', f.light, 2.1) }),
    flick: f => ({ hides: true,
        back: fill(`M0,-37C${f.w + 5},-37 ${f.w + 4},-6 ${f.w + 2},8Q${f.w + 2},17 ${f.w + 9},18Q${f.w + 2},25 ${f.w - 6},21L${-f.w + 6},21Q${-f.w - 2},25 ${-f.w - 9},18Q${-f.w - 2},17 ${-f.w - 2},8C${-f.w - 4},-6 ${-f.w - 5},-37 0,-37Z`,
        f.dark),
        front: fill(`${cap(f.w + 2.6, 10, 38)}Q${f.w},0 ${f.w - 1.8},-7Q${f.w - 5},-15 10,-24Q-2,-13 ${-f.w + 4},-11Q${-f.w + 1},-2 ${-f.w - 2.6},10Z`,
            f.hair) + line('M-13,-23Q0,-25 8,-32', f.light, 2.1) }),
};

// ---- beards, in the head's own units; the mouth is drawn over them

const jaw = ([w, j, flat, chin], top,
    more) => `M${-w - 0.2},${top}C${-w - 0.4},9 ${-j - 1},16 ${-j * 0.74 - 1},22.4C${-j * 0.5},${chin + more} ${-flat},${chin + more + 1} 0,${chin + more + 1}`
    + `C${flat},${chin + more + 1} ${j * 0.5},${chin + more} ${j * 0.74 + 1},22.4C${j + 1},16 ${w + 0.4},9 ${w + 0.2},${top}`;
const cheeks = w => `L${w - 2.6},2Q${w - 4},10 11,13.4Q6,11.4 0,12.6Q-6,11.4 -11,13.4Q${-w + 4},10 ${-w + 2.6},2Z`;
const tache = 'M0,12.4C4,10.6 10,12.4 12,17.4C8,17 4,16.4 0,15.8C-4,16.4 -8,17 -12,17.4C-10,12.4 -4,10.6 0,12.4Z';

export const BEARDS = {
    stubble: f => fill(jaw(f.face, 0, -0.6) + cheeks(f.w), f.hair, 0.2),
    short: f => fill(jaw(f.face, -1, 0.4) + cheeks(f.w), f.beard),
    full: f => fill(jaw(f.face, -1, 5) + cheeks(f.w), f.beard) + line('M-10,26Q-6,30 -3,30.5M10,26Q6,30 3,30.5', f.beardDark,
        1.3),
    long: f => fill(`M${-f.w - 0.2},-1C${-f.w - 1},12 ${-f.w + 1},22 -14,32Q-8,45 0,47Q8,45 14,32C${f.w - 1},22 ${f.w + 1},12 ${f.w + 0.2},-1${cheeks(f.w)}`,
        f.beard)
        + line('M-8,28Q-7,37 -3,41M8,28Q7,37 3,41M0,31L0,40', f.beardDark, 1.4),
    strap: f => fill(`${jaw(f.face, -1, 2.4)}L${f.w - 3},2Q${f.w - 4},15 12,21.4Q5,24 0,24Q-5,24 -12,21.4Q${-f.w + 4},15 ${-f.w + 3},2Z`,
        f.beard),
    goatee: f => fill(tache, f.beard)
        + fill(`M-12,17C-12,24 -9,${f.face[3] + 2} 0,${f.face[3] + 2.4}C9,${f.face[3] + 2} 12,24 12,17L8.6,17.2Q8,23.6 0,23.6Q-8,23.6 -8.6,17.2Z`,
        f.beard),
    moustache: f => fill(tache, f.beard),
    walrus: f => fill('M0,11.6C6,9.6 13,12.6 14,21C9,20.4 4,19.4 0,17.8C-4,19.4 -9,20.4 -14,21C-13,12.6 -6,9.6 0,11.6Z',
        f.beard) + line('M-8,14.6L-9,18M8,14.6L9,18', f.beardDark, 1.1),
    twirl: f => fill('M0,12.4C4,10.8 9,14.4 12,14Q15,13 15,9.6Q18.4,14 14,17C9,19.4 4,16.8 0,15.6C-4,16.8 -9,19.4 -14,17Q-18.4,14 -15,9.6Q-15,13 -12,14C-9,14.4 -4,10.8 0,12.4Z',
        f.beard),
    pencil: f => fill('M0,13.4Q5,12 9.4,16Q4,14.8 0,15.2Q-4,14.8 -9.4,16Q-5,12 0,13.4Z', f.beard),
    whiskers: f => both(fill(`M${f.w + 1},-3Q${f.w + 4},9 ${f.w - 1},17Q${f.w - 6},18 ${f.w - 8},13Q${f.w - 3},8 ${f.w - 2.6},-3Z`,
        f.beard)) + fill(tache, f.beard),
};

// ---- glasses, in the head's own units

const pane = '#EAF6F4';
const rims = (shape, colour, width) => both(shape(10.6) + line('M17.4,-1.6L24,-3', colour, width * 0.9))
    + line('M-4,-1Q0,-3.4 4,-1', colour, width);
const glass = (x, rx, ry, r, colour,
    width) => `<rect x="${x - rx}" y="${-ry}" width="${rx * 2}" height="${ry * 2}" rx="${r}" fill="${pane}" fill-opacity="0.2" stroke="${colour}" stroke-width="${width}"/>`;

export const GLASSES = {
    round: c => rims(x => glass(x, 7, 7, 7, c, 1.5), c, 1.5),
    square: c => rims(x => glass(x, 7.2, 5.8, 2, c, 2), c, 2),
    bold: c => rims(x => glass(x, 7.4, 6.4, 3.6, c, 2.7), c, 2.5),
    thin: c => rims(x => glass(x, 7, 5.2, 2.6, c, 1.1), c, 1.1),
    cat: c => both(`<path d="M3.8,-4.6Q12,-6.6 20,-8.4Q18.6,5.6 11,6Q4,5.6 3.8,-4.6Z" fill="${pane}" fill-opacity="0.2" stroke="${c}" stroke-width="2" stroke-linejoin="round"/>`)
        + line('M-4,-2.6Q0,-4.4 4,-2.6', c, 1.9),
    half: c => both(`<path d="M4,2.6L17.4,2.6Q17,9 10.7,9Q4.4,9 4,2.6Z" fill="${pane}" fill-opacity="0.2" stroke="${c}" stroke-width="1.4"/>`
        + line('M17.4,2.8L24,-1', c, 1.2)) + line('M-4,3Q0,1 4,3', c, 1.4),
    shades: c => both(fill('M3.4,-5.4Q11,-6.8 18.8,-5.2Q18.8,5.6 11.4,5.6Q4,5.6 3.4,-5.4Z', c)
        + line('M18.4,-3.6L24,-4', c, 1.7)) + line('M-4,-3.8Q0,-5.2 4,-3.8', c, 1.8)
        + line('M-14,-2.6L-10,1.4M8,-2.6L12,1.4', lighter(c, 0.5), 1.4),
    pushed: c => both(fill('M1.6,-30Q10,-32 18,-28Q18,-19.4 10.4,-20.4Q3,-21 1.6,-30Z', c))
        + line('M-2,-28.6L2,-28.6', c, 1.8) + line('M-13,-27L-9,-23.6M7,-27.4L11,-24', lighter(c, 0.5), 1.4),
};

// ---- hats, in the head's own units; hair under them keeps to the head

const band = (w, y, high,
    colour) => fill(`M${-w},${y}Q0,${y - 7} ${w},${y}L${w - 0.6},${y - high}Q0,${y - high - 6} ${-w + 0.6},${y - high}Z`,
    colour);
const crownOf = (w, y,
    top) => `M${-w},${y}C${-w - 1},${top * 0.75} ${-w * 0.7},${top} 0,${top}C${w * 0.7},${top} ${w + 1},${top * 0.75} ${w},${y}Q0,${y - 7} ${-w},${y}Z`;

export const HATS = {
    flat: (w, c) => fill(`M${-w - 2},-15C${-w - 5},-30 -18,-40 4,-39C24,-38 ${w + 7},-26 ${w + 3},-15Q0,-23 ${-w - 2},-15Z`,
        c) + fill(`M${-w - 1},-15.4Q0,-24 ${w + 2},-15.4Q16,-9.6 0,-10.4Q-16,-9.6 ${-w - 1},-15.4Z`, darker(c, 0.3))
        + line('M-18,-26Q-8,-34 6,-34', lighter(c, 0.2), 2) + dot(3, -39, 2, darker(c, 0.2)),
    beanie: (w, c, d) => dot(0, -43, 6, d) + fill(crownOf(w + 1.6, -13, -42), c)
        + line('M-16,-20L-13,-34M-5,-23L-4,-39M6,-23L5,-39M17,-20L13,-34', darker(c, 0.16), 1.5)
        + band(w + 3, -11, 8.5, lighter(c, 0.18)),
    straw: (w, c, d) => fill(`M${-w - 14},-14Q0,-27 ${w + 14},-14Q${w + 4},-8 0,-15Q${-w - 4},-8 ${-w - 14},-14Z`,
        darker(c, 0.2)) + fill(`M${-w + 1},-17C${-w + 1},-36 -15,-42 0,-41C15,-42 ${w - 1},-36 ${w - 1},-17Q0,-25 ${-w + 1},-17Z`,
        c) + band(w - 0.6, -17, 6, d) + fill(`M${-w - 14},-14Q0,-29 ${w + 14},-14Q0,-24 ${-w - 14},-14Z`, lighter(c, 0.2)),
    sun: (w, c, d) => fill(`M${-w - 16},-10C-20,-26 20,-26 ${w + 16},-10Q20,-13 0,-17Q-20,-13 ${-w - 16},-10Z`,
        darker(c, 0.22)) + fill(crownOf(w - 0.6, -17, -41), c) + band(w, -16, 6.4, d)
        + fill(`M${-w - 16},-10C-20,-29 20,-29 ${w + 16},-10C20,-23 -20,-23 ${-w - 16},-10Z`, lighter(c, 0.16)),
    top: (w, c, d) => fill(`M${-w + 3},-17L${-w + 1},-42Q0,-47 ${w - 1},-42L${w - 3},-17Q0,-24 ${-w + 3},-17Z`, c)
        + band(w - 1.6, -18, 6.4, d) + line(`M${-w + 6},-40L${-w + 7.4},-27`, lighter(c, 0.25), 2.2)
        + fill(`M${-w - 8},-16Q0,-26 ${w + 8},-16Q0,-12 ${-w - 8},-16Z`, lighter(c, 0.1)),
    bowler: (w, c, d) => fill(crownOf(w - 0.4, -16, -43), c) + band(w, -16, 5, d)
        + line('M-15,-29Q-11,-36 -3,-38', lighter(c, 0.3), 2.2)
        + fill(`M${-w - 7},-18Q${-w - 5},-12 ${-w + 2},-13Q0,-20 ${w - 2},-13Q${w + 5},-12 ${w + 7},-18Q0,-24 ${-w - 7},-18Z`,
        lighter(c, 0.1)),
    fedora: (w, c, d) => fill(`M${-w + 1},-17C${-w + 1},-32 -17,-43 -7,-41Q0,-37 7,-41C17,-43 ${w - 1},-32 ${w - 1},-17Q0,-24 ${-w + 1},-17Z`,
        c) + line('M0,-38.6L0,-31', darker(c, 0.2), 1.8) + band(w - 0.2, -17, 6, d)
        + fill(`M${-w - 11},-17Q${-w - 2},-10 0,-14.6Q${w + 2},-10 ${w + 11},-17Q0,-25 ${-w - 11},-17Z`, lighter(c, 0.12)),
    cowboy: (w, c, d) => fill(`M${-w + 2},-18C${-w + 4},-32 -17,-45 -8,-42Q0,-38 8,-42C17,-45 ${w - 4},-32 ${w - 2},-18Q0,-24 ${-w + 2},-18Z`,
        c) + line('M0,-39.4L0,-31', darker(c, 0.2), 1.8) + band(w - 1.4, -18, 4.6, d)
        + fill(`M${-w - 15},-24Q${-w - 6},-12 0,-13Q${w + 6},-12 ${w + 15},-24Q${w - 2},-18 0,-20.6Q${-w + 2},-18 ${-w - 15},-24Z`,
        lighter(c, 0.14)),
    cap: (w, c, d) => fill(crownOf(w + 1.4, -14, -38), c) + line('M0,-38L0,-21M-14,-20Q-13,-32 -3,-38M14,-20Q13,-32 3,-38',
        darker(c, 0.16), 1.2) + dot(0, -38, 2, d)
        + fill(`M${-w + 1},-17Q0,-25 ${w - 1},-17Q${w + 2},-11 14,-11.6Q0,-15 -14,-11.6Q${-w - 2},-11 ${-w + 1},-17Z`, d),
    captain: (w, c, d) => fill(`M${-w - 5},-23C${-w - 4},-36 -15,-40 0,-41C15,-40 ${w + 4},-36 ${w + 5},-23Q0,-32 ${-w - 5},-23Z`,
        c) + band(w + 1, -15, 9, d) + fill(`M${-w + 1},-15.6Q0,-23 ${w - 1},-15.6Q13,-9 0,-9.6Q-13,-9 ${-w + 1},-15.6Z`,
        '#33323C') + line(`M${-w + 2},-17Q0,-24.4 ${w - 2},-17`, '#E3B95C', 1.6) + dot(0, -26, 3, '#E3B95C')
        + dot(0, -26, 1.3, '#FFF1C4'),
    hard: (w, c) => fill(crownOf(w + 2, -15, -41), c) + fill('M-4.4,-41.4Q0,-43.4 4.4,-41.4L4.4,-21L-4.4,-21Z',
        lighter(c, 0.35)) + line('M-17,-25Q-14,-33 -9,-36', lighter(c, 0.4), 2)
        + fill(`M${-w - 5},-15Q0,-26 ${w + 5},-15Q0,-18.6 ${-w - 5},-15Z`, darker(c, 0.18)),
    toque: (w, c) => fill(balls([[-15, -36, 9], [0, -39, 10.4], [15, -36, 9]]), c)
        + fill('M-21.4,-36L-20,-16L20,-16L21.4,-36Z', c) + line('M-10,-24L-11,-34M0,-25L0,-36M10,-24L11,-34',
        darker(c, 0.14), 1.5) + band(w - 1.4, -13.6, 8, lighter(c, 0.6)),
    beret: (w, c) => fill(`M${-w + 1},-17C${-w - 12},-24 -18,-41 6,-39C26,-38 ${w + 8},-28 ${w},-16Q0,-25 ${-w + 1},-17Z`, c)
        + line('M5,-39L7,-43', c, 2.2) + line('M-20,-27Q-12,-35 2,-35', lighter(c, 0.25), 2)
        + band(w - 0.4, -15, 2.6, darker(c, 0.25)),
    ghutra: (w, c, d) => fill(`M0,-36C${w + 5},-36 ${w + 4},-16 ${w + 3},-6L${w + 8},38Q${w - 2},42 ${w - 8},36Q${w + 1},14 ${w - 1.6},-4Q${w - 4},-19 0,-19Q${-w + 4},-19 ${-w + 1.6},-4Q${-w - 1},14 ${-w + 8},36Q${-w + 2},42 ${-w - 8},38L${-w - 3},-6C${-w - 4},-16 ${-w - 5},-36 0,-36Z`,
        c)
        + line(`M${w + 0.4},2Q${w + 3},20 ${w + 1},34M${-w - 0.4},2Q${-w - 3},20 ${-w - 1},34`, darker(c, 0.12), 1.6)
        + line(`M${-w - 1.6},-19Q0,-29 ${w + 1.6},-19M${-w - 1},-23.4Q0,-33.4 ${w + 1},-23.4`, d, 2.9),
    hijab: (w, c) => fill(`M0,-36C${w + 5},-36 ${w + 5},-12 ${w + 4},0C${w + 4},16 ${w + 8},26 ${w + 12},36Q0,56 ${-w - 12},36C${-w - 8},26 ${-w - 4},16 ${-w - 4},0C${-w - 5},-12 ${-w - 5},-36 0,-36Z`
        + `M0,-20.5C-14,-20.5 ${-w + 2.6},-12 ${-w + 2.4},0C${-w + 2.4},14 -13,27 0,27C13,27 ${w - 2.4},14 ${w - 2.4},0C${w - 2.6},-12 14,-20.5 0,-20.5Z`,
        c) + line(`M-12,27Q2,38 ${w + 5},24M-18,30Q0,46 ${w + 8},32`, darker(c, 0.16), 1.7)
        + line(`M${-w},-18Q-13,-30 4,-31`, lighter(c, 0.25), 2),
    gele: (w, c, d) => fill(`M${-w - 1},-9C${-w - 18},-22 -34,-42 -14,-44Q-4,-53 10,-47C36,-50 36,-26 ${w + 1},-9Q0,-27 ${-w - 1},-9Z`,
        c) + line('M-21,-15Q-30,-30 -20,-39M-13,-19Q-20,-34 -8,-43M18,-17Q31,-29 23,-41M8,-21Q22,-32 11,-45', d, 2)
        + band(w + 0.4, -12.6, 6, lighter(c, 0.22)),
    kufi: (w, c, d) => fill(`M${-w + 0.4},-14L${-w + 2},-35Q0,-41 ${w - 2},-35L${w - 0.4},-14Q0,-22 ${-w + 0.4},-14Z`, c)
        + band(w - 0.2, -14, 4.6, d) + line('M-16,-27L-12,-31L-8,-28L-4,-32L0,-29L4,-32L8,-28L12,-31L16,-27', d, 1.7),
    tam: (w, c, d) => dot(0, -41, 4.4, d)
        + fill(`M${-w - 3},-22C${-w - 4},-36 -14,-40 0,-40C14,-40 ${w + 4},-36 ${w + 3},-22Q0,-33 ${-w - 3},-22Z`, c)
        + line('M-17,-27L-14,-36M0,-31L0,-39M17,-27L14,-36M-22,-27Q0,-38 22,-27', lighter(c, 0.3), 1.3)
        + band(w, -15, 6.6, d) + line('M-18,-21L-14,-18M-7,-24.6L-3,-21.4M7,-24.6L3,-21.4M18,-21L14,-18', '#F4EFE3', 1.5),
    scarf: (w, c, d) => fill(`M0,-35C${w + 5},-35 ${w + 4},-10 ${w + 2},2Q${w + 1},18 10,27L4,33L-4,33L-10,27Q${-w - 1},18 ${-w - 2},2C${-w - 4},-10 ${-w - 5},-35 0,-35ZM0,-21C-12,-21 ${-w + 3},-13 ${-w + 2.4},0C${-w + 2.4},12 -14,26 0,26C14,26 ${w - 2.4},12 ${w - 2.4},0C${w - 3},-13 12,-21 0,-21Z`,
        c)
        + [[-17, -21], [-6, -28], [7, -28], [18, -20], [-24.6, -7], [24.6, -7]].map(([x, y]) => dot(x, y, 1.9, d)).join('')
        + fill('M0,29L-9,39L-3,41L0,34L3,41L9,39Z', darker(c, 0.12)),
    bandana: (w, c, d) => fill(crownOf(w + 0.8, -13, -35), c) + [[-14, -22], [-5, -28], [6, -27], [15, -21],
        [0, -22]].map(([x, y]) => dot(x, y, 1.4, d)).join('') + fill(`M${w},-16L${w + 9},-19L${w + 6},-14L${w + 9},-8Z`,
        darker(c, 0.14)),
    chullo: (w, c, d) => both(fill(`M${w + 2},-13L${w + 2.4},6Q${w - 1},12 ${w - 4},5L${w - 2},-13Z`, c)
        + line(`M${w - 0.6},9L${w},20`, d, 1.8)) + dot(0, -42, 4.4, d) + fill(crownOf(w + 1.8, -12, -41), c)
        + line('M-22,-20L-17,-25L-12,-21L-6,-27L0,-23L6,-27L12,-21L17,-25L22,-20', d, 2)
        + line('M-15,-32Q0,-38 15,-32', '#F4EFE3', 2) + band(w + 2, -11, 3, d),
    phones: (w, c, d) => line(`M${-w - 2},0C${-w - 5},-50 ${w + 5},-50 ${w + 2},0`, c, 4)
        + both(box(w - 1, -8, 7, 17, 3.4, d) + box(w + 3, -6, 3.4, 13, 1.7, c)),
    helmet: (w, c, d) => fill(crownOf(w + 3, -13, -42), c) + line('M-16,-20Q-14,-33 -6,-39M0,-22L0,-41M16,-20Q14,-33 6,-39',
        d, 3.4) + both(line(`M${w},-12Q${w - 1},12 12,25`, '#5B5F6B', 1.3)),
    band: (w, c, d) => band(w + 0.8, -15.6, 6, c) + line(`M${-w},-18.6Q0,-25.4 ${w},-18.6`, d, 1.4),
    flower: (w, c, d) => both(line('M6,-31Q16,-28 22,-18', '#6F9A62', 2))
        + [[-20, -21], [-11, -29], [0, -32], [11, -29], [20, -21]].map(([x, y],
        i) => fill(balls([[x - 2.4, y, 2.4], [x + 2.4, y, 2.4], [x, y - 2.4, 2.4], [x, y + 2.4, 2.4]]), i % 2 ? d : c)
        + dot(x, y, 1.6, '#F6D77C')).join(''),
    blossom: (w, c) => move(w - 4, -21, fill(balls([[0, -4, 3.6], [3.8, -1.2, 3.6], [2.4, 3.4, 3.6], [-2.4, 3.4, 3.6],
        [-3.8, -1.2, 3.6]]), c) + dot(0, 0, 2.2, '#F6D77C')),
    bow: (w, c) => move(w - 8, -29, fill('M0,0L-9,-6L-8,6ZM0,0L9,-6L8,6Z', c) + dot(0, 0, 2.6, darker(c, 0.2))),
};
// These sit on the hair, the others press it down.
const LIGHT_HATS = new Set(['phones', 'band', 'flower', 'blossom', 'bow']);
const COVERING_HATS = new Set(['ghutra', 'hijab', 'scarf', 'gele']);

// ---- clothes, in the picture's own units: main colour, second colour, the person

const pair = shapes => `${shapes}<g transform="translate(120 0) scale(-1 1)">${shapes}</g>`;
const torso = s => `M${60 - s},123C${60 - s},107 ${67 - s},100.5 45.4,96.8Q60,103 74.6,96.8C${53 + s},100.5 ${60 + s},107 ${60 + s},123Z`;
const LINEN = '#FBF7EE';
const GOLD = '#E3B95C';
const wings = colour => pair(fill('M50.2,86.6L60,97.6L53.2,103.4L45,95.4Z', colour));
const vee = (colour, low = 122) => fill(`M47,94Q60,100 73,94L60,${low}Z`, colour);
const lapels = colour => pair(fill('M46.6,93L37,104.4L43.8,106.4L41.8,110L57.4,125L60,121Z', colour));
const tie = colour => fill('M57.2,98L62.8,98L61.9,102.4L64.4,115L60,121L55.6,115L58.1,102.4Z', colour)
    + line('M58,102.4L62,102.4', darker(colour, 0.3), 1.1);
const bare = (f, low) => fill(`M48.4,95Q60,${2 * low - 95} 71.6,95Q60,88 48.4,95Z`, f.skins[0]);
const buttons = (x, ys, colour, r = 1.3) => ys.map(y => dot(x, y, r, colour)).join('');
const bowtie = colour => fill('M60,99.4L51.4,95L51.4,104Z', colour) + fill('M60,99.4L68.6,95L68.6,104Z', colour)
    + box(57.8, 97, 4.4, 5, 1.4, darker(colour, 0.25));

export const CLOTHES = {
    suit: (c, d, f) => fill(torso(f.s), c) + vee(LINEN) + tie(d) + wings('#FFFFFF') + lapels(lighter(c, 0.14))
        + fill('M78.6,109.6L81,105.4L83,108L85.4,106L86,109.6Z', LINEN),
    stripes: (c, d, f) => fill(torso(f.s), c)
        + line('M28,106L28,122M34,103L34,122M86,103L86,122M92,106L92,122M80,112L80,122M40,112L40,122', lighter(c, 0.3), 0.8)
        + vee('#E9F0F6') + tie(d) + wings('#FFFFFF') + lapels(lighter(c, 0.1)),
    open: (c, d, f) => fill(torso(f.s), c) + vee(d) + bare(f, 100) + fill('M54,94L60,107L66,94Q60,98 54,94Z', f.skins[0])
        + pair(fill('M50,87L54.6,95L59.4,107.4L52,104.4L46,93.6Z', lighter(d, 0.3))) + lapels(lighter(c, 0.14)),
    naval: (c, d, f) => fill(torso(f.s), c) + vee(LINEN, 113) + tie(d) + wings('#FFFFFF')
        + pair(fill('M46.6,93L36,103L43,105.4L41.4,109L60,117L60,112Z', lighter(c, 0.12))) + buttons(52, [117], GOLD, 1.7)
        + buttons(68, [117], GOLD, 1.7) + pair(line('M24,106L36,101.6', GOLD, 2.4)),
    tuxedo: (c, d, f) => fill(torso(f.s), c) + vee(LINEN) + line('M60,104L60,118', '#DAD6CE', 1) + wings('#FFFFFF')
        + lapels(darker(c, 0.35)) + bowtie(d),
    tweed: (c, d, f) => fill(torso(f.s), c)
        + line('M26,110L40,102M28,118L46,108M94,110L80,102M92,118L74,108M36,122L50,114M84,122L70,114', lighter(c, 0.16), 1.1)
        + vee(LINEN) + fill('M49.6,99L60,113L70.4,99L68,122L52,122Z', d) + bowtie(mix(d, '#8E4C56', 0.55)) + wings('#FFFFFF')
        + lapels(darker(c, 0.14)),
    waistcoat: (c, d, f) => fill(torso(f.s), d) + line('M32,108L35,122M88,108L85,122', darker(d, 0.14), 1.3)
        + fill('M43,97L54,122L34,122Q37,108 43,97ZM77,97L66,122L86,122Q83,108 77,97Z', c)
        + fill('M46,99L60,114L74,99L70,123L50,123Z', c) + wings(lighter(d, 0.4)) + buttons(60, [117.4], GOLD)
        + tie(darker(c, 0.3)).replace(/121/g, '112').replace(/115/g, '108'),
    shirt: (c, d, f) => fill(torso(f.s), c) + bare(f, 97) + line('M60,104L60,122', darker(c, 0.14), 1.3)
        + buttons(60, [109, 116.6], lighter(c, 0.6), 1.1) + wings(lighter(c, 0.22)),
    check: (c, d, f) => fill(torso(f.s), c)
        + line('M30,104L30,122M40,99L40,122M50,104L50,122M70,104L70,122M80,99L80,122M90,104L90,122M21,112L99,112M22,120L98,120M28,104L92,104',
        d, 1.6, 0.6) + bare(f, 97) + line('M60,104L60,122', darker(c, 0.2), 1.3) + wings(lighter(c, 0.16)),
    polo: (c, d, f) => fill(torso(f.s), c) + bare(f, 98) + fill('M57.4,99L62.6,99L62.6,113L57.4,113Z', lighter(c, 0.14))
        + buttons(60, [105, 110], d, 1) + pair(fill('M50,88L59,99.6L52,103L45.6,94.6Z', d)),
    tee: (c, d, f) => fill(torso(f.s), c) + bare(f, 98.5) + line('M47.6,95.4Q60,106 72.4,95.4', d, 2.3),
    print: (c, d, f) => fill(torso(f.s), c) + [[30, 111], [42, 104], [52, 116], [68, 116], [78, 104], [90, 111], [40, 118],
        [80, 119]].map(([x, y], i) => fill(balls([[x - 2, y, 2.3], [x + 2, y, 2.3], [x, y - 2.2, 2.3], [x, y + 2, 2.3]]),
        i % 2 ? lighter(d, 0.4) : d)).join('') + bare(f, 98) + pair(fill('M50,87L60,104L51.4,102.6L45.6,94Z',
        lighter(c, 0.2))),
    roll: (c, d, f) => fill(torso(f.s), c) + fill('M48.6,86Q60,95 71.4,86L73,97Q60,104 47,97Z', lighter(c, 0.14))
        + line('M49,91.6Q60,99.4 71,91.6', darker(c, 0.12), 1.2) + line('M36,106L33,122M84,106L87,122', darker(c, 0.2), 1.3),
    jumper: (c, d, f) => fill(torso(f.s), c) + fill('M48,93L60,103.6L72,93Q60,97 48,93Z', d) + wings(lighter(d, 0.3))
        + line('M46.6,96Q53,104.6 60,106Q67,104.6 73.4,96', darker(c, 0.2), 2.1)
        + line('M34,107L32,122M86,107L88,122', darker(c, 0.18), 1.3),
    cable: (c, d, f) => fill(torso(f.s), c)
        + line('M47,119Q51,115 47,111M51,119Q47,115 51,111M69,119Q73,115 69,111M73,119Q69,115 73,111M35,121L36,107M85,121L84,107',
        darker(c, 0.16), 1.4) + fill('M48.4,90Q60,99 71.6,90L73.4,97.4Q60,106 46.6,97.4Z', lighter(c, 0.2))
        + line('M53,96L52.6,100M60,97.6L60,102M67,96L67.4,100', darker(c, 0.1), 1.1),
    nordic: (c, d, f) => fill(torso(f.s), c) + line('M27,107Q60,121 93,107', d, 6.4)
        + line('M29,108.4L33,107.6L36,112L40,109.4L44,114L48,111.4L52,115.6L56,112.6L60,116.4L64,112.6L68,115.6L72,111.4L76,114L80,109.4L84,112L87,107.6L91,108.4',
        lighter(c, 0.55), 1.4) + fill('M48.4,91Q60,100 71.6,91L73,97Q60,105 47,97Z', d),
    hoodie: (c, d, f) => fill(torso(f.s), c)
        + fill('M42,98C40,84 50,84 51,88Q60,99 69,88C70,84 80,84 78,98Q66,109 60,109Q54,109 42,98Z', darker(c, 0.16))
        + bare(f, 98) + fill('M50,92Q60,108 70,92L71.4,95Q60,111 48.6,95Z', d)
        + line('M54,106L53.4,117M66,106L66.6,116', lighter(c, 0.6), 1.5),
    cardigan: (c, d, f) => fill(torso(f.s), c) + fill('M47,95Q60,101 73,95L64,123L56,123Z', d) + bare(f, 97)
        + line('M47,96L56.4,122M73,96L63.6,122', lighter(c, 0.22), 2.8)
        + line('M33,108L32,122M87,108L88,122', darker(c, 0.16), 1.3),
    blouse: (c, d, f) => fill(torso(f.s), c) + bare(f, 97) + fill('M60,101L47,94.6L45,104.6ZM60,101L73,94.6L75,104.6Z', d)
        + fill('M58,102L50,120L57,118.4L60,104L63,118.4L70,120L62,102Z', darker(d, 0.1))
        + dot(60, 101, 2.9, lighter(d, 0.25)),
    jacket: (c, d, f) => fill(torso(f.s), c) + vee(d) + bare(f, 99.5)
        + pair(fill('M46.4,94L39,104L44.6,106.6L58,124L60,121Q52,108 48.8,94Z', lighter(c, 0.16))),
    wrap: (c, d, f) => fill(torso(f.s), c) + fill('M48,95.4L60,113L72,95.4Q60,88 48,95.4Z', f.skins[0])
        + line('M47.4,95.4Q52,106 62,116M72.6,94Q68,106 55,121', lighter(c, 0.24), 2.4),
    dress: (c, d, f) => fill(torso(f.s), c)
        + fill('M45,96.6Q48.6,95 48.8,92L71.2,92Q71.4,95 75,96.6Q72,109 60,109Q48,109 45,96.6Z', f.skins[0])
        + line('M44.6,97Q48,110 60,110Q72,110 75.4,97', d, 2),
    shell: (c, d, f) => fill(torso(f.s), c) + bare(f, 98.5) + line('M47.6,95.4Q60,107 72.4,95.4', lighter(c, 0.25), 1.8)
        + line('M34,108Q37,114 36,122M86,108Q83,114 84,122', darker(c, 0.16), 1.3),
    apron: (c, d, f) => fill(torso(f.s), d) + bare(f, 97) + wings(lighter(d, 0.3))
        + line('M45.6,97L43,109M74.4,97L77,109', c, 3.6) + fill('M41,107Q60,110.6 79,107L81,123L39,123Z', c)
        + line('M42,109.4Q60,113 78,109.4', darker(c, 0.18), 1.2),
    bib: (c, d, f) => fill(torso(f.s), d) + bare(f, 97) + wings(lighter(d, 0.2)) + line('M40,99L45,112M80,99L75,112', c, 5)
        + fill('M42,109L78,109L81,123L39,123Z', c) + buttons(45.4, [111.6], GOLD, 2) + buttons(74.6, [111.6], GOLD, 2)
        + line('M53,114.6L67,114.6L67,122M53,114.6L53,122', darker(c, 0.2), 1.2),
    chef: (c, d, f) => fill(torso(f.s), c) + line('M52,104L55,122', darker(c, 0.14), 1.3)
        + [109, 116].map(y => dot(58.6, y, 1.6, darker(c, 0.4)) + dot(69, y, 1.6, darker(c, 0.4))).join('')
        + fill('M47,92Q60,103 73,92L74,98.6Q60,109 46,98.6Z', d) + fill('M60,102L54,112L60,110L66,112Z', darker(d, 0.14)),
    coat: (c, d, f) => fill(torso(f.s), c) + vee(d) + tie(darker(d, 0.35)) + wings(lighter(d, 0.4)) + lapels(darker(c, 0.08))
        + line('M78,111L88,111', darker(c, 0.2), 1.3) + line('M80.6,106.6L80.6,112', '#4E84B0', 1.9)
        + line('M84,107.6L84,112', '#C7656E', 1.9),
    pilot: (c, d, f) => fill(torso(f.s), c) + tie(d) + wings(lighter(c, 0.5))
        + pair(line('M24,107.6L38,101.4', d, 6) + line('M26,103L29,109M30.4,101.6L33.4,107.6', GOLD, 1.4))
        + fill('M76,110Q81,105.6 86,110Q81,109 76,110Z', GOLD),
    vest: (c, d, f) => fill(torso(f.s), d) + bare(f, 97) + wings(lighter(d, 0.25))
        + fill('M42,98L56,123L31,123Q34,106 42,98ZM78,98L64,123L89,123Q86,106 78,98Z', c)
        + line('M37.4,102L44.6,122M82.6,102L75.4,122', '#F3F1E2', 3.4),
    parka: (c, d, f) => fill(torso(f.s), c) + line('M60,104L60,122', darker(c, 0.3), 1.5)
        + fill(balls([[44, 95, 5], [50, 99, 5], [56, 102, 5], [64, 102, 5], [70, 99, 5], [76, 95, 5]]), d)
        + line('M30,114L44,112M90,114L76,112', darker(c, 0.18), 1.3),
    leather: (c, d, f) => fill(torso(f.s), c) + vee(d, 126) + bare(f, 98)
        + pair(fill('M46,93L36,101L45,107.6L43,110.6L58,125L60.4,121Z', lighter(c, 0.15))
        + line('M45.6,109.6L55,121', '#C9CBD0', 1)),
    sari: (c, d, f) => fill(torso(f.s), d)
        + fill('M46.4,96Q49,94 49.4,91L70.6,91Q71,94 73.6,96Q70,106.6 60,106.6Q50,106.6 46.4,96Z', f.skins[0])
        + fill(`M73,95.4C90,98 ${60 + f.s},106 ${60 + f.s},123L36,123Q60,114 73,95.4Z`, c)
        + line('M73,96Q60,114 37,122', GOLD, 2.4) + line('M84,101Q76,114 62,122M92,107Q88,116 80,122', darker(c, 0.16), 1.3),
    kurta: (c, d, f) => fill(torso(f.s), c) + fill('M50,87Q60,97 70,87L72,95Q60,104 48,95Z', lighter(c, 0.2))
        + fill('M57,99L63,99L63,118L57,118Z', lighter(c, 0.14)) + buttons(60, [103, 108.4, 113.8], d, 1.2)
        + line('M53,98Q56,101 56,118M67,98Q64,101 64,118', d, 1),
    nehru: (c, d, f) => fill(torso(f.s), d) + fill('M45,96L75,96Q84,106 85,123L35,123Q36,106 45,96Z', c)
        + fill('M50,87Q60,96 70,87L72.4,95.4Q60,104 47.6,95.4Z', lighter(c, 0.14))
        + line('M60,100L60,122', darker(c, 0.25), 1.2) + buttons(60, [104, 110.6, 117], GOLD)
        + fill('M70,109.4L72,105.6L74,108L76.6,106L77,109.4Z', '#E8A5A0'),
    thobe: (c, d, f) => fill(torso(f.s), c) + fill('M50,87Q60,96 70,87L71.6,94Q60,102 48.4,94Z', lighter(c, 0.5))
        + line('M60,99L60,122', darker(c, 0.14), 1.3) + buttons(60, [104, 111], darker(c, 0.25), 1.1)
        + pair(fill(`M44,97C${67 - f.s},101 ${60 - f.s},107 ${60 - f.s},123L44,123Q42,109 44,97Z`, d)
        + line('M44,97.4Q42,109 44,122', GOLD, 1.8)),
    agbada: (c, d, f) => fill(torso(f.s + 4), c) + bare(f, 97.6)
        + fill('M46,95.4Q60,107.6 74,95.4Q74,110 66,116L60,122L54,116Q46,110 46,95.4Z', lighter(c, 0.12))
        + line('M47,97Q60,109.6 73,97M50,103Q52,112 60,118Q68,112 70,103M60,107L56.6,111L60,115L63.4,111Z', d, 1.6)
        + line('M30,107Q35,114 34,122M90,107Q85,114 86,122', darker(c, 0.16), 1.5),
    wax: (c, d, f) => fill(torso(f.s), c) + [[29, 112], [41, 106], [37, 119], [52, 115], [68, 115], [79, 106], [83, 119],
        [91, 112]].map(([x, y], i) => dot(x, y, 4, i % 2 ? d : lighter(c, 0.4)) + dot(x, y, 1.9, c)).join('') + bare(f, 99)
        + line('M47.6,95.4Q60,108 72.4,95.4', d, 2.6),
    kaftan: (c, d, f) => fill(torso(f.s), c) + bare(f, 98) + fill('M57.6,100L62.4,100L60,119Z', f.skins[0])
        + line('M48,94.6Q54,101 57,102L60,120L63,102Q66,101 72,94.6', d, 2.4)
        + line('M42,100Q50,110 51,122M78,100Q70,110 69,122', d, 1, 0.7),
    poncho: (c, d, f) => fill(torso(f.s + 2), c) + line('M21,116Q60,128 99,116', d, 3.6)
        + line('M25,108Q60,124 95,108', '#F2E3B8', 1.9) + line('M31,103Q60,119 89,103', lighter(d, 0.2), 2.6) + bare(f, 97)
        + line('M47.6,95.4Q60,106 72.4,95.4', d, 2.2),
    shawl: (c, d, f) => fill(torso(f.s), d) + bare(f, 97)
        + fill(`M47,94C${67 - f.s},100 ${59 - f.s},106 ${59 - f.s},123L46,123Q58,114 60,107Q62,114 74,123L${61 + f.s},123C${61 + f.s},106 ${53 + f.s},100 73,94Q68,103 60,107Q52,103 47,94Z`,
        c) + line('M40,100Q44,110 36,121M80,100Q76,110 84,121', lighter(c, 0.25), 1.6),
    robe: (c, d, f) => fill(torso(f.s), c) + fill('M48,95.4L60,108L72,95.4Q60,88 48,95.4Z', f.skins[0])
        + line('M71.6,93L55,118', darker(d, 0.06), 4.6) + line('M48.4,93L66,122', d, 4.6),
    gilet: (c, d, f) => fill(torso(f.s), d) + line('M31,110L33,122M89,110L87,122', darker(d, 0.16), 1.3)
        + fill('M44,96.4L76,96.4Q85,106 86,123L34,123Q35,106 44,96.4Z', c)
        + fill('M48.4,88Q60,99 71.6,88L74,98Q60,107 46,98Z', lighter(c, 0.14))
        + line('M60,103L60,122M37,110L59,110M61,110L83,110M36,117L59,117M61,117L84,117', darker(c, 0.2), 1.2),
    track: (c, d, f) => fill(torso(f.s), c) + fill('M48.4,88Q60,99 71.6,88L74,97Q60,106 46,97Z', d)
        + line('M60,102L60,122', lighter(c, 0.6), 1.4)
        + line('M29,106Q34,112 33,122M25,109Q30,114 29,122M91,106Q86,112 87,122M95,109Q90,114 91,122', d, 1.6),
    football: (c, d, f) => fill(torso(f.s), c) + line('M36,101L36,122M48,99L48,122M60,102L60,122M72,99L72,122M84,101L84,122',
        d, 5) + bare(f, 98.5) + line('M47.6,95.4Q60,107 72.4,95.4', lighter(c, 0.6), 2.4),
    basket: (c, d, f) => fill(torso(f.s), f.skins[0])
        + fill('M42,97.4L48,95Q50,110 60,110Q70,110 72,95L78,97.4Q78,108 86,114L86,123L34,123L34,114Q42,108 42,97.4Z', c)
        + line('M47.6,96Q49.6,111 60,111Q70.4,111 72.4,96M41.6,98Q41.4,108 33,114M78.4,98Q78.6,108 87,114', d, 2.2),
    baseball: (c, d, f) => fill(torso(f.s), c)
        + line('M30,106L30,122M38,101L38,122M46,104L46,122M74,104L74,122M82,101L82,122M90,106L90,122', d, 0.9) + bare(f, 98)
        + line('M47.6,95.4Q54,103 58,104L58,122M72.4,95.4Q66,103 62,104L62,122', d, 1.9) + buttons(60, [108, 115], d, 1.1),
    gridiron: (c, d, f) => fill(`M12,123C10,104 24,97 45.4,96.8Q60,103 74.6,96.8C96,97 110,104 108,123Z`, c) + bare(f, 98.5)
        + pair(line('M17,112Q28,103 40,105', d, 2.6) + line('M18,117.6Q29,109 40,111', '#FFFDF6', 1.8))
        + fill('M50,93.6L60,108L70,93.6L73,95L60,113L47,95Z', d),
    hockey: (c, d, f) => fill(`M13,123C12,105 24,98 45.4,96.8Q60,103 74.6,96.8C96,98 108,105 107,123Z`, c)
        + line('M16,114Q60,124 104,114', d, 5.6) + line('M17,109.6Q60,119.6 103,109.6', '#FFFDF6', 1.8) + bare(f, 98)
        + line('M47.6,95.4L60,107L72.4,95.4', d, 2.8) + line('M57,105.6L63,109.6M63,105.6L57,109.6', '#FFFDF6', 1.2),
};

// ---- what is worn with them

export const JEWELS = {
    pearls: () => Array.from({ length: 9 }, (_, i) => dot(49.4 + i * 2.65, 94
        + 6.4 * Math.sin((i + 0.5) * Math.PI / 9), 1.7, i % 2 ? '#FFFDF8' : '#EFE7DC')).join(''),
    chain: () => line('M49.4,93Q60,109 70.6,93', GOLD, 1.3) + dot(60, 101.6, 2.1, GOLD),
    gems: () => line('M49,93Q60,107 71,93', GOLD, 1.7) + [[53, 97.4], [60, 100.6],
        [67, 97.4]].map(([x, y]) => dot(x, y + 0.6, 2, '#58A892') + dot(x - 0.6, y, 0.7, '#E6FFF4')).join(''),
    beads: (f, c) => Array.from({ length: 9 }, (_, i) => dot(48.6 + i * 2.85, 94.6
        + 8 * Math.sin((i + 0.5) * Math.PI / 9), 2.1, [c, GOLD, '#F3EBDD'][i % 3])).join(''),
    brooch: () => dot(43, 106, 2.9, GOLD) + dot(43, 106, 1.5, '#F6F1E4'),
    lanyard: (f, c) => line('M47,96L57.4,112M73,96L62.6,112', c, 1.7) + box(53, 111, 14, 11, 1.6, '#FBF7EE')
        + dot(57.4, 116, 2, c) + line('M61.4,115L64.6,115M61.4,117.6L64.6,117.6', '#A8A698', 1),
    kerchief: (f, c) => fill('M48,91Q60,101 72,91L73,97Q60,106 47,97Z', c)
        + fill('M59,101L51,110L58,109L60,104L65,111L68,105Z', darker(c, 0.14)),
    tape: () => line('M46.6,96Q42,108 43.4,122M73.4,96Q78,108 76.6,122', '#F2CF62', 3.2)
        + line('M42.4,104L44.6,104M42,110L44.4,110M42.4,116L44.6,116M75.4,104L77.6,104M75.6,110L78,110', '#6B5428', 0.9),
};

// in the head's own units, at the right ear
export const EARRINGS = {
    stud: c => dot(0, 0, 1.7, c), pearl: () => dot(0, 0.6, 2.3, '#FFFAF0'),
        hoop: c => `<circle cx="0" cy="4.4" r="4.2" fill="none" stroke="${c}" stroke-width="1.5"/>`,
    drop: c => dot(0, 0, 1.3, c) + fill('M0,1.4Q3.2,7 0,8.4Q-3.2,7 0,1.4Z', c), bar: c => line('M0,0L0,7', c, 1.5)
        + dot(0, 8, 1.8, c),
};

// ---- things in the hand: the hand closes around 0,0 and the thing stands above it; its colour can be chosen

const leaf = (x, y, turn, colour,
    size = 1) => `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})">${fill('M0,0Q-4.4,-5 0,-11Q4.4,-5 0,0Z', colour)}</g>`;
const turned = (angle, shapes) => `<g transform="rotate(${angle})">${shapes}</g>`;
const lift = shapes => move(0, -4, shapes);
const steam = line('M-2.6,-15Q-4.6,-17.6 -2.6,-20M2.6,-15Q.6,-17.6 2.6,-20', '#FFFBF2', 1.4, 0.8);
const stem = line('M0,3L0,-12', '#5F8F5A', 1.9);
const tumbler = (drink, more = '') => fill('M-6.4,-14L6.4,-14L5.2,1L-5.2,1Z', '#F2FAF8', 0.75)
    + fill('M-5.6,-8L5.6,-8L4.7,.2L-4.7,.2Z', drink) + more;
const flask = (c, tag) => fill('M-2.4,-22L2.4,-22L2.4,-16Q5.6,-14 5.6,-10L5.6,2L-5.6,2L-5.6,-10Q-5.6,-14 -2.4,-16Z', c)
    + box(-2.8, -23.6, 5.6, 3, 1, darker(c, 0.4)) + box(-5.6, -9, 11.2, 7, 0, tag)
    + line('M-3.4,-12.6L-3.4,-11', lighter(c, 0.6), 1.5);
const pot = (c, tag) => box(-7, -13, 14, 15, 3, c) + box(-7.4, -15.4, 14.8, 4, 1.4, tag)
    + box(-5, -8.6, 10, 6.6, 1, '#FBF7EE') + line('M-3,-5.4L3,-5.4', darker(c, 0.2), 1.3);
const machine = (c, roof) => box(-10, -12, 20, 10, 2.4, c) + fill(roof, lighter(c, 0.2))
    + both(dot(5.4, -2, 2.6, '#3F3D48') + dot(5.4, -2, 1.1, '#C9CBD0'));
const fold = (a, b, c) => fill('M-10,-8L0,-14L2,-4Z', a) + fill('M10,-18L0,-14L2,-4Z', b)
    + fill('M-10,-8L-12,-16L-5,-11Z', c) + fill('M2,-4L0,-14L-6,-1Z', lighter(b, 0.3));

export const PROPS = {
    cup: c => line('M6,-9Q11,-9 10,-5.4Q9,-2.6 5.4,-2.8', c ?? '#FBF7EE', 1.9)
        + fill('M-7,-12L7,-12Q7,1 3,1.6L-3,1.6Q-7,1 -7,-12Z', c ?? '#FBF7EE') + oval(0, -12, 7, 1.9, '#7A5138') + steam,
    mug: () => line('M6,-10Q12,-10 11,-5Q10,-1 6,-1.4', '#F2E6C4', 2.4) + box(-7, -13, 13.6, 15, 2, '#E6B04A')
        + line('M-3.4,-8L-3.4,-2M.6,-8L.6,-2M4,-8L4,-2', '#F6D584', 1.5)
        + fill(balls([[-5, -14, 3.4], [-0.6, -15.6, 3.8], [4.4, -14, 3.4]]), '#FFFBF2'),
    wine: c => line('M0,-6L0,3', '#F2FAF8', 1.6) + fill('M-5.4,-21L5.4,-21Q7.4,-7 0,-6.4Q-7.4,-7 -5.4,-21Z', '#F2FAF8', 0.7)
        + fill('M-6,-14.6L6,-14.6Q5.4,-7.4 0,-7.2Q-5.4,-7.4 -6,-14.6Z', c ?? '#8E4A5C'),
    flute: () => line('M0,-6L0,3', '#F2FAF8', 1.6) + fill('M-3.8,-23L3.8,-23Q4.4,-7 0,-6.4Q-4.4,-7 -3.8,-23Z', '#F2FAF8',
        0.75) + fill('M-3.8,-17.6L3.8,-17.6Q3.4,-8 0,-7.4Q-3.4,-8 -3.8,-17.6Z', '#EFCB70') + dot(-1, -12, 0.8, '#FFFBF2')
        + dot(1.2, -15, 0.8, '#FFFBF2') + dot(0.4, -19.6, 0.8, '#FFFBF2'),
    tumbler: c => tumbler(c ?? '#D08F3E', fill('M-3.4,-9.6L.8,-10.6L1.8,-6.4L-2.4,-5.4Z', '#FFFBF2', 0.7)),
    lemonade: c => tumbler(c ?? '#F4D55C', line('M1,-6L5,-20L8,-21', '#E58B96', 1.7) + dot(-6, -14, 4.6, '#F1C93E')
        + dot(-6, -14, 3.5, '#FFF3B8') + line('M-6,-17L-6,-11M-8.8,-15.4L-3.2,-12.6M-8.8,-12.6L-3.2,-15.4', '#F1C93E', 0.8)),
    bottle: c => flask(c ?? '#6C9C72', '#FBF7EE'),
    milk: () => fill('M-3,-21L3,-21L3,-16Q6,-13 6,-9L6,2L-6,2L-6,-9Q-6,-13 -3,-16Z', '#FFFDF8')
        + box(-3.6, -23, 7.2, 3.4, 1, '#6FA3C4') + fill('M-6,-6L6,-6L6,-1L-6,-1Z', '#BBD8E6'),
    jar: c => pot(c ?? '#E0A040', '#C9777A'),
    perfume: c => box(-6.4, -11, 12.8, 13, 3, c ?? '#E3A9B6') + box(-2.6, -15, 5.2, 4.4, 0.6, '#E3B95C')
        + dot(0, -17, 3, '#F0D58E') + line('M-3.4,-8L-3.4,-3', '#FFF6F2', 1.6),
    cream: c => box(-7.4, -8, 14.8, 10, 2.6, c ?? '#F3EAE4') + box(-8, -13, 16, 6, 2, '#D99AA6')
        + line('M-4,-3L4,-3', '#D99AA6', 1.4),
    biscuit: () => dot(0, -10, 9.4, '#C98F52') + dot(0, -10, 8, '#DDA768')
        + [[-3.4, -13], [3, -14.4], [4.4, -8], [-1, -8.6], [-4.6, -6.4]].map(([x, y]) => dot(x, y, 1.5, '#6E4630')).join(''),
    cone: c => fill('M-5.6,-11L5.6,-11L0,3Z', '#DDA768') + line('M-3,-9L1.4,-1M3,-9L-1.4,-1', '#B97F45', 1)
        + dot(0, -14.6, 6.2, c ?? '#F4B8C2') + dot(-1.6, -17, 1.7, '#FFF3F0') + dot(0, -21, 1.9, '#D8705A'),
    cupcake: c => fill('M-7,-8L7,-8L5,2L-5,2Z', '#7FA8B8') + line('M-3.4,-7L-2.6,1M0,-7L0,1M3.4,-7L2.6,1', '#5F8798', 1)
        + fill(balls([[-4.4, -9.6, 4], [4.4, -9.6, 4], [0, -13.4, 4.4]]), c ?? '#F4B8C2') + dot(0, -18.6, 2.2, '#D8705A'),
    loaf: () => turned(24, box(-4, -24, 8, 28, 4, '#D39A55') + line('M-2,-18.6L2,-16.6M-2,-13L2,-11M-2,-7.4L2,-5.4',
        '#F5DDAA', 1.9)),
    bun: () => fill('M-10,-3Q-11,-14 0,-14.6Q11,-14 10,-3Q0,1 -10,-3Z', '#D39A55')
        + line('M-4,-12L-2,-6M1,-13L3,-6M6,-11.6L7,-6', '#F5DDAA', 1.7),
    waffle: () => box(-8.6, -17, 17.2, 17, 4, '#DDA24E')
        + line('M-4,-16L-4,-1M0,-16.6L0,-.6M4,-16L4,-1M-8,-12.6L8,-12.6M-8,-8.6L8,-8.6M-8,-4.6L8,-4.6', '#B87B34', 1.2)
        + fill(balls([[-1, -10, 3.2], [2.4, -11.6, 2.6]]), '#FFFBF2'),
    pancakes: () => oval(0, -1, 12, 2.8, '#F3F0E8') + [-3.4, -6.4, -9.4].map(y => oval(0, y, 9, 2.8, '#C98A45')
        + oval(0, y - 1, 9, 2.6, '#E8B568')).join('') + box(-2.4, -13, 5, 3, 0.8, '#FFF0A8')
        + line('M4,-10L5,-5', '#9A6236', 1.7),
    cheese: () => lift(fill('M-11,-5L7,-15Q11,-13 11,-6L11,1L-11,1Z', '#EDBE4C')
        + fill('M-11,-5L7,-15Q11,-13 11,-6Z', '#F8DA83') + dot(-4, -1.6, 1.9, '#CF9A31') + dot(4, -2.6, 2.4, '#CF9A31')
        + dot(3, -9, 1.6, '#E6BD58')),
    chocolate: () => box(-6, -19, 12, 21, 1.4, '#7A4E38') + line('M0,-18L0,-8M-5,-13.6L5,-13.6', '#57372A', 1.3)
        + fill('M-6.6,-8L-3,-9.6L0,-8L3,-9.6L6.6,-8L6.6,2.4L-6.6,2.4Z', '#D9B25C') + line('M-4,-3L4,-3', '#FFF3D0', 1.6),
    banana: () => fill('M-8,-19Q-6,-4 8,-6Q4,4 -5,-1Q-12,-7 -10,-18Z', '#F0CB4C')
        + fill('M2,-19Q3,-8 10,-8Q6,-3 0,-6Q-3,-10 -1,-19Z', '#F8DE7E') + box(-9.8, -21, 10, 3, 1.4, '#8A6A3A'),
    avocado: () => fill('M0,-21C5,-21 4,-13 7.4,-9C11,-4 6,2.6 0,2.6C-6,2.6 -11,-4 -7.4,-9C-4,-13 -5,-21 0,-21Z', '#5D7F46')
        + fill('M0,-18.6C3,-18.6 2.4,-12 5.4,-8.4C8,-4 4.4,.8 0,.8C-4.4,.8 -8,-4 -5.4,-8.4C-2.4,-12 -3,-18.6 0,-18.6Z',
        '#E0E2A0') + dot(0, -4.6, 3.8, '#8E5F3E') + dot(-1.2, -5.8, 1.1, '#C08E66'),
    tomato: c => oval(0, -7.6, 8.8, 8, c ?? '#DB6E50') + oval(-3.4, -10.4, 2.2, 1.7, '#FFE6DA', 0.6)
        + fill('M0,-15L-5.4,-16.6L-2,-13.4L-3.4,-10.6L0,-12.4L3.4,-10.6L2,-13.4L5.4,-16.6Z', '#5F8F5A'),
    apple: c => fill('M0,-14Q9,-19 9.4,-9Q8,2 0,.8Q-8,2 -9.4,-9Q-9,-19 0,-14Z', c ?? '#D8705A')
        + line('M0,-14L1,-19', '#6E4630', 1.6) + leaf(1, -16, 68, '#6FA05E', 0.7) + oval(-5, -11, 1.6, 2.6, '#FFE6DA', 0.6),
    plums: c => line('M-4,-12Q0,-20 4,-12', '#5F8F5A', 1.5) + dot(-4.6, -7, 6, c ?? '#7E6A9E')
        + dot(4.8, -6, 6, lighter(c ?? '#7E6A9E', 0.15)) + dot(-6.4, -9, 1.5, '#EDE6F4', 0.7)
        + leaf(0, -15, 40, '#6FA05E', 0.8),
    berries: c => leaf(-3, -13, -40, '#6FA05E', 0.8) + leaf(3, -13, 40, '#83B070', 0.8)
        + [[-5, -10], [0, -11.6], [5, -10], [-2.6, -6], [2.8, -6], [0, -2]].map(([x, y]) => dot(x, y, 3.4, c ?? '#5F6FA8')
        + dot(x - 1, y - 1, 0.9, '#F1F3FF', 0.7)).join(''),
    melon: () => fill('M-12,-12Q0,-8 12,-12Q10,2.6 0,3Q-10,2.6 -12,-12Z', '#5D9460')
        + fill('M-10.4,-11.4Q0,-8.2 10.4,-11.4Q8.6,0 0,.6Q-8.6,0 -10.4,-11.4Z', '#E47C72')
        + [[-5, -7], [0, -5], [5, -7], [-2.4, -2.4], [2.8, -2.4]].map(([x, y]) => oval(x, y, 0.8, 1.3, '#4A2F35')).join(''),
    olives: () => line('M0,3Q-1,-10 4,-20', '#7A6A44', 1.5) + leaf(0, -6, -56, '#8DA067', 0.9)
        + leaf(1, -10, 60, '#A5B57C', 0.9) + leaf(2, -15, -34, '#8DA067', 0.8) + oval(5, -6, 2.8, 3.6, '#6B7A3C')
        + oval(-5, -2, 2.8, 3.6, '#5B4A5E'),
    bowl: c => line('M3,-8L10,-22M6,-8L13,-21', '#A8744C', 1.4) + oval(0, -8, 10.6, 3, '#F3DFA8')
        + line('M-7,-8Q-4,-11 -1,-8Q2,-5.6 6,-8.4', '#E0AE52', 1.6)
        + fill('M-10.8,-8Q0,-3.6 10.8,-8Q9.6,2.4 3.6,2.8L-3.6,2.8Q-9.6,2.4 -10.8,-8Z', c ?? '#4F7CA8')
        + line('M-8,-3.4Q0,0 8,-3.4', '#F3F0E8', 1.2),
    taco: () => lift(fill(balls([[-6, -9, 3.4], [-1, -11.6, 3.6], [4.6, -10.4, 3.4], [8, -6.4, 2.6]]), '#7FAE5E')
        + dot(-3, -12.6, 2.1, '#DB6E50') + dot(3, -13, 2.1, '#DB6E50') + fill('M-11,0Q-10,-11 0,-11Q10,-11 11,0Z', '#E8B950')
        + dot(-3, -4, 0.9, '#C38F34') + dot(3, -6, 0.9, '#C38F34') + dot(5, -2, 0.9, '#C38F34')),
    fork: () => line('M0,3L0,-18M-3,-23L-3,-18Q0,-15.6 3,-18L3,-23M0,-23L0,-17', '#D5D9DE', 1.5)
        + oval(0, -14.6, 5.6, 5, '#F0CE78') + line('M-5,-16Q0,-12.6 5,-16M-5.4,-13Q0,-10 5.4,-13', '#CF9E3E', 1.2),
    tin: () => lift(box(-10.6, -11, 21.2, 12, 4, '#B9C2CC') + box(-9, -9.6, 18, 8, 3, '#6B8CA4')
        + [-5.6, 0, 5.6].map(x => oval(x, -5.6, 2.2, 3.4, '#DCE6EC')).join('')
        + line('M-9,-10.6Q-10,-17 -3,-16', '#DCE1E6', 2.4)),
    fish: c => turned(-16, fill('M-12,-8Q-4,-16 6,-9L12,-14Q10.4,-8 12,-2L6,-7Q-4,0 -12,-8Z', c ?? '#7FA3B8')
        + fill('M-12,-8Q-4,-1.4 6,-7Q-3,-6 -12,-8Z', '#E9EFF2') + dot(-7.6, -9, 1.2, '#2F2A33')
        + line('M-3.6,-11.4Q-2,-8 -3.6,-5', darker(c ?? '#7FA3B8', 0.2), 1.1)),
    shrimp: () => line('M7,-14Q-6,-20 -8,-9Q-7,1 4,-1', '#EB9C80', 5.4)
        + line('M-5.6,-15L-2.4,-12M-10,-9L-5.6,-8.6M-6,-2.6L-3.4,-5.6', '#C9735C', 1.1)
        + line('M8,-15Q13,-17 11,-22M8,-13Q14,-13 14,-18', '#C9735C', 1) + dot(5.6, -15.4, 1, '#2F2A33'),
    rose: c => stem + leaf(0, -3, 56, '#6FA05E', 0.8) + dot(0, -15, 6.4, c ?? '#D9707E')
        + line('M-3.4,-14.6Q0,-20 3,-15.6Q1,-12 -1,-15M-5,-12.6Q0,-8.6 5,-12.6', darker(c ?? '#D9707E', 0.3), 1.4),
    tulip: c => stem + leaf(0, 0, -26, '#6FA05E', 1.1)
        + fill('M-5.4,-21L-2.4,-18L0,-22L2.4,-18L5.4,-21Q7,-11 0,-10Q-7,-11 -5.4,-21Z', c ?? '#E58FA0')
        + fill('M0,-22L2.4,-18L0,-10.4L-2.4,-18Z', lighter(c ?? '#E58FA0', 0.3)),
    posy: c => line('M0,2L-6,-10M0,2L0,-13M0,2L6,-10', '#5F8F5A', 1.7)
        + [[-6.6, -12, c ?? '#E58FA0'], [0, -16, '#F3D06A'], [6.6, -12,
        '#9C8CC8']].map(([x, y, k]) => fill(balls([[x - 2.6, y, 2.5], [x + 2.6, y, 2.5], [x, y - 2.6, 2.5],
        [x, y + 2.6, 2.5]]), k) + dot(x, y, 1.7, '#FFF6D8')).join('') + fill('M-5,-5L5,-5L2.4,3L-2.4,3Z', '#F3EEE2'),
    wheat: () => [[-14, -4], [0, 0],
        [14, 4]].map(([a, x]) => `<g transform="rotate(${a}) translate(${x * 0.2} 0)">${line('M0,3L0,-20', '#C99A45', 1.3)}${[-20, -16, -12].map(y => leaf(0, y + 3, -34, '#E9C05E', 0.5) + leaf(0, y + 3, 34, '#F3D582', 0.5)).join('')}</g>`).join(''),
    sprig: c => line('M0,3L0,-14', '#6E8A4E', 1.6) + leaf(0, -2, -52, c ?? '#6FA05E')
        + leaf(0, -4, 52, lighter(c ?? '#6FA05E', 0.16)) + leaf(0, -9, -30, lighter(c ?? '#6FA05E', 0.16), 0.9)
        + leaf(0, -11, 18, c ?? '#6FA05E', 1),
    cotton: () => line('M0,3L0,-9', '#8A6A4A', 1.7) + fill(balls([[-4.4, -12, 5], [4.4, -12, 5], [0, -17, 5]]), '#FFFDF8')
        + fill('M0,-6L-8,-10L-3,-11L0,-15L3,-11L8,-10Z', '#A98058'),
    nuts: c => lift(dot(-5, -5, 5.6, c ?? '#B07C4A') + dot(5, -5, 5.6, lighter(c ?? '#B07C4A', 0.14))
        + dot(0, -12, 5.6, lighter(c ?? '#B07C4A', 0.06)) + fill('M-5.6,-12.4Q0,-21 5.6,-12.4Q0,-15 -5.6,-12.4Z',
        darker(c ?? '#B07C4A', 0.35))),
    pistachio: () => [[-5, -5, -20], [5, -6, 24], [0, -13, 4]].map(([x, y,
        a]) => `<g transform="translate(${x} ${y}) rotate(${a})">${oval(0, 0, 4.8, 6, '#E3CDA4')}${oval(0, -1, 2, 4.4, '#9DB564')}</g>`).join(''),
    cocoa: () => turned(20, oval(0, -10, 6.4, 12, '#B5713E') + line('M-2.6,-20Q-5,-10 -2.6,0M2.6,-20Q5,-10 2.6,0M0,-21L0,1',
        '#8A5230', 1.3)),
    vanilla: () => line('M-2,3Q-6,-10 -2,-20M2,3Q0,-8 4,-18', '#5E4234', 2.2)
        + fill(balls([[2, -17, 2.8], [7.4, -17, 2.8], [4.8, -20, 2.8], [4.8, -14, 2.8]]), '#FFF6DC')
        + dot(4.8, -17, 1.8, '#EDC04E'),
    mushroom: () => fill('M-3.4,-9L3.4,-9L4.4,2Q0,4 -4.4,2Z', '#F6EBD6')
        + fill('M-10,-8Q-9,-19 0,-19Q9,-19 10,-8Q0,-5 -10,-8Z', '#B9774C') + dot(-4, -13, 1.7, '#E6C09C')
        + dot(2.6, -15.4, 1.9, '#E6C09C') + dot(5.4, -10.6, 1.3, '#E6C09C'),
    pepper: () => fill('M-9,-8Q-4,-1 0,-1Q4,-1 9,-8Q8,3 0,3.4Q-8,3 -9,-8Z', '#D7B277')
        + fill('M-8.6,-8Q0,-16 8.6,-8Q0,-4 -8.6,-8Z', '#E09A3C') + line('M2,-11L10,-21', '#A8744C', 1.9)
        + dot(-2, -9, 0.9, '#F9D98A') + dot(2.4, -8, 0.9, '#F9D98A'),

    wrench: () => turned(18, line('M0,3L0,-14', '#AEB7C2', 4) + fill('M-6,-23Q-8,-15 0,-13Q8,-15 6,-23L2.6,-18L-2.6,-18Z',
        '#C5CDD6')),
    hammer: () => turned(14, line('M0,4L0,-16', '#B98550', 3.2)
        + fill('M-9,-21L5,-21Q9,-20.6 10,-15.6L5,-16L-9,-15Z', '#8E99A6')),
    plunger: () => line('M0,4L0,-12', '#C99A66', 2.8) + fill('M-8,-11Q-8,-21 0,-21Q8,-21 8,-11Z', '#CC7860')
        + box(-8.8, -13, 17.6, 3.6, 1.4, '#A95F50'),
    cog: c => fill(Array.from({ length: 8 },
        (_, i) => { const a = i * Math.PI / 4; return `M${9.6 * Math.cos(a - 0.24)},${-10 + 9.6 * Math.sin(a - 0.24)}L${9.6 * Math.cos(a + 0.24)},${-10 + 9.6 * Math.sin(a + 0.24)}L${5 * Math.cos(a + 0.5)},${-10 + 5 * Math.sin(a + 0.5)}L${5 * Math.cos(a - 0.5)},${-10 + 5 * Math.sin(a - 0.5)}Z`; }).join(''),
        c ?? '#AEB7C2') + dot(0, -10, 6.8, c ?? '#AEB7C2') + dot(0, -10, 2.8, '#59616E'),
    scissors: () => line('M-3,0L4,-20M3,0L-4,-20', '#D5D9DE', 2.2)
        + `<g fill="none" stroke="#C9777A" stroke-width="2"><circle cx="-4.6" cy="1.6" r="3.2"/><circle cx="4.6" cy="1.6" r="3.2"/></g>`,
    comb: c => turned(14, box(-4.6, -22, 4, 25, 1.8, c ?? '#B5774A')
        + line('M-1,-20L5,-20M-1,-17L5,-17M-1,-14L5,-14M-1,-11L5,-11M-1,-8L5,-8M-1,-5L5,-5', c ?? '#B5774A', 1.4)),
    polish: c => box(-4.8, -8, 9.6, 10, 3, c ?? '#E07F96') + fill('M-2.2,-8L-1.6,-20Q0,-21.4 1.6,-20L2.2,-8Z', '#3F3A46')
        + line('M-2.4,-5L-2.4,-2', '#FFF0F2', 1.4),
    yarn: c => line('M-8,-20L4,-4M8,-20L-4,-4', '#D6B078', 1.7) + dot(-8, -20.6, 1.6, '#8A6A4A')
        + dot(8, -20.6, 1.6, '#8A6A4A') + dot(0, -6.4, 8.2, c ?? '#9C8CC8')
        + line('M-7,-9Q0,-14 6,-10.6M-7.6,-5Q0,-10 7.6,-6M-5.6,-1.4Q1,-5 6,-2M-2,-13Q-6,-6 -1,1',
        lighter(c ?? '#9C8CC8', 0.35), 1.2),
    button: c => dot(0, -9, 9.4, darker(c ?? '#6FA3B8', 0.18)) + dot(0, -9.6, 8.6, c ?? '#6FA3B8')
        + dot(0, -9.6, 6.2, lighter(c ?? '#6FA3B8', 0.2)) + [[-2, -11.6], [2, -11.6], [-2, -7.6],
        [2, -7.6]].map(([x, y]) => dot(x, y, 1.2, darker(c ?? '#6FA3B8', 0.45))).join(''),
    spool: c => box(-6.6, -18, 13.2, 3.4, 1.2, '#D6B078') + box(-5, -14.8, 10, 13, 1, c ?? '#5E9E94')
        + line('M-5,-11.6L5,-12.6M-5,-8.4L5,-9.4M-5,-5.2L5,-6.2', darker(c ?? '#5E9E94', 0.2), 1)
        + box(-6.6, -2, 13.2, 3.4, 1.2, '#D6B078'),
    cloth: c => turned(10, box(-6, -21, 12, 23, 3, c ?? '#C98A3C')
        + line('M-6,-16L6,-12M-6,-10L6,-6M-6,-4L6,0', lighter(c ?? '#C98A3C', 0.5), 1.8)
        + oval(0, -21, 6, 2, darker(c ?? '#C98A3C', 0.25))),
    rug: c => turned(12, box(-5.6, -21, 11.2, 23, 5, c ?? '#A8606A') + line('M-5,-16L5,-16M-5,-3.6L5,-3.6', '#EFD9A0', 1.6)
        + fill('M0,-14L4,-10L0,-6L-4,-10Z', '#EFD9A0') + fill('M0,-12L2,-10L0,-8L-2,-10Z', c ?? '#A8606A')),
    umbrella: c => line('M0,2L0,-20M0,2Q0,6 4,4', '#A8744C', 1.8)
        + fill('M-12,-10Q-10,-22 0,-22Q10,-22 12,-10Q9,-13 6,-10Q3,-13 0,-10Q-3,-13 -6,-10Q-9,-13 -12,-10Z', c ?? '#6C84B4')
        + fill('M-6,-10Q-5,-20 0,-22Q5,-20 6,-10Q3,-13 0,-10Q-3,-13 -6,-10Z', lighter(c ?? '#6C84B4', 0.25)),
    key: c => `<circle cx="0" cy="-3" r="4.6" fill="none" stroke="${c ?? GOLD}" stroke-width="2.8"/>`
        + line('M0,-8L0,-21M0,-20L4.4,-20M0,-16L3.6,-16', c ?? GOLD, 2.6),
    card: c => turned(-12, box(-10, -15, 20, 13.4, 2, c ?? '#4F8FA0') + box(-7.4, -11.6, 4.6, 3.6, 0.8, '#F0D58E')
        + line('M-7,-5L2,-5', '#FFFBF2', 1.3) + dot(6, -5.4, 2, '#FFFBF2', 0.7)),
    phone: c => turned(8, box(-5.8, -20, 11.6, 21, 2.4, '#4A4D5C') + box(-4.6, -18, 9.2, 16, 1, c ?? '#8FD0CC')
        + line('M-2.4,-13.6L2.4,-13.6M-2.4,-10.6L1,-10.6', '#FFFBF2', 1.3)),
    tablet: c => turned(-8, box(-9, -19, 18, 21, 2.2, '#565A6B') + box(-7.6, -17.4, 15.2, 17, 1, '#EAF4F4')
        + line('M-5,-5L-1.6,-9L1.4,-7L5,-13', c ?? '#4FA08C', 1.9)),
    gamepad: c => lift(fill('M-11,-2Q-11,-14 -5,-14L5,-14Q11,-14 11,-2Q8,2 5,-3.6L-5,-3.6Q-8,2 -11,-2Z', c ?? '#E7E9F0')
        + line('M-7.6,-9L-3.6,-9M-5.6,-11L-5.6,-7', '#5B6074', 1.8) + dot(4, -8, 1.4, '#E58B96')
        + dot(7, -10, 1.4, '#64A8C0') + dot(7, -6.6, 1.4, '#E3B95C')),
    chip: () => line('M-5,-20L-5,1M0,-20L0,1M5,-20L5,1M-10.4,-14.6L10.4,-14.6M-10.4,-9.6L10.4,-9.6M-10.4,-4.6L10.4,-4.6',
        GOLD, 1.5) + box(-7.6, -17.4, 15.2, 15.4, 1.8, '#3F5F62') + box(-4, -13.6, 8, 8, 1, '#7FB8B0'),
    battery: c => box(-2.6, -21, 5.2, 3, 1, '#C9CBD0') + box(-5.8, -18.6, 11.6, 20, 2.2, c ?? '#4FA08C')
        + box(-5.8, -18.6, 11.6, 5, 1.6, '#E3B95C') + fill('M1.6,-12L-3,-5.6L-.2,-5.6L-1.4,-.4L3.2,-7L.4,-7Z', '#FFFBF2'),
    bulb: () => dot(0, -13, 7.6, '#F8DC7C') + line('M-2.6,-7L-1.4,-12L1.4,-12L2.6,-7', '#D79B3A', 1.2)
        + box(-3.4, -6.6, 6.8, 6, 1.4, '#AEB7C2') + oval(-3, -16, 1.8, 2.4, '#FFF9E2'),
    panel: () => line('M0,4L0,-6', '#AEB7C2', 2.4) + fill('M-10,-5L-7,-19L11,-19L8,-5Z', '#3F6EA0')
        + line('M-8.6,-12L9.4,-12M-4,-5.4L-1,-18.6M2,-5.4L5,-18.6', '#BBD8EE', 1),
    turbine: () => line('M0,4L0,-12', '#F3F5F6', 2.4) + [0, 120,
        240].map(a => `<g transform="translate(0 -13) rotate(${a + 14})">${fill('M-1.6,0Q-2.6,-6 0,-11.4Q1.6,-6 1.6,0Z', '#FFFFFF')}</g>`).join('')
        + dot(0, -13, 1.8, '#C9D2D8'),
    drone: () => line('M-9,-14L9,-14M-5,-8L-7,-4M5,-8L7,-4', '#565A6B', 2) + box(-5, -14, 10, 6.6, 3, '#E7E9F0')
        + dot(0, -10, 1.9, '#4E84B0') + both(oval(9, -16, 5.6, 1.3, '#BFD6DE') + line('M9,-14L9,-16', '#565A6B', 1.4)),
    robot: () => line('M0,-18L0,-21', '#8E99A6', 1.5) + dot(0, -22, 1.7, '#E58B96')
        + box(-7.4, -18, 14.8, 11.6, 3, '#C5D3DC') + box(-5.4, -15.6, 10.8, 6, 2.6, '#3F5366')
        + dot(-2.4, -12.6, 1.4, '#8FE0D4') + dot(2.4, -12.6, 1.4, '#8FE0D4') + box(-5.4, -5.6, 10.8, 8, 2, '#AEBFCA'),
    clapper: () => box(-9.6, -11, 19.2, 12, 1.4, '#4A4D5C') + turned(-10, box(-9, -17, 19, 4, 1, '#F3EEE2')
        + line('M-6,-13.6L-3,-16.6M0,-13.6L3,-16.6M6,-13.6L9,-16.6', '#4A4D5C', 1.8))
        + line('M-6,-6L6,-6M-6,-2.6L2,-2.6', '#F3EEE2', 1.2),
    mic: c => line('M0,4L0,-8', '#4A4D5C', 3.4) + fill('M-4,-10L4,-10L2.6,-5L-2.6,-5Z', c ?? GOLD)
        + dot(0, -14.6, 5.6, '#C5CDD6') + line('M-4,-17L4,-12M-5,-13.6L2,-9.8M-2,-19.6L5,-15', '#8E99A6', 0.9),
    record: c => dot(0, -10, 10.8, '#3B3843') + line('M-7,-13Q-4,-17.6 0,-17.6M7,-7Q4,-2.4 0,-2.4', '#77737F', 1)
        + dot(0, -10, 4.2, c ?? '#E0946C') + dot(0, -10, 1, '#FFFBF2'),
    sax: () => move(-3, -5, line('M-6,-21L-2,-19L-2,-6Q-2,1 4,0Q8,-1 8,-9', GOLD, 3.4)
        + fill('M4.6,-9L11.6,-9L12.4,-13L4,-13Z', '#F2D28A') + dot(-2, -13.6, 1.3, '#FFF3C8') + dot(-2, -9.6, 1.3, '#FFF3C8')
        + dot(-1.4, -5.4, 1.3, '#FFF3C8')),
    guitar: () => turned(-22, line('M0,-8L0,-26', '#7A5138', 2.6) + dot(0, 2, 8, '#D09450') + dot(0, -5.4, 5.8, '#D09450')
        + dot(0, -1.6, 2.8, '#6E4630') + line('M0,5L0,-24', '#F6E6C0', 0.8) + box(-2.2, -29, 4.4, 4.6, 1, '#7A5138')),
    pipes: () => line('M-4,-8L-10,-22M0,-9L-2,-24M4,-8L7,-22', '#5E4234', 2.4)
        + line('M-8.6,-18.6L-7.4,-16M-1.6,-19L-1.2,-16M6,-18L5.4,-15.6', '#F3EEE2', 2.6)
        + fill('M-11,-5Q-8,-13 2,-11Q12,-9 10,-2Q4,4 -4,2Q-11,1 -11,-5Z', '#5E8A6E')
        + line('M-6,-10L-3,1M2,-10.6L4,1M-10,-4L10,-4', '#D8C26A', 1),
    piano: () => turned(-8, box(-11, -15, 22, 15, 1.8, '#4A4D5C') + box(-9.6, -12, 19.2, 10.6, 0.6, '#FFFDF8')
        + line('M-4.8,-12L-4.8,-2M0,-12L0,-2M4.8,-12L4.8,-2', '#BDB9B2', 0.8)
        + line('M-4.8,-11L-4.8,-7M0,-11L0,-7M4.8,-11L4.8,-7', '#3B3843', 2.4)),
    book: c => turned(-8, box(-7.6, -19, 15.2, 20, 1.6, c ?? '#56889A') + box(5, -18, 2.2, 18, 0.5, '#F6F0E0')
        + line('M-4,-13.6L2,-13.6M-4,-10L2,-10', '#F0D58E', 1.5)),
    pen: c => turned(22, line('M0,3L0,-16', c ?? '#4A5F8C', 3.4) + fill('M-1.8,-17L1.8,-17L0,-23Z', GOLD)),
    paper: c => turned(-8, box(-7.6, -20, 15.2, 20, 1, '#FFFDF6')
        + line('M-4.6,-15.6L4.6,-15.6M-4.6,-12L4.6,-12M-4.6,-8.4L1,-8.4', c ?? '#8FA7B5', 1.4)),
    brush: c => turned(20, line('M0,4L0,-11', '#D6B078', 2.4) + box(-2.2, -14.6, 4.4, 4, 0.5, '#C9CBD0')
        + fill('M-2.6,-14.6Q-3.6,-20 0,-24Q3.6,-20 2.6,-14.6Z', c ?? '#E08A6C')),
    crane: c => fold(c ?? '#F2B3BC', lighter(c ?? '#F2B3BC', 0.35), darker(c ?? '#F2B3BC', 0.14)),
    kite: c => line('M0,4Q5,0 0,-4', '#FFFBF2', 1.2) + turned(14, fill('M0,-25L8,-15L0,-3L-8,-15Z', c ?? '#E3A13F')
        + fill('M0,-25L8,-15L0,-15Z', '#5E9E94') + fill('M0,-3L-8,-15L0,-15Z', '#D98592')),
    stamp: c => turned(-8, box(-8, -19, 16, 18, 0.6, '#FFFDF6')
        + [-8, 8].map(x => [-17, -13, -9, -5].map(y => dot(x, y, 1.2, '#C9B68C')).join('')).join('')
        + box(-5.4, -16, 10.8, 12, 0, c ?? '#8FB3C4') + fill('M-5.4,-4L-1,-10L2,-7L3.4,-9L5.4,-6L5.4,-4Z', '#4F7F6A')
        + dot(2.4, -12.6, 1.7, '#F6DC96')),
    watch: c => box(-3.4, -22, 6.8, 25, 2.4, c ?? '#7A5138') + dot(0, -10, 7.6, GOLD) + dot(0, -10, 5.8, '#FFFDF6')
        + line('M0,-10L0,-14M0,-10L2.6,-8.6', '#4A4D5C', 1.2),
    clock: () => both(line('M4,-1.6L6.4,2', '#B98550', 2) + dot(5.4, -19, 3, GOLD)) + dot(0, -10, 9.8, '#B98550')
        + dot(0, -10, 7.8, '#FFFDF6') + line('M0,-10L0,-15.4M0,-10L4,-8', '#4A4D5C', 1.5) + dot(0, -10, 1, '#4A4D5C'),
    diamond: c => fill('M-9.6,-13L-5.4,-19L5.4,-19L9.6,-13L0,-1Z', c ?? '#A9DDE8')
        + fill('M-4,-13L0,-19L4,-13L0,-1Z', '#E9FBFF') + line('M-9,-13L9,-13', '#FFFFFF', 0.9),
    gold: () => lift(fill('M-10,0L-7,-8L7,-8L10,0Z', '#E0AC40') + fill('M-7,-8L-5.4,-10.6L8,-10.6L7,-8Z', '#F8DE94')
        + fill('M-5,-10.6L-3,-16.6L6,-16.6L8,-10.6Z', '#EBBF58') + line('M-5,-4L5,-4', '#F8DE94', 1.5)),
    ball: c => dot(0, -10, 9.4, '#FFFDF8') + fill('M0,-14L3.8,-11.2L2.4,-6.8L-2.4,-6.8L-3.8,-11.2Z', c ?? '#4A4D5C')
        + line('M0,-14L0,-19M3.8,-11.2L8.8,-12.6M2.4,-6.8L5.4,-2.6M-2.4,-6.8L-5.4,-2.6M-3.8,-11.2L-8.8,-12.6',
        c ?? '#4A4D5C', 1.2),
    dumbbell: c => line('M-8,-8L8,-8', '#AEB7C2', 3) + both(box(6, -14.6, 4.4, 13, 1.6, c ?? '#5E7F94')
        + box(10, -12.4, 3, 8.6, 1.3, darker(c ?? '#5E7F94', 0.15))),
    bear: () => both(dot(5.4, -19, 3, '#B98550') + dot(5.4, -19, 1.5, '#E3BE90')) + oval(0, -1, 7, 6, '#B98550')
        + dot(0, -13.6, 7.4, '#C6925A') + oval(0, -11.4, 3.6, 2.8, '#EBD0A6') + both(dot(2.8, -15, 1, '#3B2B28'))
        + oval(0, -12.4, 1.2, 0.9, '#3B2B28') + line('M-1.4,-10.4Q0,-9.4 1.4,-10.4', '#3B2B28', 0.8),
    truck: c => lift(box(-11, -15, 13, 12, 1.2, c ?? '#D98A5C')
        + fill('M3,-11L8,-11L11.4,-7L11.4,-3L3,-3Z', lighter(c ?? '#D98A5C', 0.25))
        + fill('M5,-9.6L7.6,-9.6L9.4,-7L5,-7Z', '#BFE0EA') + [-6.6, 6.4].map(x => dot(x, -2.4, 2.8, '#3F3D48')
        + dot(x, -2.4, 1.1, '#C9CBD0')).join('')),
    bus: c => machine(c ?? '#D9A441', 'M-10,-12Q-10,-18 -7,-18L7,-18Q10,-18 10,-12Z')
        + [-7.4, -2.4, 2.6].map(x => box(x, -15, 4, 5, 0.8, '#CFE8EE')).join(''),
    taxi: () => machine('#EDC04E', 'M-7,-12L-4.6,-17.6L4.6,-17.6L7,-12Z')
        + fill('M-5,-12L-3.6,-16L3.6,-16L5,-12Z', '#CFE8EE') + box(-3, -20.4, 6, 3, 0.8, '#FFFDF6')
        + line('M-8,-8L8,-8', '#4A4D5C', 1.4),
    train: c => fill('M-9,1L-9,-12Q-9,-20 0,-20Q9,-20 9,-12L9,1Z', c ?? '#5E8FA8') + box(-6, -16, 12, 6.6, 2, '#DDF0F4')
        + line('M0,-16L0,-9.6', c ?? '#5E8FA8', 1.3) + dot(-5, -5, 1.6, '#FFF0A8') + dot(5, -5, 1.6, '#FFF0A8')
        + line('M-9,-2L9,-2', '#F3EEE2', 1.4),
    jet: c => turned(-28, oval(0, -9, 12, 3.2, '#F3F6F8') + fill('M-1,-9L4,-20L7,-20L5,-9Z', c ?? '#6FA0C0')
        + fill('M-1,-8L4,2L7,2L5,-8Z', c ?? '#6FA0C0') + fill('M8,-10L12,-15L13.6,-15L12,-8Z', c ?? '#6FA0C0')
        + line('M-8.6,-10L-7,-10', '#4A5F70', 1.3)),
    ship: c => lift(fill('M-12,-6L12,-6L8,2L-8,2Z', c ?? '#4F7196') + box(-6, -12, 12, 6, 0.8, '#F6F3EA')
        + box(-1, -18, 5, 6, 0.6, '#D98A5C') + dot(-3, -9, 0.9, '#4F7196') + dot(0.6, -9, 0.9, '#4F7196')
        + dot(4, -9, 0.9, '#4F7196') + line('M-10,-3.4L10,-3.4', '#F6F3EA', 1)),
    boat: () => fill('M-12,-4L12,-4L7,2L-8,2Z', '#F6F3EA') + line('M0,-4L0,-24', '#8A6A4A', 1.5)
        + fill('M-1.6,-22L-1.6,-6L-10,-6Z', '#DCE8EC') + fill('M1.6,-23L1.6,-6L9,-6Z', '#FFFFFF')
        + line('M-10,-1.6L9.6,-1.6', '#5E8FA8', 1.3),
    tyre: () => dot(0, -10, 10.8, '#4B4955')
        + `<circle cx="0" cy="-10" r="8.4" fill="none" stroke="#77737F" stroke-width="1"/>` + dot(0, -10, 5.8, '#C9D0D6')
        + line('M0,-15L0,-5M-4.4,-12.6L4.4,-7.4M-4.4,-7.4L4.4,-12.6', '#8A939E', 1.3) + dot(0, -10, 1.7, '#F3F5F6'),
    wheel: () => `<circle cx="0" cy="-10" r="9.4" fill="none" stroke="#5E4F4A" stroke-width="3"/>`
        + line('M-8,-11L8,-11M0,-10L0,-2', '#AEB7C2', 2.6) + dot(0, -10.4, 3, '#DCE1E6'),
    tower: c => box(-8, -14, 8, 16, 0.6, lighter(c ?? '#5E8FA8', 0.2)) + box(-1, -22, 9, 24, 0.8, c ?? '#5E8FA8')
        + [-18.6, -14.6, -10.6, -6.6].map(y => line(`M1.4,${y}L5.6,${y}`, '#FFF3C8', 1.5)).join('')
        + [-10.6, -6.6].map(y => line(`M-5.6,${y}L-3,${y}`, '#FFF3C8', 1.5)).join(''),
    plan: () => turned(-12, box(-11, -15, 22, 14, 0.8, '#5B88B4')
        + line('M-7,-4.6L-7,-11L0,-11L0,-4.6ZM0,-8L6,-8L6,-4.6L-7,-4.6', '#E6F1F8', 1.1)
        + box(-12.6, -16, 3.4, 16, 1.7, '#8FB4D4')),
    brick: c => lift(turned(-8, box(-11, -9, 22, 10, 1, c ?? '#C5775A')
        + fill('M-11,-9L-8,-13L12,-13L11,-9Z', lighter(c ?? '#C5775A', 0.25))
        + oval(-4, -11, 2, 0.8, darker(c ?? '#C5775A', 0.3)) + oval(4, -11, 2, 0.8, darker(c ?? '#C5775A', 0.3)))),
    slate: () => lift(turned(-8, box(-9, -18, 18, 18, 1, '#6F7C8C')
        + line('M-9,-12L-2,-14L9,-11M-9,-6L3,-7L9,-4', '#95A2B0', 1.2))),
    rock: c => lift(fill('M-10,0L-8,-10L-2,-16L6,-14L10,-5L8,1Z', c ?? '#8E95A0')
        + fill('M-2,-16L6,-14L2,-8L-5,-8Z', lighter(c ?? '#8E95A0', 0.3)) + dot(3, -4, 1.6, '#F0D58E')
        + dot(-4, -4, 1.2, '#F0D58E')),
    crystal: c => fill('M-7,-20L7,-20Q7,-8 1.4,-7L1.4,-1L6,2L-6,2L-1.4,-1L-1.4,-7Q-7,-8 -7,-20Z', c ?? '#BFE3EC')
        + line('M-4,-19L0,-9M4,-19L0,-9M-6.4,-15L6.4,-15', '#FFFFFF', 1),
    vase: c => fill('M-3.4,-21L3.4,-21L2.6,-16Q9,-11 7,-3Q5.6,2 0,2Q-5.6,2 -7,-3Q-9,-11 -2.6,-16Z', c ?? '#6FB0B8')
        + line('M-4.6,-9Q-4.6,-4 -2.6,-1.6', '#E9FBFF', 1.7),
    cork: () => turned(10, box(-5, -19, 10, 20, 1.8, '#CDA06C')
        + [[-2, -15], [2.4, -11.6], [-1.4, -8], [2, -4]].map(([x, y]) => oval(x, y, 1.2, 0.8, '#96693F')).join('')
        + oval(0, -18.6, 5, 1.7, '#E0BC8C')),
    sponge: () => lift(fill(balls([[-5, -9, 5], [0, -13, 5], [5, -9, 5], [-3, -4, 5], [3.6, -4, 5]]), '#EBC260')
        + [[-4, -10], [1, -13], [5, -8], [-1, -6], [3, -3], [-5, -4]].map(([x, y]) => oval(x, y, 1.2, 1,
        '#B98A34')).join('')),
    sandal: () => lift(turned(-14, fill('M-11,-3Q-12,-9 -5,-8Q3,-7 9,-10Q13,-7 11,-2Q0,2 -11,-3Z', '#B98550')
        + line('M-7,-8Q-3,-15 2,-8M4,-8.6Q7,-14 10,-8.6', '#7A5138', 2.2))),
    shoe: c => lift(fill('M-11,1L-11,-13Q-8,-11 -5,-13Q0,-5 8,-5Q12,-4 12,1Z', c ?? '#9C6A4C')
        + line('M-11,1.4L12,1.4', '#F3EEE2', 2.2) + line('M-3,-9.6L0,-11.6M-.4,-7L2.4,-9', '#F3EEE2', 1.3)),
    basket: () => line('M-8,-9Q0,-25 8,-9', '#A8744C', 2.2) + fill('M-10,-9L10,-9L7.6,2L-7.6,2Z', '#D09A5C')
        + line('M-9,-5.4L9,-5.4M-8,-1.8L8,-1.8M-5,-9L-4,2M0,-9L0,2M5,-9L4,2', '#A8744C', 1.1),
    wand: () => turned(-26, line('M0,4L0,-19', '#4A4352', 2.6) + line('M0,-16.6L0,-20', '#FFFDF6', 2.6))
        + [[-12, -22, 1.7], [-4, -21, 1.2], [-13, -14, 1.2]].map(([x, y,
        r]) => fill(`M${x},${y - r * 2}L${x + r * 0.6},${y - r * 0.6}L${x + r * 2},${y}L${x + r * 0.6},${y + r * 0.6}L${x},${y + r * 2}L${x - r * 0.6},${y + r * 0.6}L${x - r * 2},${y}L${x - r * 0.6},${y - r * 0.6}Z`,
        '#FFE48C')).join(''),
    bingo: () => [[-5, -6, '#E58B96'], [5, -6, '#64A8C0'], [0, -14, '#E3B95C']].map(([x, y, c]) => dot(x, y, 5.8, c)
        + dot(x - 0.6, y - 0.6, 3.1, '#FFFDF6')).join(''),
    cards: () => turned(-16, box(-8, -19, 11, 17, 1.4, '#FFFDF6')
        + fill('M-2.4,-14L.6,-10.6L-2.4,-7L-5.4,-10.6Z', '#D9707E'))
        + turned(12, box(-3, -20, 11, 17, 1.4, '#F3EEE2') + dot(2.4, -12, 2.6, '#4A4D5C')),
    gavel: () => turned(24, line('M0,4L0,-12', '#A8744C', 2.8) + box(-8, -20, 16, 8.6, 2, '#8A5A3C')
        + line('M-4.6,-20L-4.6,-11.4M4.6,-20L4.6,-11.4', GOLD, 1.4)),
    ticket: c => turned(-14, box(-10, -14, 20, 11, 1.4, c ?? '#F0D58E') + line('M4,-13L4,-4', '#B98A34', 1)
        + line('M-7,-10L1,-10M-7,-7L-2,-7', '#8A6A3A', 1.4)),
    squeegee: () => line('M0,4L0,-14', '#5E8FA8', 2.8) + box(-10, -18, 20, 4, 1.4, '#5E8FA8')
        + box(-10, -20.4, 20, 2.8, 0.6, '#4A4D5C') + dot(10, -10, 2, '#E9FBFF', 0.8) + dot(7, -6, 1.3, '#E9FBFF', 0.8),
    tiffin: () => line('M-6,-16Q0,-25 6,-16', '#8E99A6', 2) + [-17, -11,
        -5].map((y, i) => box(-7.4, y, 14.8, 5.6, 1.4, i % 2 ? '#DCE1E6' : '#B9C2CC')).join('')
        + both(line('M7.6,-15L7.6,-1', '#8E99A6', 1.4)),
    surfboard: c => turned(12, fill('M0,-27Q7,-17 6,4L-6,4Q-7,-17 0,-27Z', c ?? '#F3EEE2')
        + line('M0,-24L0,4', '#C9777A', 1.2) + line('M-5,-8Q0,-5 5,-8', '#64A8C0', 2.4)),
    skis: c => line('M-3,4L-3,-20Q-3,-24 -6,-25M3,4L3,-20Q3,-24 6,-25', c ?? '#E0946C', 3)
        + line('M-3,-8L-3,-12M3,-8L3,-12', '#FFFDF6', 3),
    pills: c => box(-6.4, -12, 12.8, 14, 2, c ?? '#E0A45C') + box(-7, -17, 14, 5.4, 1.4, '#FFFDF6')
        + box(-6.4, -8, 12.8, 7, 0, '#FFFDF6') + line('M0,-7L0,-2M-2.5,-4.5L2.5,-4.5', '#5EA08C', 1.7),
    flask: c => fill('M-2.6,-21L2.6,-21L2.6,-13L8.6,-1Q9,2 6,2L-6,2Q-9,2 -8.6,-1L-2.6,-13Z', '#EAF6F4', 0.85)
        + fill('M-4.8,-8.4L4.8,-8.4L8,-1.4Q8.2,1 5.6,1L-5.6,1Q-8.2,1 -8,-1.4Z', c ?? '#6FBF9C')
        + dot(-1.6, -4.4, 1.2, '#F2FFF8') + dot(2.4, -2, 0.9, '#F2FFF8') + line('M-3.6,-21L3.6,-21', '#AEBFCA', 1.9),
    shell: () => fill('M0,1Q-13,-6 -9,-15Q-5,-19 0,-19Q5,-19 9,-15Q13,-6 0,1Z', '#F2C9B4')
        + line('M0,0L0,-17M0,0L-5,-15M0,0L5,-15M0,0L-8.6,-10M0,0L8.6,-10', '#D59C86', 1.1),
    lotus: c => [-58, 58, -30, 30,
        0].map((a, i) => `<g transform="translate(0 0) rotate(${a})">${fill('M0,0Q-6,-8 0,-17Q6,-8 0,0Z', i % 2 ? lighter(c ?? '#E9A3B4', 0.2) : c ?? '#E9A3B4')}</g>`).join(''),
    pillow: c => lift(fill('M-11,-15Q0,-12 11,-15Q8,-7 11,1Q0,-2 -11,1Q-8,-7 -11,-15Z', c ?? '#F6F3EA')
        + line('M-6,-10Q-5,-7 -6,-4M6,-10Q5,-7 6,-4', '#C8CBD6', 1.2)),
    chair: c => lift(line('M-6,3L-6,-5M6,3L6,-5', '#A8744C', 2.2) + box(-7.6, -20, 15.2, 13, 4, c ?? '#5E9E94')
        + box(-9.4, -9, 18.8, 6, 2.6, lighter(c ?? '#5E9E94', 0.2))),
    ladle: () => turned(16, line('M0,4L0,-14', '#C9D0D6', 2.4) + fill('M-7,-18L7,-18Q6,-10 0,-10Q-6,-10 -7,-18Z',
        '#DCE1E6')),

    lens: () => `<circle cx="0" cy="-14" r="6.6" fill="#DDF3F4" fill-opacity="0.7" stroke="${GOLD}" stroke-width="2.4"/>`
        + line('M0,-7L0,3', '#7A5138', 3) + line('M-3,-16Q-2,-18 0,-18', '#FFFFFF', 1.3),
    binoculars: () => both(box(1, -14, 8, 14, 2.4, '#5B5F52') + box(2, -19, 6, 6, 1.6, '#77806A')
        + oval(5, -19, 3, 1.2, '#BFE0EA')) + box(-2, -10, 4, 4, 1, '#4A4D44'),
    bag: c => line('M-4,-14Q-4,-21 0,-21Q4,-21 4,-14', '#F3EEE2', 1.8)
        + fill('M-8.4,-15L8.4,-15L9.6,2L-9.6,2Z', c ?? '#D98A6C')
        + fill('M-8.4,-15L8.4,-15L8.8,-10L-8.8,-10Z', lighter(c ?? '#D98A6C', 0.25)),
    tag: c => turned(20, fill('M-6,2L-6,-13L0,-20L6,-13L6,2Z', c ?? '#EDC04E') + dot(0, -14, 1.7, '#4A4D5C')
        + line('M-3,-7L3,-7M-3,-3L3,-3', '#FFFDF6', 1.7)),
    lock: () => line('M-4.6,-9L-4.6,-14Q-4.6,-19.4 0,-19.4Q4.6,-19.4 4.6,-14L4.6,-9', '#C9D0D6', 2.6)
        + box(-7.6, -10.4, 15.2, 12.4, 2.4, GOLD) + dot(0, -5.6, 1.9, '#6E5228') + line('M0,-5L0,-2', '#6E5228', 1.5),
    shield: c => fill('M0,-21Q5,-17 9.4,-17.4Q10,-4 0,2Q-10,-4 -9.4,-17.4Q-5,-17 0,-21Z', c ?? '#5E8FA8')
        + line('M-4,-9.6L-1,-6L4.6,-13', '#FFFDF6', 2.3),
    lift: () => box(-8, -20, 16, 22, 1.6, '#AEB7C2') + box(-6, -17, 5.6, 19, 0.4, '#DCE1E6')
        + box(0.4, -17, 5.6, 19, 0.4, '#DCE1E6') + fill('M-3.2,-9L-1.2,-12L-1.2,-9Z', '#5EA08C')
        + fill('M3,-14L5,-11M3,-8L1.4,-11L4.6,-11Z', '#D98A5C'),
    cable: () => line('M-8,2Q-12,-10 -3,-13Q6,-15 3,-5Q0,2 8,-2', '#E0946C', 3) + box(5.6, -16, 5, 8, 1.2, '#C9D0D6')
        + line('M8,-8Q9,-4 8,-2', '#E0946C', 3) + line('M6.8,-16L6.8,-19M9.4,-16L9.4,-19', '#8E99A6', 1.3),
    flame: () => fill('M1,-22Q10,-12 8,-4Q6,3 0,3Q-7,3 -8,-4Q-8,-10 -3,-13Q-2,-9 0,-10Q-2,-17 1,-22Z', '#6BA8D0')
        + fill('M0,-9Q5,-4 3.4,0Q2,3 0,3Q-3.4,3 -3.6,-1Q-3,-5 0,-9Z', '#DDF3FB'),
    drop: c => fill('M0,-21Q10,-9 7.6,-3Q5,2.6 0,2.6Q-5,2.6 -7.6,-3Q-10,-9 0,-21Z', c ?? '#7CC0DA')
        + line('M-4,-6Q-3.4,-2 0,-1', '#F1FBFF', 1.8),
    bubbles: () => [[-4, -6, 5.6], [5, -10, 4.4], [-2, -17, 3.6],
        [6, -2, 2.6]].map(([x, y, r]) => dot(x, y, r, '#CDEBF2', 0.9)
        + dot(x - r * 0.3, y - r * 0.35, r * 0.25, '#FFFFFF')).join(''),

    worm: () => line('M-9,0Q-8,-10 -2,-6Q3,-2 4,-10Q4.6,-17 9,-17', '#E3A08E', 4.4) + dot(9, -17.6, 0.9, '#3B2B28')
        + line('M-6.6,-6.4L-4.6,-8.6M1,-6L3.6,-5', '#C27D6E', 1.1),
    snail: () => line('M-11,0L6,0Q10,0 10,-7', '#D9C48E', 4.4) + line('M9,-9L7.6,-14M11,-9L12.4,-13.6', '#D9C48E', 1.4)
        + dot(-1.6, -7, 7.6, '#B0744A') + line('M-1.6,-7Q1,-9 2,-6Q2,-2.6 -2,-2.6Q-6.4,-3 -6,-8Q-5,-12 0,-12', '#E6BE8C',
        1.5),
    gnome: () => fill('M-7,3Q-8,-7 0,-7Q8,-7 7,3Z', '#5E8FA8') + dot(0, -8.6, 4.8, '#F3C9AC')
        + fill('M-5,-8Q0,-5 5,-8Q4,1 0,2.6Q-4,1 -5,-8Z', '#FFFDF8') + fill('M-6,-10Q0,-13 6,-10L1,-25Z', '#CF6C6C')
        + dot(0, -8.6, 1.4, '#E79C86'),
    puppet: () => line('M-9,-23L9,-23M-5,-23L-4,-8M5,-23L4,-8M0,-23L0,-17', '#8A6A4A', 1.2) + dot(0, -13, 4.2, '#F0CBA4')
        + fill('M-4.6,-14Q0,-21 4.6,-14Z', '#CF7A5A') + fill('M-5,-8Q0,-10 5,-8L4,1L-4,1Z', '#6C9C8C')
        + dot(-1.4, -12.6, 0.7, '#3B2B28') + dot(1.4, -12.6, 0.7, '#3B2B28'),
    beadstring: c => [[-8, -14], [-6.6, -8], [-2.6, -4], [2.6, -4], [6.6, -8],
        [8, -14]].map(([x, y], i) => dot(x, y, 2.7, [c ?? '#C9777A', GOLD, '#5E9E94'][i % 3])).join(''),

    gem: c => line('M0,-6L0,3', 'none', 1) + `<circle cx="0" cy="-5" r="6" fill="none" stroke="${GOLD}" stroke-width="2.3"/>`
        + move(0, -9, turned(0, fill('M-5,-5L-2.6,-9L2.6,-9L5,-5L0,1Z', c ?? '#7CC8B0')
        + fill('M-2,-5L0,-9L2,-5L0,1Z', '#E6FFF4'))),

    steak: () => lift(fill('M-10,-6Q-10,-17 1,-16Q11,-15 10,-6Q8,2 -1,0Q-9,1 -10,-6Z', '#C97868')
        + fill('M-7.4,-7Q-7,-14 1,-13.4Q8,-12.6 7.4,-7Q6,-2 -1,-3Q-7,-2 -7.4,-7Z', '#DE9C8A')
        + oval(3, -9, 2.4, 1.9, '#FBF1E2')),

    // animals sit by themselves
    pigeon: () => fill('M-11,-3Q-9,-15 -1,-16Q-2,-24 5,-24Q10,-24 10,-18Q11,-4 1,1Q-6,3 -13,4Z', '#9AA7B8')
        + fill('M-9,-3Q-5,-12 3,-10Q2,-1 -9,1Z', '#7C8A9E') + fill('M0,-16Q5,-12 10,-15L9.6,-12Q4,-9 -1,-13Z', '#7FB8A0')
        + dot(6, -20, 1.4, '#E39A4C') + dot(6, -20, 0.7, '#2B2430') + fill('M9.6,-20.6L14,-18.4L9.8,-17.6Z', '#E6BE8C'),
    dog: () => dot(0, -9, 9, '#D09A5C') + both(fill('M6,-16Q13,-17 12,-6Q9,-3 7,-8Z', '#8A5A3C')
        + dot(3.6, -10.6, 1.3, '#2B2430')) + oval(0, -4.6, 5, 4, '#F6E9D4') + oval(0, -6.6, 2, 1.5, '#2B2430')
        + line('M-2,-3.4Q0,-1.8 2,-3.4', '#6E4630', 1) + fill('M-1.4,-2.2Q0,2.4 1.4,-2.2Z', '#E58B96'),
    goat: () => both(line('M3,-15Q5,-22 10,-22', '#C2A078', 2.6) + fill('M5.6,-13Q14,-14 13,-9Q9,-8 5.6,-10Z', '#E8E2D6')
        + dot(3.8, -10, 1.2, '#2B2430')) + fill('M-7,-13Q0,-19 7,-13Q6.6,-3 3.6,1Q0,3 -3.6,1Q-6.6,-3 -7,-13Z', '#F8F4EA')
        + line('M-1.4,-1.4Q0,-.4 1.4,-1.4', '#8A6A5A', 1) + fill('M-2,2L2,2L0,8Z', '#DCD4C4'),
    alpaca: () => fill('M-6,6L-6,-8L6,-8L6,6Z', '#EBD9BE') + both(fill('M3,-19Q4,-26 7,-23Q7,-19 5.6,-17Z', '#DDC6A4')
        + dot(3.2, -13.6, 1.2, '#2B2430')) + fill(balls([[-4, -18, 3.6], [0, -19.6, 3.8], [4, -18, 3.6]]), '#F6EAD4')
        + oval(0, -13, 7, 6.6, '#EBD9BE') + oval(0, -10, 3.6, 2.8, '#FBF4E6') + oval(0, -11, 1.3, 0.9, '#5E4234')
        + line('M-6,0L6,0', '#C9777A', 2),
    sheep: () => fill(balls([[-7, -6, 5.4], [7, -6, 5.4], [-5, -13, 5], [5, -13, 5], [0, -16, 5], [0, -3, 6]]), '#FBF7EE')
        + fill('M-4.6,-12L4.6,-12Q5,-3 0,-2Q-5,-3 -4.6,-12Z', '#5B5360')
        + both(oval(6, -10.6, 2.6, 1.4, '#5B5360') + dot(1.8, -8.6, 0.9, '#FFFDF8')),
    deer: () => both(line('M3,-15Q6,-19 5,-25M5.4,-20L10,-23', '#A57A50', 1.9)
        + fill('M5,-13Q12,-15 11,-10Q8,-9 5,-10Z', '#A57A50') + dot(3.6, -10, 1.2, '#2B2430'))
        + fill('M-6.6,-13Q0,-18 6.6,-13Q6,-3 3.6,0Q0,2 -3.6,0Q-6,-3 -6.6,-13Z', '#BE9468') + oval(0, -1.6, 3, 2.4, '#F0DFC6')
        + oval(0, -2.8, 1.7, 1.2, '#4A3230'),
};
const FREE = new Set(['pigeon', 'dog', 'goat', 'alpaca', 'sheep', 'deer']);

function prop(person, skins, cloth) {
    const shapes = PROPS[person.prop](person.propColour);
    if (FREE.has(person.prop)) return move(91, 98, shapes, ' scale(1.35)');
    const sleeve = fill('M-4.4,7L5.4,6.6L10,22L-7,22Z', darker(cloth, 0.1));
    const hand = fill('M-6,0Q-6,-2.4 -3.2,-2.4L4,-2.4Q6.4,-2.4 6.4,0L6,5Q5.4,8 2,8L-2,8Q-5.6,8 -6,4.4Z', skins[0])
        + line('M-5.2,1L1.4,1M-5.2,3.9L1.2,3.9', skins[1], 1.1) + line('M2.8,-1.8Q4.6,.6 3,3.8', skins[1], 1.1);
    return move(91, 102, sleeve + shapes + hand, ' scale(1.3)');
}

// ---- the picture

// A misspelt name must not quietly become another face.
function choose(table, name, plain) {
    const found = table[name ?? plain];
    if (!found && (name ?? plain) !== undefined) throw new Error(`a portrait has no "${name}"`);
    return found;
}

const ground = colour => '<defs><radialGradient id="g" gradientUnits="userSpaceOnUse" cx="52" cy="40" r="78">'
    + `<stop offset="0" stop-color="${lighter(colour, 0.28)}"/><stop offset="1" stop-color="${darker(colour, 0.22)}"/>`
    + '</radialGradient></defs><rect width="120" height="120" fill="url(#g)"/>';

// What the parts need to know of the person.
function figure(person) {
    const skins = choose(SKINS, person.skin, 2);
    const face = choose(FACES, person.face, 'oval');
    const hair = choose(HAIRS, person.hair, 'brown');
    const beard = darker(choose(HAIRS, person.beardColour) ?? hair, 0.12);
    const age = person.age ?? 40;
    return {
        age, child: age < 13, s: person.build ?? 42,
        face, w: face[0], skins, skin: skins[0], gleam: lighter(skins[0], 0.45),
        hair, dark: darker(hair, 0.24), light: lighter(hair, 0.24), beard, beardDark: darker(beard, 0.22),
    };
}

const freckles = colour => both([[9, 8], [12, 10], [15, 8], [13, 6.4], [17, 10.4]]
    .map(([x, y]) => dot(x, y, 0.8, colour, 0.7)).join(''));

const ears = ({ w, skins }) => both(oval(w + 0.8, 1.4, 4.4, 6.2, skins[0])
    + line(`M${w + 2.4},-1.4Q${w + 4},2 ${w + 1.6},4.4`, skins[1], 1.3));

function countenance(person, f) {
    const { age, face, hair, skins } = f;
    const gap = person.gap ?? 10.6;
    const low = person.nose === 'long' || person.nose === 'bold' ? 0.8 : 0;
    const inside = person.skin > 6 ? '#33181C' : mix(skins[4], '#4A2530', 0.55);
    return fill(skull(face), skins[1]) + fill(skull(face, 2.6), skins[0])
        + both(oval(14.2, 10.2, 4.8, 3.4, skins[3], 0.3))
        + (person.freckles ? freckles(skins[2]) : '')
        + wrinkles(age, skins)
        + (choose(BEARDS, person.beard)?.(f) ?? '')
        + nose(person.nose, skins)
        + move(0, 18 + low, choose(MOUTHS, person.mouth, 'smile')(skins[4], inside))
        + move(gap, 0, eye(person, skins, 1)) + move(-gap, 0, eye(person, skins, -1), ' scale(-1 1)')
        + both(move(gap - 10.6, 0, brow(person.brows, mix(hair, skins[2], age > 60 ? 0.1 : 0.25))));
}

const badge = (shapes, cloth) => move(41, 109, dot(0, 0, 5, GOLD) + dot(0, 0, 4, darker(cloth, 0.3))
    + move(0, 3, shapes, ' scale(.32)'));

export function drawPortrait(person) {
    const f = figure(person);
    const { w, skins } = f;
    const { cloth = '#4B6078', trim = '#F4EDDD' } = person;
    const hat = choose(HATS, person.hat);
    const pressed = hat && !LIGHT_HATS.has(person.hat);
    const style = COVERING_HATS.has(person.hat) ? {} : choose(STYLES, person.style, 'crop')(f);
    const earring = choose(EARRINGS, person.earrings)?.(GOLD);
    const pin = choose(PROPS, person.pin);
    const held = choose(PROPS, person.prop);

    const place = `translate(60 ${f.child ? 59 : pressed ? 57 : 54.5}) rotate(${person.tilt ?? 0}) scale(1.1)`;
    const atHead = shapes => (shapes ? `<g transform="${place}">${shapes}</g>` : '');
    const head = (style.side ?? '') + (style.hides ? '' : ears(f)) + countenance(person, f) + (style.front ?? '')
        + (earring ? move(w + 1.6, 8, earring) + move(-w - 1.6, 8, earring) : '')
        + (hat?.(w, person.hatColour ?? '#6E7F8E', person.hatBand ?? '#3F4A55') ?? '')
        + (choose(GLASSES, person.glasses)?.(person.frames ?? '#474C5A') ?? '');
    const neck = fill('M50.4,70L69.6,70L69.6,92.4Q70.4,95 75,97L60,110L45,97Q49.6,95 50.4,92.4Z', skins[0])
        + fill('M50.4,74L69.6,74L69.6,89Q60,97 50.4,89Z', skins[1]);
    const body = neck + choose(CLOTHES, person.wear, 'shirt')(cloth, trim, f)
        + (choose(JEWELS, person.jewels)?.(f, person.jewelColour ?? '#B7656E') ?? '')
        + (pin ? badge(pin(), cloth) : '');

    return tidy('<svg xmlns="http://www.w3.org/2000/svg" width="120" height="120" viewBox="0 0 120 120">'
        + `<g stroke-linecap="round" stroke-linejoin="round">${ground(choose(GROUNDS, person.ground, 'sage'))}`
        + move(held ? -5 : 0, 0, atHead(style.back) + body + atHead(head))
        + (held ? prop(person, skins, cloth) : '')
        + '</g></svg>\n');
}
