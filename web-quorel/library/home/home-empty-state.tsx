import { useAtomValue, useSetAtom } from "jotai"
import type { HomeItem } from "@/core/records/home-item"
import { useAnilistAnimeMediaList } from "@/core/state/anilist-anime-collection"
import { useServerStatus } from "@/core/state/server-status"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { BUTTON_STYLES, Button } from "@/ui/feedback/button"
import { AppLink } from "@/ui/navigation/app-link"
import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import { DiscoverPageHeader, DiscoverTrendingCarousel } from "../places"
import { homeDiscoverHeaderTypeAtom } from "./home-discover-header-type"
import { isHeaderItem } from "./home-layout"
import { homeSettingsModalOpenAtom } from "./home-settings-modal-state"
import { HomeToolbar } from "./home-toolbar"
import { LibraryDialogs } from "./library-dialogs"

/**
 * Shown instead of the home screen's items if the library is empty and every item needs the library. Suggests a next
 * step and shows trending anime.
 */
export function HomeEmptyState({ layout, library }: { layout: HomeItem[]; library: LibraryCollectionViewModel }) {
    const headerType = useAtomValue(homeDiscoverHeaderTypeAtom)
    return (
        <div data-home-screen="no-entries">
            <h1 className="sr-only">Home</h1>
            <DiscoverPageHeader feed={headerType} />
            <HomeToolbar library={library} isRaised={layout.slice(0, 1).some(isHeaderItem)} />
            <div className="relative z-5 flex flex-col items-center gap-6 px-gutter py-[18vh] text-center">
                <h2>Your home screen is empty</h2>
                <NextStep />
            </div>
            <section className="relative z-5 space-y-stack px-gutter">
                <h2 className="font-semibold text-2xl">Trending Right Now</h2>
                <DiscoverTrendingCarousel />
            </section>
            <div data-home-screen-item-divider className="h-8" />
            <LibraryDialogs library={library} />
        </div>
    )
}

function NextStep() {
    const { settings, torrentstreamSettings, debridSettings } = useServerStatus() ?? {}
    const hasCollection = !!useAnilistAnimeMediaList()?.length
    const openScanner = useSetAtom(libraryScannerModalOpenAtom)
    const openHomeSettings = useSetAtom(homeSettingsModalOpenAtom)
    const includesStreamed =
        torrentstreamSettings?.includeInLibrary ||
        debridSettings?.includeDebridStreamInLibrary ||
        settings?.library?.includeOnlineStreamingInLibrary

    if (settings?.library?.libraryPath) {
        return <Button onClick={() => openScanner(true)}>Scan your anime library</Button>
    }
    if (!hasCollection) {
        return (
            <AppLink href="/discover" className={BUTTON_STYLES.root()}>
                Add series to your collection
            </AppLink>
        )
    }
    if (!includesStreamed) {
        return <Button onClick={() => openHomeSettings(true)}>Add currently watched series to the library</Button>
    }
    return (
        <div className="space-y-1 rounded-xl border border-dashed px-8 py-6">
            <p>No series are currently being watched</p>
            <p className="text-muted text-sm">Add series to your 'Currently watching' list to get started</p>
        </div>
    )
}
