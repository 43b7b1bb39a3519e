/** Marks what plugins can neither find nor change, with all that is inside. */
export const CLOSED_TO_PLUGINS = "data-closed-to-plugins"

export function isClosedToPlugins(element: Element): boolean {
    return element.closest(`[${CLOSED_TO_PLUGINS}]`) !== null
}
