import { EyeOff, Search, Sparkles } from "lucide-react"
import { useState } from "react"
import { useFetchAnimeEntrySuggestions, useSubmitAnimeEntryManualMatch } from "@/core/api/file-matching"
import { useUpdateLocalFiles } from "@/core/api/localfiles"
import { success } from "@/core/api/success-steps"
import { toast } from "@/core/browser/toast"
import type { UnmatchedGroup } from "@/core/records/library-collection"
import { FilepathSelector } from "@/entry/files/filepath-selector"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { NumberInput } from "@/ui/fields/number-input"
import { AnimeSuggestions } from "./anime-suggestions"
import { sortByEpisode } from "./files-by-episode"
import { useAnimePicker } from "./use-anime-picker"
import { useHasCustomSources } from "./use-has-custom-sources"

const ID_FORMAT: Intl.NumberFormatOptions = { useGrouping: false, maximumFractionDigits: 0 }
const NO_SUGGESTIONS_DELAY = 500

export interface UnmatchedGroupFormProps {
    group: UnmatchedGroup
    onDone: () => void
}

/** Matches the files of one group to an anime, or ignores them. */
export function UnmatchedGroupForm({ group, onDone }: UnmatchedGroupFormProps) {
    const files = sortByEpisode(group.localFiles)
    const allPaths = files.flatMap(({ path }) => path ?? [])
    // Until the user changes the selection, all files are selected, including those that are added later.
    const [ticked, setTicked] = useState<string[]>()
    const paths = ticked ? allPaths.filter((path) => ticked.includes(path)) : allPaths

    const [mediaId, setMediaId] = useState(0)
    const searchAnime = useAnimePicker(setMediaId)
    const suggestions = useFetchAnimeEntrySuggestions()
    const matching = useSubmitAnimeEntryManualMatch()
    const ignoring = useUpdateLocalFiles(success("Files ignored"))
    const isBusy = matching.isPending || ignoring.isPending

    function fetchSuggestions() {
        suggestions.mutate(
            { dir: group.dir ?? "" },
            {
                onSuccess: (found) => {
                    if (found?.length) return
                    setTimeout(
                        () => toast.warning("No suggestions found, try searching manually"),
                        NO_SUGGESTIONS_DELAY,
                    )
                },
            },
        )
    }

    function match() {
        if (mediaId > 0 && paths.length > 0) matching.mutate({ paths, mediaId }, { onSuccess: onDone })
    }

    function ignore() {
        if (paths.length > 0) ignoring.mutate({ paths, action: "ignore" }, { onSuccess: onDone })
    }

    return (
        <>
            <div className="flex items-end gap-2">
                <NumberInput
                    label={useHasCustomSources() ? "Media ID" : "AniList ID"}
                    value={mediaId || null}
                    onValueChange={setMediaId}
                    formatOptions={ID_FORMAT}
                    fieldClass="max-w-60"
                />
                <Button
                    intent="white"
                    size="lg"
                    disabled={isBusy || !(mediaId > 0)}
                    loading={matching.isPending}
                    onClick={match}
                >
                    Match selection
                </Button>
            </div>
            <FilepathSelector
                className="max-h-[50dvh] shrink-0"
                allFilepaths={allPaths}
                filepaths={paths}
                onFilepathSelected={setTicked}
            />
            <div className="flex flex-wrap items-center gap-2">
                <Button
                    intent="primary-link"
                    size="sm"
                    className="px-0"
                    leftIcon={<Sparkles />}
                    disabled={suggestions.isPending}
                    onClick={fetchSuggestions}
                >
                    Fetch suggestions
                </Button>
                <Button
                    intent="gray-subtle"
                    size="sm"
                    leftIcon={<Search />}
                    onClick={() => searchAnime(files[0]?.parsedFolderInfo?.[0]?.title ?? "")}
                >
                    Search on AniList
                </Button>
                <Button
                    intent="warning-subtle"
                    size="sm"
                    rounded
                    className="ml-auto"
                    leftIcon={<EyeOff />}
                    disabled={isBusy}
                    onClick={ignore}
                >
                    Ignore selection
                </Button>
            </div>
            {suggestions.isPending ? (
                <LoadingSpinner />
            ) : (
                !!suggestions.data?.length && (
                    <AnimeSuggestions anime={suggestions.data} chosenId={mediaId} onChoose={setMediaId} />
                )
            )}
        </>
    )
}
