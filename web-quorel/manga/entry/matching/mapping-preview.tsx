import type { ReactNode } from "react"
import type { MangaMappingPreview, MangaSearchResult } from "@/core/records/manga"

interface MappingPreviewProps {
    result: MangaSearchResult
    preview: MangaMappingPreview
}

/** Contains only `span` elements, because the confirmation dialog renders the preview inside a paragraph. */
export function MappingPreview({ result, preview }: MappingPreviewProps) {
    const { chapterCount, latest, languages, scanlators } = preview
    return (
        <span className="block space-y-3">
            <span className="block">Match this entry to {result.title}?</span>
            <span className="grid grid-cols-2 gap-2">
                <Figure name="Distinct chapters">{chapterCount}</Figure>
                <Figure name="Latest chapter">{latest || "Unknown"}</Figure>
            </span>
            {!!languages?.length && <span className="block text-muted text-sm">Languages: {languages.join(", ")}</span>}
            {!!scanlators?.length && (
                <span className="block text-muted text-sm">Scanlators: {scanlators.join(", ")}</span>
            )}
        </span>
    )
}

function Figure({ name, children }: { name: string; children: ReactNode }) {
    return (
        <span className="block rounded-lg border px-3 py-2">
            <span className="block text-muted text-xs">{name}</span>
            <span className="font-semibold text-lg tabular-nums">{children}</span>
        </span>
    )
}
