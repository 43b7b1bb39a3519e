import type { LocalFile, LocalFileParsedInfo } from "@/core/records/local-file"

type Part = "title" | "episode" | "season" | "part" | "episodeTitle"

/** Parts with `isOfFolders` are also read from folder names. */
const PARTS: { part: Part; label: string; isOfFolders?: boolean }[] = [
    { part: "title", label: "Title", isOfFolders: true },
    { part: "episode", label: "Episode" },
    { part: "season", label: "Season", isOfFolders: true },
    { part: "part", label: "Part", isOfFolders: true },
    { part: "episodeTitle", label: "Episode Title" },
]

/** Shows what the scanner has read from the names of a file and its folders. */
export function ParsedNames({ file: { parsedInfo, parsedFolderInfo } }: { file: LocalFile }) {
    return (
        <dl className="space-y-1">
            {PARTS.map(({ part, label, isOfFolders }) => (
                <div key={part} className="flex gap-2">
                    <dt className="w-28 shrink-0 text-muted text-xs uppercase leading-5">{label}</dt>
                    <dd className="wrap-anywhere min-w-0">
                        {[parsedInfo?.[part] ?? "", ...(isOfFolders ? partsOf(parsedFolderInfo, part) : [])]
                            .map((value) => `"${value}"`)
                            .join(", ")}
                    </dd>
                </div>
            ))}
        </dl>
    )
}

function partsOf(folders: LocalFileParsedInfo[] | null | undefined, part: Part): string[] {
    return folders?.flatMap((folder) => folder[part] || []) ?? []
}
