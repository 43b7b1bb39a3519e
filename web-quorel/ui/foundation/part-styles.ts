/** What `cva` returns: the classes of one part, chosen by its variant values. */
type ClassBuilder = (variants?: never) => string

/**
 * The looks of a component family, part by part. The first class of each part is its hook, "UI-Family__part":
 * users' style sheets select by it, so it never changes.
 */
export function defineStyles<Parts extends Record<string, ClassBuilder>>(parts: Parts): Parts {
    return parts
}
