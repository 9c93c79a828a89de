// Outlines of parts of the world, white, so that the game can tint them. Coasts only: no borders are drawn.
//
//   {"map": {"within": [west, south, east, north], "without": ["Turkey"]}}
//
// It shows each piece of a country whose middle lies within these degrees, but for the countries named. A map that
// reaches around the earth is laid flat; any other is seen from above its middle.

import { createRequire } from 'node:module';
import { readPackage } from './icons.mjs';

const WIDTH = 480;
const RADIANS = Math.PI / 180;

const middle = values => (Math.min(...values) + Math.max(...values)) / 2;

// A coast that crosses the date line goes on beyond it.
function unbroken(ring) {
    let last = ring[0][0];
    const points = ring.map(([lon, lat]) => [last = lon + 360 * Math.round((last - lon) / 360), lat]);
    const turns = Math.round(middle(points.map(([lon]) => lon)) / 360);
    return points.map(([lon, lat]) => [lon - 360 * turns, lat]);
}

function coasts({ within: [west, south, east, north], without = [] }) {
    const atlas = readPackage('world-atlas', 'countries-110m.json');
    const { feature, merge } = createRequire(import.meta.url)('topojson-client');
    const countries = atlas.objects.countries.geometries;
    const unknown = without.find(name => !countries.some(country => country.properties.name === name));
    if (unknown) throw new Error(`there is no country "${unknown}"`);

    const isWithin = piece => {
        const ring = unbroken(feature(atlas, piece).geometry.coordinates[0]);
        const [lon, lat] = [0, 1].map(axis => middle(ring.map(point => point[axis])));
        return lon >= west && lon <= east && lat >= south && lat <= north;
    };
    const pieces = countries.filter(country => !without.includes(country.properties.name))
        .flatMap(({ type, arcs }) => type === 'Polygon' ? [arcs] : arcs)
        .map(arcs => ({ type: 'Polygon', arcs }))
        .filter(isWithin);
    return merge(atlas, pieces).coordinates.flat().map(unbroken);
}

// Lambert's azimuthal projection keeps areas; Kavrayskiy's seventh keeps the continents recognisable.
function projection([west, south, east, north]) {
    const { sin, cos, sqrt, PI } = Math;
    if (east - west >= 360) return (lon, lat) => [1.5 * lon * sqrt(1 / 3 - (lat / PI) ** 2), -lat];
    const [lon0, lat0] = [(west + east) / 2 * RADIANS, (south + north) / 2 * RADIANS];
    return (lon, lat) => {
        const k = sqrt(2 / (1 + sin(lat0) * sin(lat) + cos(lat0) * cos(lat) * cos(lon - lon0)));
        return [k * cos(lat) * sin(lon - lon0), -k * (cos(lat0) * sin(lat) - sin(lat0) * cos(lat) * cos(lon - lon0))];
    };
}

export function drawMap(map) {
    const project = projection(map.within);
    const rings = coasts(map).map(ring => ring.map(([lon, lat]) => project(lon * RADIANS, lat * RADIANS)));
    if (rings.length === 0) throw new Error('there is no land');
    const [xs, ys] = [0, 1].map(axis => rings.flat().map(point => point[axis]));
    const [left, top] = [Math.min(...xs), Math.min(...ys)];
    const scale = WIDTH / (Math.max(...xs) - left);
    const point = ([x, y]) => `${((x - left) * scale + 2).toFixed(1)} ${((y - top) * scale + 2).toFixed(1)}`;
    const path = rings.map(ring => `M${ring.map(point).join(' ')}z`).join('');
    const [width, height] = [WIDTH + 4, Math.ceil((Math.max(...ys) - top) * scale) + 4];
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">`
        + `<path d="${path}" fill="#fff" fill-rule="evenodd" stroke="#fff" stroke-width="2" stroke-linejoin="round"/></svg>\n`;
}
