import DOMPurify from "dompurify"

/**
 * Removes everything but the drawing from a plugin's SVG: scripts, event handlers, links and style sheets, which would
 * apply to the whole page.
 */
export function sanitizeSvg(markup: string): string {
    return DOMPurify.sanitize(markup, { USE_PROFILES: { svg: true, svgFilters: true }, FORBID_TAGS: ["a", "style"] })
}
