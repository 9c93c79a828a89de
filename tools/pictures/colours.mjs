// Colours are "#RRGGBB"; a body is the text of an SVG's shapes.

const channels = colour => [1, 3, 5].map(i => parseInt(colour.slice(i, i + 2), 16));
const toHex = list => `#${list.map(c => Math.round(Math.min(255, Math.max(0, c))).toString(16).padStart(2, '0')).join('')}`;
const fullHex = colour => colour.length === 4 ? colour.replace(/[\da-f]/gi, '$&$&') : colour;

// From 0 to 1.
export const lightness = colour => channels(colour).reduce((sum, c, i) => sum + c * [0.3, 0.59, 0.11][i], 0) / 255;

export const mix = (from, to, share) => toHex(channels(from).map((c, i) => c + (channels(to)[i] - c) * share));

// The colour at `t` (0 to 1) of a row of tones.
export function toneAt(tones, t) {
    const at = Math.min(1, Math.max(0, t)) * (tones.length - 1);
    const i = Math.min(tones.length - 2, Math.floor(at));
    return mix(tones[i], tones[i + 1], at - i);
}

export const recolour = (body, change) => body.replace(/((?:fill|stroke|stop-color)=")(#[\da-f]{3,6})"/gi,
    (_, name, colour) => `${name}${change(fullHex(colour))}"`);

// Maps the colours of a body by their lightness onto `tones`; its darkest becomes the first, its lightest the last.
export function tone(body, tones, low = 0) {
    const all = [...body.matchAll(/(?:fill|stroke|stop-color)="(#[\da-f]{3,6})"/gi)].map(([, colour]) => lightness(fullHex(colour)));
    const top = Math.max(...all), bottom = Math.min(...all), range = Math.max(0.3, top - bottom), least = (top + bottom - range) / 2;
    return recolour(body, colour => toneAt(tones, low + (1 - low) * (lightness(colour) - least) / range));
}

// Lighter and darker reds become lighter and darker shades of the paint.
export function repaint(body, paint) {
    if (!/^#[\da-f]{6}$/i.test(paint)) throw new Error(`the paint "${paint}" is not of the form #RRGGBB`);
    const ordinary = lightness('#f8312f');
    return body.replace(/#[\da-f]{6}/gi, colour => {
        const [r, g, b] = channels(colour);
        if (r <= 2 * Math.max(g, b)) return colour;
        return toHex(channels(paint).map(channel => channel * lightness(colour) / ordinary));
    });
}
