import DOMPurify from "dompurify"

/**
 * Markup from outside, reduced to a drawing: no scripts, no handlers, no links, and no styles, which would reach the
 * whole page.
 */
export function sanitizeSvg(markup: string): string {
    return DOMPurify.sanitize(markup, { USE_PROFILES: { svg: true, svgFilters: true }, FORBID_TAGS: ["a", "style"] })
}
