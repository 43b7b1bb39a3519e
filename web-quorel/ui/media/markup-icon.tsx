import { useMemo } from "react"
import { cn } from "@/ui/foundation/class-names"
import { sanitizeSvg } from "@/ui/foundation/sanitize-svg"

export interface MarkupIconProps {
    /** SVG, from anywhere. */
    markup: string
    className?: string
}

/** An icon that a plugin sent as text. It stays in its place, whatever styles it brings: it could cover the page. */
export function MarkupIcon({ markup, className }: MarkupIconProps) {
    const drawing = useMemo(() => ({ __html: sanitizeSvg(markup) }), [markup])
    return (
        <span
            aria-hidden="true"
            className={cn("flex shrink-0 items-center justify-center contain-paint *:m-0! *:size-full!", className)}
            // biome-ignore lint/security/noDangerouslySetInnerHtml: sanitised
            dangerouslySetInnerHTML={drawing}
        />
    )
}
