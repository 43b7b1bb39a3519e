import { cn } from "@/ui/foundation/class-names"

/** Frames per second at which a bar has full height. */
const FULL = 26
const SMOOTH = 22
const BEARABLE = 18

/** Bar chart of the latest frame rates, oldest first. */
export function VideoCoreFpsHistory({ history }: { history: number[] }) {
    if (history.length === 0) return null
    return (
        <div className="flex h-6 items-end gap-px">
            {history.map((framesPerSecond, index) => (
                <div
                    // biome-ignore lint/suspicious/noArrayIndexKey: a bar is identified by its position
                    key={index}
                    title={`${framesPerSecond.toFixed(1)} fps`}
                    className={cn("w-1", colorOf(framesPerSecond))}
                    style={{ height: `${Math.min(framesPerSecond / FULL, 1) * 100}%` }}
                />
            ))}
        </div>
    )
}

function colorOf(framesPerSecond: number): string {
    if (framesPerSecond >= SMOOTH) return "bg-green-400"
    return framesPerSecond >= BEARABLE ? "bg-orange-400" : "bg-red-400"
}
