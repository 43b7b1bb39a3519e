import DOMPurify from "dompurify"

/**
 * Removes scripts, event handlers, links and style sheets from a plugin's SVG. Its style sheets would apply to the
 * whole page.
 */
export function sanitizeSvg(markup: string): string {
    return DOMPurify.sanitize(markup, { USE_PROFILES: { svg: true, svgFilters: true }, FORBID_TAGS: ["a", "style"] })
}
