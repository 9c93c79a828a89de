// The square around what an SVG shows. Curves are followed in steps: exact to a thousandth of the picture.

const STEPS = 24;
const IDENTITY = [1, 0, 0, 1, 0, 0];

const multiply = ([a, b, c, d, e, f], [g, h, i, j, k, l]) =>
    [a * g + c * h, b * g + d * h, a * i + c * j, b * i + d * j, a * k + c * l + e, b * k + d * l + f];

function readTransform(text) {
    let result = IDENTITY;
    for (const [, kind, list] of text.matchAll(/(\w+)\(([^)]*)\)/g)) {
        const [a, b = 0, c = 0, ...more] = list.match(/[-+.\de]+/g).map(Number);
        if (kind === 'matrix') result = multiply(result, [a, b, c, ...more]);
        else if (kind === 'translate') result = multiply(result, [1, 0, 0, 1, a, b]);
        else if (kind === 'scale') result = multiply(result, [a, 0, 0, b || a, 0, 0]);
        else if (kind === 'rotate') {
            const cos = Math.cos(a * Math.PI / 180), sin = Math.sin(a * Math.PI / 180);
            result = multiply(result, [cos, sin, -sin, cos, b - cos * b + sin * c, c - sin * b - cos * c]);
        } else throw new Error(`unknown transform "${kind}"`);
    }
    return result;
}

function* arcPoints(x0, y0, rx, ry, degrees, large, sweep, x1, y1) {
    if (!rx || !ry || (x0 === x1 && y0 === y1)) return;
    const cos = Math.cos(degrees * Math.PI / 180), sin = Math.sin(degrees * Math.PI / 180);
    const dx = (x0 - x1) / 2, dy = (y0 - y1) / 2;
    const x = cos * dx + sin * dy, y = cos * dy - sin * dx;
    const grow = Math.max(1, Math.hypot(x / rx, y / ry));
    rx = Math.abs(rx) * grow;
    ry = Math.abs(ry) * grow;
    const reach = (x / rx) ** 2 + (y / ry) ** 2;
    const side = (large === sweep ? -1 : 1) * Math.sqrt(Math.max(0, 1 / reach - 1));
    const cx = side * rx * y / ry, cy = -side * ry * x / rx;
    const from = Math.atan2((y - cy) / ry, (x - cx) / rx);
    let turn = Math.atan2((-y - cy) / ry, (-x - cx) / rx) - from;
    if (sweep && turn < 0) turn += 2 * Math.PI;
    if (!sweep && turn > 0) turn -= 2 * Math.PI;
    for (let i = 1; i < STEPS; ++i) {
        const u = cx + rx * Math.cos(from + turn * i / STEPS), v = cy + ry * Math.sin(from + turn * i / STEPS);
        yield [cos * u - sin * v + (x0 + x1) / 2, sin * u + cos * v + (y0 + y1) / 2];
    }
}

function* curvePoints([x0, y0], [x1, y1], [x2, y2], [x3, y3]) {
    for (let i = 1; i <= STEPS; ++i) {
        const t = i / STEPS, u = 1 - t;
        const a = u * u * u, b = 3 * u * u * t, c = 3 * u * t * t, d = t * t * t;
        yield [a * x0 + b * x1 + c * x2 + d * x3, a * y0 + b * y1 + c * y2 + d * y3];
    }
}

const ARGUMENTS = { M: 2, L: 2, H: 1, V: 1, C: 6, S: 4, Q: 4, T: 2, A: 7, Z: 0 };

function* pathPoints(d) {
    let at = [0, 0], start = at, handle = at, before = '';
    for (const [, letter, list] of d.matchAll(/([a-zA-Z])([^a-zA-Z]*(?:e[^a-zA-Z]*)*)/g)) {
        let command = letter.toUpperCase();
        const relative = letter !== command;
        const numbers = (list.match(/[-+]?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?/g) ?? []).map(Number);
        do {
            const values = numbers.splice(0, ARGUMENTS[command]);
            const [ox, oy] = relative ? at : [0, 0];
            const pair = i => [values[i] + ox, values[i + 1] + oy];
            const mirrored = kinds => kinds.includes(before) ? [2 * at[0] - handle[0], 2 * at[1] - handle[1]] : at;
            let points;
            if (command === 'Z') points = [start];
            else if (command === 'H') points = [[values[0] + ox, at[1]]];
            else if (command === 'V') points = [[at[0], values[0] + oy]];
            else if (command === 'A') {
                const end = pair(5);
                points = [...arcPoints(...at, ...values.slice(0, 5), ...end)];
                points.push(end);
            } else if (command === 'M' || command === 'L') points = [pair(0)];
            else if (command === 'C' || command === 'S') {
                const first = command === 'C' ? pair(0) : mirrored('CS');
                handle = pair(values.length - 4);
                points = [...curvePoints(at, first, handle, pair(values.length - 2))];
            } else {
                handle = command === 'Q' ? pair(0) : mirrored('QT');
                const end = pair(values.length - 2);
                const pull = ([x, y]) => [x + (handle[0] - x) * 2 / 3, y + (handle[1] - y) * 2 / 3];
                points = [...curvePoints(at, pull(at), pull(end), end)];
            }
            yield* points;
            at = points.at(-1);
            if (command === 'M') start = at;
            before = command;
            if (command === 'M') command = 'L';
        } while (numbers.length > 0);
    }
}

function* shapePoints(tag, value) {
    const number = name => Number(value(name) ?? 0);
    if (tag === 'path') yield* pathPoints(value('d'));
    else if (tag === 'rect') {
        const x = number('x'), y = number('y'), right = x + number('width'), bottom = y + number('height');
        yield* [[x, y], [right, y], [right, bottom], [x, bottom]];
    } else if (tag === 'circle' || tag === 'ellipse') {
        const rx = number(tag === 'circle' ? 'r' : 'rx'), ry = number(tag === 'circle' ? 'r' : 'ry');
        for (let i = 0; i < 4 * STEPS; ++i) {
            const angle = Math.PI * i / STEPS / 2;
            yield [number('cx') + rx * Math.cos(angle), number('cy') + ry * Math.sin(angle)];
        }
    }
}

// The smallest square [x, y, size, size] around all shapes of `body`, as far as they lie inside `frame`.
export function drawnBox(body, frame) {
    let left = Infinity, top = Infinity, right = -Infinity, bottom = -Infinity;
    const groups = [{ matrix: IDENTITY, stroke: 0 }];
    for (const [, end, tag, text, alone] of body.replace(/<defs>.*?<\/defs>/gs, '').matchAll(/<(\/?)(\w+)([^>]*?)(\/?)>/g)) {
        if (end) {
            if (tag === 'g') groups.pop();
            continue;
        }
        const value = name => text.match(new RegExp(`(?:^|\\s)${name}="([^"]*)"`))?.[1];
        const outer = groups.at(-1);
        const matrix = value('transform') ? multiply(outer.matrix, readTransform(value('transform'))) : outer.matrix;
        const stroke = value('stroke') && value('stroke') !== 'none' ? Number(value('stroke-width') ?? 1) : outer.stroke;
        if (tag === 'g' && !alone) groups.push({ matrix, stroke });
        for (const [x, y] of shapePoints(tag, value)) {
            const u = matrix[0] * x + matrix[2] * y + matrix[4], v = matrix[1] * x + matrix[3] * y + matrix[5];
            left = Math.min(left, u - stroke / 2);
            top = Math.min(top, v - stroke / 2);
            right = Math.max(right, u + stroke / 2);
            bottom = Math.max(bottom, v + stroke / 2);
        }
    }
    left = Math.max(left, frame[0]);
    top = Math.max(top, frame[1]);
    right = Math.min(right, frame[0] + frame[2]);
    bottom = Math.min(bottom, frame[1] + frame[3]);
    const size = Math.max(right - left, bottom - top);
    return [(left + right - size) / 2, (top + bottom - size) / 2, size, size].map(length => Number(length.toFixed(3)));
}
