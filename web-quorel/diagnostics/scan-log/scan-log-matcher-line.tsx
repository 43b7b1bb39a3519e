import type { ReactNode } from "react"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { LevelDot } from "../viewer/level-marks"
import { getMemberText } from "../viewer/member-text"
import { OpenableRow } from "../viewer/open-rows"
import { ScanLogDataGrid } from "./scan-log-data-grid"
import type { ScanLogLine } from "./scan-log-line"

type Members = { [member: string]: string }

/** Colors and texts for lines with these messages. Any other line shows its message. */
const LOOKS: { [message: string]: { tone: string; draw: (text: Members, raw: ScanLogLine["raw"]) => ReactNode } } = {
    "Best match found": {
        tone: "text-green-300",
        draw: ({ match, id, score }) => `✓ Matched → ${match} [${id}] (score: ${score})`,
    },
    "No match found": {
        tone: "text-orange-300",
        draw: ({ score }) => `✗ No match found (best score: ${score})`,
    },
    Comparison: {
        tone: "text-muted-highlight",
        draw: ({ match, id, score, titleScore, baseTitleScore, seasonPartScore, yearScore }) =>
            match && (
                <>
                    <span>vs</span>
                    <span>{match}</span>
                    <span className="text-muted">[{id}]</span>
                    <span>= {score}</span>
                    <span className="text-muted">
                        {`(title=${titleScore} base=${baseTitleScore} season=${seasonPartScore} year=${yearScore})`}
                    </span>
                </>
            ),
    },
    "Found title variations": {
        tone: "text-blue-300",
        draw: (_, { titleVariations }) =>
            Array.isArray(titleVariations) && (
                <>
                    <span>Variations:</span>
                    {[...new Set(titleVariations.map(getMemberText))].map((variation) => (
                        <Badge key={variation} size="sm" tag className="max-w-full">
                            <span className="truncate">{variation}</span>
                        </Badge>
                    ))}
                </>
            ),
    },
    "Found candidates": {
        tone: "text-muted-highlight",
        draw: ({ candidates }) => `${candidates} candidates found`,
    },
    "Extracted metadata": {
        tone: "text-muted",
        draw: ({ season, part, year }) => `season=${season} part=${part} year=${year}`,
    },
}

export function ScanLogMatcherLine({ line }: { line: ScanLogLine }) {
    const { idx, level, message = "", raw } = line
    const look = Object.hasOwn(LOOKS, message) ? LOOKS[message] : undefined
    return (
        <OpenableRow
            rowKey={idx}
            hasChevron={false}
            className="border-transparent"
            headerClass={cn(
                "flex-wrap px-2 py-1 font-mono text-xs",
                level === "error" ? "text-red-300" : (look?.tone ?? "text-muted-highlight"),
            )}
            header={
                <>
                    <LevelDot level={level} />
                    {look ? look.draw(toTexts(raw), raw) : message}
                </>
            }
        >
            {() =>
                message === "Comparison" && Array.isArray(raw.titles) ? (
                    <Comparison raw={raw} />
                ) : (
                    <ScanLogDataGrid data={raw} />
                )
            }
        </OpenableRow>
    )
}

function toTexts(raw: ScanLogLine["raw"]): Members {
    return Object.fromEntries(Object.entries(raw).map(([name, value]) => [name, getMemberText(value)]))
}

interface ScannedTitle {
    IsMain?: boolean
    Original?: string
    Season?: number
    Part?: number
    Year?: number
    Normalized?: string
    Tokens?: string[]
}

function Comparison({ raw }: { raw: ScanLogLine["raw"] }) {
    const titles = raw.titles as ScannedTitle[]
    return (
        <>
            <ScanLogDataGrid data={raw} without={["titles"]} isCompact />
            <h4 className="font-semibold text-sm">Titles ({titles.length})</h4>
            <div className="space-y-2">
                {titles.map((title, index) => (
                    // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
                    <ScanLogTitleCard key={index} title={title ?? {}} />
                ))}
            </div>
        </>
    )
}

function ScanLogTitleCard({ title }: { title: ScannedTitle }) {
    const { IsMain, Original, Season = 0, Part = 0, Year = 0, Normalized, Tokens } = title
    return (
        <div
            className={cn(
                "wrap-anywhere flex flex-wrap items-center gap-2 rounded-lg border px-3 py-2 text-xs",
                IsMain === true && "border-brand/50 bg-brand-500/10",
            )}
        >
            <span className="font-semibold">{getMemberText(Original)}</span>
            {Season > 0 && (
                <Badge size="sm" intent="blue">
                    S{Season}
                </Badge>
            )}
            {Part > 0 && <Badge size="sm">P{Part}</Badge>}
            {Year > 0 && <Badge size="sm">{Year}</Badge>}
            <span className="text-muted-highlight">→ {getMemberText(Normalized)}</span>
            {Array.isArray(Tokens) && <span className="font-mono text-muted">[{Tokens.join(", ")}]</span>}
        </div>
    )
}
