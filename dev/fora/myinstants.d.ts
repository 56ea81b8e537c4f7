import type { Site } from './index.ts'
/** The site's search, what is popular on it, and its sounds. */
export declare const myinstants: Site
