import { useMemo } from "react"
import { cn } from "@/ui/foundation/class-names"
import { sanitizeSvg } from "@/ui/foundation/sanitize-svg"

export interface MarkupIconProps {
    /** SVG from any source. It's sanitized before use. */
    markup: string
    className?: string
}

/**
 * An icon that a plugin sent as SVG markup. Its own styles can't move or enlarge it, otherwise it could cover the page.
 */
export function MarkupIcon({ markup, className }: MarkupIconProps) {
    const drawing = useMemo(() => ({ __html: sanitizeSvg(markup) }), [markup])
    return (
        <span
            aria-hidden="true"
            className={cn("flex shrink-0 items-center justify-center contain-paint *:m-0! *:size-full!", className)}
            // biome-ignore lint/security/noDangerouslySetInnerHtml: `sanitizeSvg` has removed all scripts
            dangerouslySetInnerHTML={drawing}
        />
    )
}
