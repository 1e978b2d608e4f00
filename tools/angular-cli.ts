import { join } from 'node:path';
import { projectRoot } from './store-environment.ts';

/** The Angular CLI's own file, to be run by Node: on Windows, `spawn` doesn't find the script `ng`. */
export const NG = join(projectRoot, 'node_modules/@angular/cli/bin/ng.js');
