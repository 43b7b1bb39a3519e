import { useMemo } from "react"
import { cn } from "@/ui/foundation/class-names"
import { SearchableList } from "../../viewer/searchable-list"
import { getServerLineLevel } from "../server-log-events"
import type { ReportListProps } from "./report-list"

const LOOKS = new Map([
    ["error", "bg-red-500/10 text-red-300"],
    ["warn", "bg-orange-500/10 text-orange-300"],
])

export function ReportServerLogsTab({ text, ...list }: ReportListProps & { text: string }) {
    const lines = useMemo(
        () =>
            text
                .split("\n")
                .filter(Boolean)
                .map((line) => ({ line })),
        [text],
    )
    return (
        <SearchableList
            {...list}
            items={lines}
            getTexts={getTexts}
            placeholder="Search server logs..."
            unit="lines"
            rowHeight={24}
        >
            {({ line }) => (
                <p
                    className={cn(
                        "wrap-anywhere select-text rounded-sm px-2 py-1 font-mono text-muted-highlight text-xs",
                        LOOKS.get(getServerLineLevel(line)),
                    )}
                >
                    {line}
                </p>
            )}
        </SearchableList>
    )
}

function getTexts({ line }: { line: string }): string[] {
    return [line]
}
