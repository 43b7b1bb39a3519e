import { Radio } from "lucide-react"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { ToggleLockFilesButton } from "@/entry/files/toggle-lock-files-button"
import { OfflineDataToggleButton } from "@/entry/media/offline-data-toggle-button"
import { useEntryPageView } from "@/entry/page/entry-page-view"
import { TorrentSearchButton } from "@/entry/places"
import { PluginAnimePageButtons } from "@/extensions/places"
import { useCovenaStatus } from "@/playback/covena/covena-state"
import { AnimeEntryAutoDownloaderButton } from "./anime-entry-auto-downloader-button"
import { AnimeEntryDropdownMenu } from "./anime-entry-dropdown-menu"
import { AnimeEntrySilenceButton } from "./anime-entry-silence-button"
import type { getEntryActions } from "./entry-offers"

interface AnimeEntryActionsProps {
    entry: AnimeEntry
    details?: AnilistAnimeDetails | null
    offers: ReturnType<typeof getEntryActions>
}

export function AnimeEntryActions({ entry, details, offers }: AnimeEntryActionsProps) {
    const { setView } = useEntryPageView()
    const { media, libraryData } = entry
    const mediaId = entry.mediaId ?? 0
    return (
        <div
            data-anime-meta-section-buttons-row
            className="flex flex-wrap items-center justify-center gap-2 lg:justify-start"
        >
            <AnimeEntryDropdownMenu entry={entry} details={details} offers={offers} />
            <AnimeEntryAutoDownloaderButton entry={entry} size="md" />
            {offers.handlesFiles && (
                <>
                    <OfflineDataToggleButton mediaId={mediaId} type="anime" size="md" />
                    <AnimeEntrySilenceButton mediaId={mediaId} size="md" />
                    <ToggleLockFilesButton
                        mediaId={mediaId}
                        allFilesLocked={libraryData?.allFilesLocked === true}
                        size="md"
                    />
                </>
            )}
            {offers.searchesTorrents && <TorrentSearchButton entry={entry} onClick={() => setView("library")} />}
            {offers.namesHost && <SharedBy />}
            {media && <PluginAnimePageButtons media={media} />}
        </div>
    )
}

function SharedBy() {
    const host = useCovenaStatus()?.hostConnectionStatus?.username
    return (
        <p className="flex h-9 items-center gap-2 rounded-lg border px-3 text-sm">
            <Radio aria-hidden="true" className="size-4 text-brand motion-safe:animate-pulse" />
            <span>
                Shared by <b className="font-semibold">{host}</b>
            </span>
        </p>
    )
}
