import type { ReactNode, Ref } from "react"
import { cn } from "@/ui/foundation/class-names"

interface FileTreeChoiceProps {
    ref?: Ref<HTMLButtonElement>
    /** "mixed" if only some of a folder's files are selected. */
    isChosen: boolean | "mixed"
    hasDot?: boolean
    isDimmed?: boolean
    onChoose: () => void
    children: ReactNode
}

/** A button that selects a file, or the files in a folder. */
export function FileTreeChoice({ ref, isChosen, hasDot, isDimmed, onChoose, children }: FileTreeChoiceProps) {
    return (
        <button
            ref={ref}
            type="button"
            aria-pressed={isChosen}
            onClick={onChoose}
            className={cn(
                "flex w-full min-w-0 cursor-pointer items-center gap-3 rounded-md px-2.5 py-1.5 text-left text-sm transition focus-ring hover:bg-subtle",
                isChosen === "mixed" && "bg-subtle",
                isChosen === true && "bg-subtle-highlight text-white hover:bg-subtle-highlight",
                isDimmed && "opacity-60 hover:opacity-100 focus-visible:opacity-100",
            )}
        >
            <span className="wrap-anywhere min-w-0 flex-1">{children}</span>
            {hasDot && isChosen && (
                <span className={cn("size-2 shrink-0 rounded-full bg-brand", isChosen === "mixed" && "opacity-40")} />
            )}
        </button>
    )
}
