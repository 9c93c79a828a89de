// Pictures that take long to make are kept in the user's cache folder, for all checkouts and build folders. A key is
// a digest of all that a picture is made from, so nothing here goes stale, and the folder may be deleted at any time.

import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

const folder = path.join(process.env.XDG_CACHE_HOME || path.join(os.homedir(), '.cache'), 'tradevanta', 'pictures');

export function cached(key, make) {
    const file = path.join(folder, `${key}.svg`);
    if (fs.existsSync(file)) return fs.readFileSync(file, 'utf8');
    const text = make();
    try {
        // Under another name first: a build that runs beside this one must never read half a file.
        const unfinished = `${file}.${process.pid}`;
        fs.mkdirSync(folder, { recursive: true });
        fs.writeFileSync(unfinished, text);
        fs.renameSync(unfinished, file);
    } catch {
        // A cache that cannot be written costs only time.
    }
    return text;
}
