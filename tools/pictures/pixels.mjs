// Looks at which shape of a flat icon covers a point: for pixel pictures, and to leave out what a silhouette doesn't need.

import { pathPoints } from './svg-box.mjs';

function loopsOf(tag, value) {
    if (tag === 'path') {
        const parts = value('d').split(/(?=[Mm])/);
        let before = 0;
        return parts.map((_, i) => {
            const points = [...pathPoints(parts.slice(0, i + 1).join(''))];
            const loop = points.slice(before);
            before = points.length;
            return loop;
        });
    }
    const number = name => Number(value(name) ?? 0);
    if (tag === 'rect') {
        const x = number('x'), y = number('y'), right = x + number('width'), bottom = y + number('height');
        return [[[x, y], [right, y], [right, bottom], [x, bottom]]];
    }
    const rx = number(tag === 'circle' ? 'r' : 'rx'), ry = number(tag === 'circle' ? 'r' : 'ry');
    return [Array.from({ length: 32 }, (_, i) => [number('cx') + rx * Math.cos(i * Math.PI / 16), number('cy') + ry * Math.sin(i * Math.PI / 16)])];
}

// The filled shapes of an icon without transforms, lowest first.
export function shapesOf(body) {
    return [...body.matchAll(/<(path|circle|ellipse|rect)\b([^>]*?)\/>/g)].map(([text, tag, list]) => {
        const value = name => list.match(new RegExp(`(?:^|\\s)${name}="([^"]*)"`))?.[1];
        return { text, fill: value('fill') ?? 'none', evenOdd: value('fill-rule') === 'evenodd', loops: loopsOf(tag, value), lines: new Map() };
    });
}

// Where the outline crosses the line at `y`: [x, direction]. Kept, because a line is asked about point by point.
function crossings({ loops, lines }, y) {
    if (lines.has(y)) return lines.get(y);
    const found = [];
    for (const loop of loops) {
        for (let i = 0, j = loop.length - 1; i < loop.length; j = i++) {
            const from = loop[j], to = loop[i];
            if ((from[1] <= y) === (to[1] <= y)) continue;
            found.push([from[0] + (y - from[1]) / (to[1] - from[1]) * (to[0] - from[0]), Math.sign(to[1] - from[1])]);
        }
    }
    lines.set(y, found);
    return found;
}

export function covers(shape, x, y) {
    const turns = crossings(shape, y).reduce((sum, crossing) => x < crossing[0] ? sum + crossing[1] : sum, 0);
    return shape.evenOdd ? turns % 2 !== 0 : turns !== 0;
}

// `body` drawn with `cells` x `cells` squares, each one unit wide. Rows of one colour become one shape.
export function pixelPicture(body, [left, top, size], cells) {
    const shapes = shapesOf(body).filter(({ fill }) => fill !== 'none').reverse();
    const SAMPLES = [1 / 6, 1 / 2, 5 / 6];
    const rows = new Map();
    for (let y = 0; y < cells; ++y) {
        let run = null;
        for (let x = 0; x <= cells; ++x) {
            const votes = new Map();
            for (const v of x < cells ? SAMPLES : []) {
                for (const u of SAMPLES) {
                    const fill = shapes.find(shape => covers(shape, left + (x + u) * size / cells, top + (y + v) * size / cells))?.fill;
                    votes.set(fill, (votes.get(fill) ?? 0) + 1);
                }
            }
            const colour = [...votes].sort((a, b) => b[1] - a[1])[0]?.[0];
            if (run && run.colour === colour) continue;
            if (run?.colour) rows.set(run.colour, (rows.get(run.colour) ?? '') + `M${run.x} ${y}h${x - run.x}v1h${run.x - x}z`);
            run = { colour, x };
        }
    }
    return [...rows].map(([colour, d]) => `<path fill="${colour}" d="${d}"/>`).join('');
}
