import { Alert } from "@/ui/feedback/alert"
import { ErrorBoundary, type ErrorFallbackProps } from "@/ui/feedback/error-boundary"
import { Select } from "@/ui/fields/select"
import type { MangaEntryChapterData } from "./use-manga-entry-chapter-data"

interface ChapterFilterSelectsProps {
    mediaId: number
    source: MangaEntryChapterData
}

/** Lets the user filter the chapters by scanlator and language, if the source supports these filters. */
export function ChapterFilterSelects(props: ChapterFilterSelectsProps) {
    return (
        <ErrorBoundary key={props.source.selectedProvider} fallback={FailedFilters}>
            <Selects {...props} />
        </ErrorBoundary>
    )
}

function Selects({ mediaId, source }: ChapterFilterSelectsProps) {
    const { selectedExtension, selectedFilters, setSelectedScanlator, setSelectedLanguage } = source
    const { supportsMultiScanlator, supportsMultiLanguage } = selectedExtension?.settings ?? {}
    if (!supportsMultiScanlator && !supportsMultiLanguage) return null
    return (
        <div data-chapter-list-header-filters-container className="flex flex-wrap gap-2 max-sm:w-full">
            {supportsMultiScanlator && (
                <Select
                    name="Scanlator"
                    leftAddon="Scanlator"
                    placeholder="All"
                    fieldClass="w-fit max-sm:grow"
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
                    fieldClass="w-fit max-sm:grow"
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
            className="w-full"
            title="Client side error"
            description={`Could not load chapter filters. Please contact the extension developer: "${error}"`}
        />
    )
}
