import { cn } from "@/ui/foundation/class-names"
import { LevelDot } from "../viewer/level-marks"
import { getMemberText } from "../viewer/member-text"
import { OpenableRow } from "../viewer/open-rows"
import { ScanLogDataGrid } from "./scan-log-data-grid"
import type { ScanLogLine } from "./scan-log-line"

const TONES = new Map([
    ["error", "text-red-300"],
    ["warn", "text-orange-300"],
    ["info", "text-cyan-300"],
])

interface HydratorMembers {
    parsed?: { parsedEpisode?: unknown } | null
    hydrated?: { episode?: unknown; aniDBEpisode?: unknown } | null
    mediaTreeAnalysis?: { normalized?: unknown; error?: unknown } | null
}

export function ScanLogHydratorLine({ line: { idx, level, message, raw } }: { line: ScanLogLine }) {
    const { parsed, hydrated, mediaTreeAnalysis } = raw as HydratorMembers
    const { normalized, error } = mediaTreeAnalysis ?? {}
    return (
        <OpenableRow
            rowKey={idx}
            hasChevron={false}
            className="border-transparent"
            headerClass={cn("px-2 py-1 font-mono text-muted-highlight text-xs", TONES.get(level))}
            header={
                <>
                    <LevelDot level={level} />
                    <span className="wrap-anywhere">
                        {message}
                        {parsed && ` | Parsed: "${getMemberText(parsed.parsedEpisode) || "?"}"`}
                        {hydrated &&
                            ` → Ep: ${getMemberText(hydrated.episode)} (AniDB: ${getMemberText(hydrated.aniDBEpisode) || "—"})`}
                        {normalized !== undefined && (
                            <span className={normalized === true ? "text-green-300" : "text-orange-300"}>
                                {normalized === true ? " [normalized]" : " [not normalized]"}
                            </span>
                        )}
                        {!!error && <span className="text-red-300">{` ⚠ ${getMemberText(error)}`}</span>}
                    </span>
                </>
            }
        >
            {() => <ScanLogDataGrid data={raw} />}
        </OpenableRow>
    )
}
