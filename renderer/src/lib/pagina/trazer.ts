/** A `ref` for what must be seen when it appears, in a page or a dialog longer than the window. */
export const trazer = (elemento: HTMLElement | null): void => void elemento?.scrollIntoView({ block: 'nearest' })
