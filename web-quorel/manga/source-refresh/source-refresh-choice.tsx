/*
 * Lets the user pick what a source refresh should cover and starts it. The selected mode belongs
 * to the parent: the radio group reports a choice through `onChoose` and shows whatever `mode`
 * comes back. The number of installed providers decides which modes can be picked, and the start
 * button checks the same condition again, along with the preference sync and the pending request.
 * Starting sends only the mode, without media IDs, so no particular manga are singled out here.
 */
import { useAtomValue } from "jotai"
import { useListMangaProviderExtensions } from "@/core/api/extensions"
import { useStartMangaSourceRefresh } from "@/core/api/manga-chapters"
import type { MangaSourceRefreshMode } from "@/core/records/manga"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { RadioGroup } from "@/ui/fields/radio-group"
import { mangaPreferencesSyncedAtom } from "../preferences/manga-preferences"
import { SourceRefreshFooter } from "./source-refresh-footer"
import { SOURCE_REFRESH_SEARCH_MODES } from "./source-refresh-job"

/**
 * Typed by mode, so adding a mode without a title and description fails to compile. The options
 * are built with `Object.entries`, so the order here is the order on screen.
 */
const MODES: { [Mode in MangaSourceRefreshMode]: { title: string; description: string } } = {
    refresh_selected: {
        title: "Refresh selected sources",
        description: "Update manga that already have a saved source.",
    },
    find_missing: {
        title: "Find missing sources",
        description: "Search every installed provider for manga without a source.",
    },
    refresh_and_find: {
        title: "Refresh and find missing",
        description: "Update saved sources, then search for missing ones.",
    },
    reevaluate_all: {
        title: "Re-evaluate all sources",
        description: "Compare every installed provider and allow saved sources to change.",
    },
}

interface SourceRefreshChoiceProps {
    /**
     * May be a mode that is impossible at the moment, for instance once no provider is installed,
     * hence the extra check on the start button.
     */
    mode: MangaSourceRefreshMode
    onChoose: (mode: MangaSourceRefreshMode) => void
    onClose: () => void
}

export function SourceRefreshChoice({ mode, onChoose, onClose }: SourceRefreshChoiceProps) {
    const { data: providers } = useListMangaProviderExtensions()
    // Keeps the start button disabled until the preferences have synced, whichever mode is chosen.
    const areChoicesSynced = useAtomValue(mangaPreferencesSyncedAtom)
    const { mutate: start, isPending } = useStartMangaSourceRefresh()
    // A list that hasn't loaded yet counts as 0, which keeps the search modes disabled.
    const providerCount = providers?.length ?? 0
    // Without providers only `refresh_selected` remains: with a count of 0, `find_missing` is
    // among the search modes and gives false, while `refresh_selected` isn't and gives true. A
    // single provider is enough to allow every mode.
    const isPossible = (each: MangaSourceRefreshMode) =>
        providerCount > 0 || !SOURCE_REFRESH_SEARCH_MODES.includes(each)

    return (
        <>
            <p className="flex flex-wrap justify-between gap-x-4 text-muted text-sm">
                <span>
                    {providerCount} installed {providerCount === 1 ? "provider" : "providers"}
                </span>
                <span>Current and re-reading manga only</span>
            </p>
            <RadioGroup
                aria-label="What to refresh"
                value={mode}
                onValueChange={(chosen) => onChoose(chosen as MangaSourceRefreshMode)}
                stackClass="space-y-3"
                itemContainerClass="items-start"
                options={Object.entries(MODES).map(([value, { title, description }]) => ({
                    value,
                    disabled: !isPossible(value as MangaSourceRefreshMode),
                    label: (
                        <>
                            <span className="block font-medium">{title}</span>
                            <span className="block text-muted">{description}</span>
                        </>
                    ),
                }))}
            />
            {mode === "reevaluate_all" && (
                <Alert
                    intent="warning"
                    description="Existing source selections may be replaced when another provider has more distinct chapters."
                />
            )}
            {!areChoicesSynced && (
                <Alert intent="info" description="Waiting for server-backed manga preferences to finish syncing." />
            )}
            {providerCount === 0 && (
                <Alert
                    intent="warning"
                    description="Install a manga provider to search for missing or alternative sources."
                />
            )}
            <SourceRefreshFooter>
                <Button intent="gray-subtle" onClick={onClose}>
                    Cancel
                </Button>
                <Button
                    loading={isPending}
                    disabled={isPending || !areChoicesSynced || !isPossible(mode)}
                    onClick={() => start({ mode })}
                >
                    Start refresh
                </Button>
            </SourceRefreshFooter>
        </>
    )
}
