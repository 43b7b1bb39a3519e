/*
 * Renders one log entry as a list item: local time, colored level and message in a line, with the
 * logged values in a scrollable block below. The values become text through formatDebugValues, and
 * an empty result leaves the block out.
 */
import { memo } from "react"
import { cn } from "@/ui/foundation/class-names"
import { formatDebugValues, type PluginDebugLogEntry } from "./plugin-debug-log"

/**
 * Levels without an entry here, such as "log", fall back to NEUTRAL_LOOK.
 */
const LEVEL_LOOKS = new Map([
    ["error", "bg-red-500/15 text-red-300"],
    ["warn", "bg-yellow-500/15 text-yellow-300"],
    ["info", "bg-sky-500/15 text-sky-300"],
    ["debug", "bg-violet-500/15 text-violet-300"],
])

const NEUTRAL_LOOK = "bg-subtle text-muted-highlight"

/**
 * Skips rendering while the entry is the same object. usePluginDebugLogs keeps the existing entry
 * objects when it appends a line, so older rows needn't format their values again.
 */
export const PluginDebugLogRow = memo(function PluginDebugLogRow({ entry }: { entry: PluginDebugLogEntry }) {
    const { level, message, at } = entry
    const values = formatDebugValues(entry.values)
    return (
        <li className="flex flex-col gap-2 border-b px-4 py-2 last:border-b-0">
            <div className="flex items-baseline gap-3">
                <time className="shrink-0 text-muted text-xs tabular-nums">{new Date(at).toLocaleTimeString()}</time>
                <span
                    className={cn(
                        "w-14 shrink-0 rounded-sm py-0.5 text-center font-semibold text-2xs uppercase",
                        LEVEL_LOOKS.get(level) ?? NEUTRAL_LOOK,
                    )}
                >
                    {level}
                </span>
                <span className="wrap-anywhere min-w-0 whitespace-pre-wrap font-mono text-xs">{message}</span>
            </div>
            {values && (
                <pre className="wrap-anywhere max-h-52 overflow-y-auto whitespace-pre-wrap rounded-md bg-black/40 p-2 font-mono text-muted-highlight text-xs">
                    {values}
                </pre>
            )}
        </li>
    )
})
