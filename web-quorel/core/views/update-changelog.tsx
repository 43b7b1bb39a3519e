import { TriangleAlert } from "lucide-react"
import { cn } from "@/ui/foundation/class-names"
import { useGetChangelog } from "../api/releases"
import type { LatestUpdate } from "../records/app-update"
import { getNoteKind, getReleaseNoteLines } from "./release-notes"

const LINE_LOOK = {
    critical: "font-bold text-red-300",
    highlight: "text-white",
    ordinary: "",
    detail: "pl-8 text-xs opacity-75",
}

const BOX = "flex flex-col gap-1.5 overflow-y-auto rounded-xl border bg-paper px-5 py-4"

/** Shows the notes of the new release and of the releases that the user has skipped. */
export function UpdateChangelog({ updateData }: { updateData: LatestUpdate | null | undefined }) {
    const lines = getReleaseNoteLines(updateData)
    const { data: missedReleases } = useGetChangelog(
        updateData?.release?.version ?? "",
        updateData?.current_version ?? "",
    )

    return (
        <>
            <section className={cn(BOX, "max-h-[70vh] text-sm")}>
                {lines.some((line) => getNoteKind(line) === "critical") && (
                    <p className="mb-2 font-bold text-red-300">This update includes a critical patch</p>
                )}
                <h3 className="mb-1 font-semibold text-base">What's new?</h3>
                <NoteLines lines={lines} />
            </section>
            {!!missedReleases?.length && (
                <>
                    <h3 className="text-center font-bold text-sm">Other updates you've missed</h3>
                    <section className={cn(BOX, "max-h-[40vh] text-xs")}>
                        {missedReleases.map(({ version, lines }) => (
                            <div key={version} className="not-first:mt-3 flex flex-col gap-1">
                                <h4 className="text-center font-bold text-sm">{version}</h4>
                                <NoteLines lines={lines ?? []} />
                            </div>
                        ))}
                    </section>
                </>
            )}
        </>
    )
}

function NoteLines({ lines }: { lines: string[] }) {
    return lines.map((line, index) => {
        const kind = getNoteKind(line)
        return (
            <p
                // biome-ignore lint/suspicious/noArrayIndexKey: lines can be equal, and their order never changes
                key={index}
                className={cn("-indent-4 wrap-anywhere whitespace-pre-wrap pl-4 text-muted-highlight", LINE_LOOK[kind])}
            >
                {line}
                {kind === "critical" && <TriangleAlert className="ml-1 inline size-4" />}
            </p>
        )
    })
}
