import type { ReactNode } from "react"
import type { Extension } from "@/core/records/extension"
import { cn } from "@/ui/foundation/class-names"
import { Popover } from "@/ui/overlays/popover"
import { ExtensionIcon } from "../extension-icon"

interface ExtensionCardFrameProps {
    extension?: Extension | null
    title: ReactNode
    /** Shown below the title. */
    children?: ReactNode
    badges: ReactNode
    /** Buttons in the top right corner. */
    controls?: ReactNode
    className?: string
}

export function ExtensionCardFrame({
    extension,
    title,
    children,
    badges,
    controls,
    className,
}: ExtensionCardFrameProps) {
    return (
        <article className={cn("flex min-w-0 flex-col gap-3 rounded-xl border bg-paper p-4", className)}>
            <div className="flex gap-3">
                <ExtensionIcon extension={extension} />
                <div className="min-w-0 flex-1 space-y-1">
                    <h3 className="truncate font-semibold text-[0.9375rem]">{title}</h3>
                    {children}
                </div>
                {controls}
            </div>
            <div className="mt-auto flex flex-wrap gap-1.5 *:block *:max-w-full *:content-center *:truncate">
                {badges}
            </div>
        </article>
    )
}

/** Shows the beginning of a description. A click opens the full text. */
export function ExtensionDescription({ lines = 1, children }: { lines?: 1 | 2; children?: string | null }) {
    if (!children) return null
    return (
        <Popover
            trigger={
                <button
                    type="button"
                    className="block w-full cursor-pointer rounded-sm text-left text-muted text-sm transition-colors focus-ring hover:text-foreground"
                >
                    {/* Safari doesn't clamp the lines of a button. */}
                    <span className={lines === 1 ? "line-clamp-1" : "line-clamp-2"}>{children}</span>
                </button>
            }
        >
            <p className="text-sm">{children}</p>
        </Popover>
    )
}
