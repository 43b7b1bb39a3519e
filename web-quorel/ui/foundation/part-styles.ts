/** A function made by `cva` that returns the classes of one part for the given variants. */
type ClassBuilder = (variants?: never) => string

/**
 * Defines the classes of each part of a component family. The first class of a part is its hook class,
 * "UI-Family__part". It must never change, because users' style sheets select it.
 */
export function defineStyles<Parts extends Record<string, ClassBuilder>>(parts: Parts): Parts {
    return parts
}
