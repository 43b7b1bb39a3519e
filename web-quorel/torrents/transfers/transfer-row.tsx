import type { ReactNode } from "react"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { cn } from "@/ui/foundation/class-names"

const TONES = {
    moving: { row: "bg-green-500/8", bar: "bg-green-400" },
    paused: { row: "bg-subtle", bar: "bg-gray-500" },
    broken: { row: "bg-red-500/10", bar: "bg-red-400" },
    unclear: { row: "", bar: "bg-orange-700" },
    quiet: { row: "", bar: "bg-gray-300" },
}

export type TransferTone = keyof typeof TONES

interface TransferRowProps {
    tone: TransferTone
    name: ReactNode
    /** Content of the line below the name. */
    details: ReactNode
    /** In percent. The progress bar is hidden if undefined. */
    progress?: number
    /** Content at the end of the row, such as buttons. */
    children: ReactNode
}

/** A torrent in the list of a torrent client or debrid service. */
export function TransferRow({ tone, name, details, progress, children }: TransferRowProps) {
    const { row, bar } = TONES[tone]
    return (
        <div data-transfer-row className="pb-1">
            <div
                className={cn(
                    "flex flex-wrap items-center gap-x-3 gap-y-1 rounded-lg px-3 py-2.5 sm:grid sm:grid-cols-[minmax(0,1fr)_auto] sm:gap-x-6 sm:px-4",
                    row,
                )}
            >
                <div
                    className={cn(
                        "basis-full truncate font-semibold text-[0.9375rem] no-hover:whitespace-normal no-hover:wrap-anywhere",
                        tone === "paused" && "opacity-60",
                    )}
                >
                    {name}
                </div>
                <p className="flex-[1_1_12rem] text-muted-highlight text-xs tabular-nums leading-5">{details}</p>
                <div
                    className={cn(
                        "ml-auto flex items-center justify-end gap-1 sm:col-start-2 sm:row-start-1 sm:min-w-26",
                        progress === undefined ? "sm:row-span-2" : "sm:row-span-3",
                    )}
                >
                    {children}
                </div>
                {progress !== undefined && (
                    <ProgressBar aria-label="Progress" size="xs" value={progress} indicatorClass={bar} />
                )}
            </div>
        </div>
    )
}
