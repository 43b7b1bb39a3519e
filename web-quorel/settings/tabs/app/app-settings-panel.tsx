/*
 * Arranges the app settings tab from top to bottom. The header, the AniList warning and the first
 * two cards are rendered directly, and the remaining cards are left to DeferredContent. No props
 * are passed down: the cards get their values from the surrounding form or from shared state, so
 * this panel must be inside the settings form.
 */
import { DeferredContent } from "../../deferred-content"
import { SettingsSaveButton } from "../../frame/settings-save-button"
import { AnilistDownAlert } from "./anilist-down-alert"
import { AnimeCard } from "./anime-card"
import { AppTabHeader } from "./app-tab-header"
import { EpisodesCard } from "./episodes-card"
import { MetadataCard } from "./metadata-card"
import { OfflineModeCard } from "./offline-mode-card"
import { ServerCard } from "./server-card"
import { ShortcutsCard } from "./shortcuts-card"
import { ExtensionsCard, LocalAccountCard } from "./small-cards"
import { UpdatesCard } from "./updates-card"

export function AppSettingsPanel() {
    // The save button shares the deferred block with the later cards, which keeps it below them.
    return (
        <>
            <AppTabHeader />
            <AnilistDownAlert />
            <EpisodesCard />
            <AnimeCard />
            <DeferredContent>
                <ExtensionsCard />
                <LocalAccountCard />
                <OfflineModeCard />
                <MetadataCard />
                <UpdatesCard />
                <ServerCard />
                <ShortcutsCard />
                <SettingsSaveButton />
            </DeferredContent>
        </>
    )
}
