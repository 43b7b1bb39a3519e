/*
 * Offers the settings for tracking progress and for the source that anime pages open with. The
 * switches need only the surrounding form. The select also combines the server status, the plugin
 * list and its own current value, from which listEpisodeSources builds the options again on each
 * render.
 */
import { useListAnimeEntryEpisodeTabExtensions } from "@/core/api/extensions"
import { useServerStatus } from "@/core/state/server-status"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsCard } from "../../settings-card"
import { listEpisodeSources } from "./episode-sources"

export function EpisodesCard() {
    const status = useServerStatus()
    // Undefined until the plugins are loaded, and an empty list is used meanwhile. A selected
    // plugin is then listed as "Unavailable plugin" until the response brings its label.
    const { data: extensions } = useListAnimeEntryEpisodeTabExtensions()
    // Watches the select's own value, so the option for a removed plugin stays while it's selected
    // and disappears once another source is picked.
    const chosen: string | undefined = useWatch({ name: "defaultPlaybackSource" })
    return (
        <SettingsCard title="Episodes">
            <Field.Switch
                side="right"
                name="autoUpdateProgress"
                label="Automatically update progress"
                help="If enabled, your progress will be automatically updated when you watch 80% of an episode."
                moreHelp="Only applies to desktop and integrated players."
            />
            <Field.Switch
                side="right"
                name="enableWatchContinuity"
                label="Enable watch history"
                help="If enabled, Tovarin will remember your watch progress and resume from where you left off."
                moreHelp="Only applies to desktop and integrated players."
            />
            <div data-settings-default-episode-source>
                <Field.Select
                    name="defaultPlaybackSource"
                    label="Default episode source"
                    help="Used when opening anime pages."
                    options={listEpisodeSources(status, extensions ?? [], chosen)}
                />
            </div>
        </SettingsCard>
    )
}
