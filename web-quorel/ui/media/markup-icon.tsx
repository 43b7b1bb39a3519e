import { useMemo } from "react"
import { cn } from "@/ui/foundation/class-names"
import { sanitizeSvg } from "@/ui/foundation/sanitize-svg"

export interface MarkupIconProps {
    /** SVG, from anywhere. */
    markup: string
    className?: string
}

/** An icon that a plugin sent as text. The wrapper takes no box of its own; the drawing takes its size and margins. */
export function MarkupIcon({ markup, className }: MarkupIconProps) {
    const drawing = useMemo(() => ({ __html: sanitizeSvg(markup) }), [markup])
    return (
        <span
            aria-hidden="true"
            className={cn("contents *:m-[inherit] *:size-[inherit] *:shrink-0", className)}
            // biome-ignore lint/security/noDangerouslySetInnerHtml: sanitised
            dangerouslySetInnerHTML={drawing}
        />
    )
}
