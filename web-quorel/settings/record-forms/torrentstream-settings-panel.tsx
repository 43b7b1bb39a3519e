/*
 * Draws the torrent streaming settings as one form around several cards and sections.
 * `LiveSettings` supplies the record, the panel adapts its resolution for the select, and
 * `SettingsForm` gets the schema and passes the change to the save request. The cards and sections
 * take no props: their fields are tied to the form by name, so they belong inside `SettingsForm`.
 * Dropping the torrent is a separate request that goes past the form.
 */
import { Radio } from "lucide-react"
import { z } from "zod"
import { useSaveTorrentstreamSettings } from "@/core/api/settings-record"
import { useGetTorrentstreamSettings, useTorrentstreamDropTorrent } from "@/core/api/torrentstream"
import { NO_CHOICE } from "@/core/state/settings-form"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { PortField } from "@/ui/form/port-field"
import { AutoSelectProfileButton } from "../auto-select/auto-select-profile-button"
import { ExperimentalBadge } from "../experimental-badge"
import { SettingsForm } from "../frame/settings-form"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"
import { SettingsSections } from "../tabs/settings-sections"
import { choiceSchema } from "./choice-schema"
import { LiveSettings } from "./live-settings"
import { PreferredResolutionField } from "./preferred-resolution-field"

/**
 * The keys have to match the `name` of the fields below. A default replaces undefined only: an
 * emptied port field is saved as 43213, while a stored port of 0 stays 0. `preferredResolution`
 * has no default of its own; `NO_CHOICE` comes out of `choiceSchema` as "", and "1080" comes out
 * as it is.
 */
const torrentstreamSettingsFormSchema = z.object({
    enabled: z.boolean().default(false),
    autoSelect: z.boolean().default(false),
    preferredResolution: choiceSchema,
    includeInLibrary: z.boolean().default(false),
    preloadNextStream: z.boolean().default(false),
    torrentClientHost: z.string().default(""),
    torrentClientPort: z.number().default(43213),
    disableIPV6: z.boolean().default(false),
    slowSeeding: z.boolean().default(false),
    disableAcceleratedStartup: z.boolean().default(false),
    streamUrlAddress: z.string().default(""),
    downloadDir: z.string().default(""),
})

/**
 * The header is outside `LiveSettings`, so it is there at once, while the form waits for the
 * record.
 */
export function TorrentstreamSettingsPanel() {
    const { mutateAsync: save } = useSaveTorrentstreamSettings()
    // An empty or missing resolution is given to the form as `NO_CHOICE`, so that "Highest" is
    // selected, and the schema reverses this on saving. `downloadDir` is listed in
    // `existingDirectories` here and marked `shouldExist` at its field, so renaming it means
    // changing both places as well as the schema.
    return (
        <>
            <SettingsPageHeader
                title="Torrent Streaming"
                description="Configure torrent streaming settings"
                icon={Radio}
            />
            <LiveSettings request={useGetTorrentstreamSettings()}>
                {(settings) => (
                    <SettingsForm
                        name="torrentstream"
                        schema={torrentstreamSettingsFormSchema}
                        existingDirectories={["downloadDir"]}
                        stored={{ ...settings, preferredResolution: settings.preferredResolution || NO_CHOICE }}
                        save={(change) => save(change)}
                    >
                        <SettingsCard>
                            <Field.Switch side="right" name="enabled" label="Enable" />
                        </SettingsCard>
                        <SettingsCard title="Home Screen">
                            <Field.Switch
                                side="right"
                                name="includeInLibrary"
                                label="Include streaming in anime lists"
                                help="Show currently watching streaming titles in your anime lists."
                            />
                        </SettingsCard>
                        <AutoSelectCard />
                        <SettingsSections
                            sections={[
                                { value: "client", title: "Torrent Client", content: <TorrentClientFields /> },
                                { value: "advanced", title: "Advanced", content: <AdvancedFields /> },
                            ]}
                        />
                        <div className="flex items-center justify-between gap-4">
                            <SettingsSaveButton />
                            <DropTorrentButton />
                        </div>
                    </SettingsForm>
                )}
            </LiveSettings>
        </>
    )
}

/**
 * Sends its own request straight away, and neither saves nor discards the edits in the form around
 * it.
 */
function DropTorrentButton() {
    const { mutate: drop, isPending } = useTorrentstreamDropTorrent()
    // The button is disabled while the request runs, so a second click can't send another one.
    return (
        <Button intent="alert-subtle" disabled={isPending} onClick={() => drop()}>
            Drop torrent
        </Button>
    )
}

/**
 * The switches and the resolution are fields of the surrounding form and are saved with it. The
 * resolution can be edited while auto-select is off, since nothing in this card depends on that
 * switch.
 */
function AutoSelectCard() {
    return (
        <SettingsCard title="Auto-select">
            <Field.Switch
                side="right"
                name="autoSelect"
                label="Enable"
                help="Let Tovarin find the best torrent automatically."
            />
            <PreferredResolutionField name="preferredResolution" />
            <AutoSelectProfileButton />
            <Field.Switch
                side="right"
                name="preloadNextStream"
                label={
                    <>
                        Preload next episode <ExperimentalBadge title="Unstable" />
                    </>
                }
                help="Starts downloading the next episode in the background."
                moreHelp="This feature is only partially implemented. Do not rely on it working correctly."
            />
        </SettingsCard>
    )
}

/**
 * Has to be a component of its own, because `useWatch` reads the form it is rendered in. The panel
 * renders that form itself and so is outside of it, where the hook would find no form.
 */
function TorrentClientFields() {
    // Follows the value in the form, saved or not, so turning on slow seeding disables the switch
    // for accelerated startup at once. While the value is undefined, that switch stays usable.
    const isSlow: boolean | undefined = useWatch({ name: "slowSeeding" })
    return (
        <>
            <div className="grid gap-4 md:grid-cols-2">
                <Field.Text
                    name="torrentClientHost"
                    label="Host"
                    help="Leave empty for default. The host to listen for new uTP and TCP BitTorrent connections."
                />
                <PortField name="torrentClientPort" help="Leave empty for default. Default is 43213." />
            </div>
            <Field.Switch side="right" name="disableIPV6" label="Disable IPv6" />
            <Field.Switch
                side="right"
                name="slowSeeding"
                label="Slow seeding"
                moreHelp="This can help avoid issues with your network. Note: Slow seeding can significantly delay startup."
            />
            <Field.Switch
                side="right"
                name="disableAcceleratedStartup"
                label="Disable accelerated startup"
                disabled={isSlow}
                moreHelp="Turn this on to disable aggressive peer discovery and connection limits during startup."
            />
        </>
    )
}

/**
 * Both texts may stay empty: the schema accepts "" and also uses it as their default, so clearing
 * a field is a valid way back to the default behaviour that the help texts describe.
 */
function AdvancedFields() {
    return (
        <>
            <Field.Text
                name="streamUrlAddress"
                label="Stream URL address"
                placeholder="e.g. 0.0.0.0:43211"
                help="Modify the stream URL formatting. Leave empty for default."
            />
            <Field.DirectorySelector
                name="downloadDir"
                label="Cache directory"
                help="Where the torrents will be downloaded to while streaming. Leave empty to use the default cache directory."
                shouldExist
            />
            <Alert intent="warning-basic" description="Choose an empty directory to avoid losing data." />
        </>
    )
}
