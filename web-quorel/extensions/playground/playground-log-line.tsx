import { cn } from "@/ui/foundation/class-names"

/** Class names for lines that contain the given text. The first match applies. */
const LINE_LOOKS = [
    ["|ERR|", "bg-red-500/15! text-red-100"],
    ["|WRN|", "text-orange-300"],
    ["|INF|", "text-blue-200"],
    ["|TRC|", "text-muted"],
    ["extension > (console.warn):", "text-orange-200"],
] as const

const LEVEL_TAGS = [
    ["|DBG|", "text-yellow-300"],
    ["|ERR|", "text-red-300"],
    ["|WRN|", "text-orange-300"],
    ["|INF|", "text-blue-300"],
    ["|TRC|", "text-purple-300"],
] as const

const CONSOLE_PREFIX = /extension > \(console\.(log|error|warn|info|debug)\):/

export function PlaygroundLogLine({ line }: { line: string }) {
    const look = LINE_LOOKS.find(([mark]) => line.includes(mark))?.[1]
    // Don't search for just "|": lines without a level, such as the second line of a message, may also contain it.
    const timeEnd = line.search(/ \|[A-Z]{3}\|/)
    if (timeEnd < 0) return <p className={cn("wrap-anywhere px-2 py-1", look)}>{line}</p>
    return (
        <p className={cn("wrap-anywhere px-2 py-1", look)}>
            <span className="opacity-50">{line.slice(0, timeEnd)}</span>{" "}
            {LEVEL_TAGS.filter(([tag]) => line.includes(tag)).map(([tag, color]) => (
                <span key={tag} className={color}>
                    {tag}{" "}
                </span>
            ))}
            {shortenConsolePrefix(line.split("|").slice(2).join("|"))}
        </p>
    )
}

export function shortenConsolePrefix(message: string): string {
    return message.replace(CONSOLE_PREFIX, "$1 >")
}
