import { Alert } from "@/ui/feedback/alert"
import { ErrorBoundary, type ErrorFallbackProps } from "@/ui/feedback/error-boundary"
import { Select } from "@/ui/fields/select"
import type { MangaEntryChapterData } from "./use-manga-entry-chapter-data"

interface ChapterFilterRowProps {
    mediaId: number
    source: MangaEntryChapterData
}

/** Narrows the chapters to a scanlator and a language, where the source has several. */
export function ChapterFilterRow(props: ChapterFilterRowProps) {
    return (
        <ErrorBoundary key={props.source.selectedProvider} fallback={FailedFilters}>
            <FilterSelects {...props} />
        </ErrorBoundary>
    )
}

function FilterSelects({ mediaId, source }: ChapterFilterRowProps) {
    const { selectedExtension, selectedFilters, setSelectedScanlator, setSelectedLanguage } = source
    const { supportsMultiScanlator, supportsMultiLanguage } = selectedExtension?.settings ?? {}
    if (!supportsMultiScanlator && !supportsMultiLanguage) return null
    return (
        <div data-chapter-list-header-filters-container className="flex flex-wrap gap-2">
            {supportsMultiScanlator && (
                <Select
                    name="Scanlator"
                    leftAddon="Scanlator"
                    placeholder="All"
                    fieldClass="w-full sm:w-fit"
                    options={source.scanlatorOptions}
                    value={selectedFilters.scanlators[0] ?? ""}
                    onValueChange={(scanlator) => setSelectedScanlator({ mId: mediaId, scanlators: [scanlator] })}
                />
            )}
            {supportsMultiLanguage && (
                <Select
                    name="Language"
                    leftAddon="Language"
                    placeholder="All"
                    fieldClass="w-full sm:w-fit"
                    options={source.languageOptions}
                    value={selectedFilters.language}
                    onValueChange={(language) => setSelectedLanguage({ mId: mediaId, language })}
                />
            )}
        </div>
    )
}

function FailedFilters({ error }: ErrorFallbackProps) {
    return (
        <Alert
            intent="alert"
            title="Client side error"
            description={`Could not load chapter filters. Please contact the extension developer: "${error}"`}
        />
    )
}
