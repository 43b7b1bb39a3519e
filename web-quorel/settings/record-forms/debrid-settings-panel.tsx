/*
 * Draws the settings of the debrid service in one form, and below it the profile of the simulated
 * service when that one is selected. `LiveSettings` loads the record and hands it to the form
 * component, which turns unset choices into `NO_CHOICE` before the selects see them. The schema
 * turns them back into empty strings on the way out. The edits kept under the name "debrid" are
 * read outside the form too, so that notices and fields follow a selection before it is saved.
 */
import { Cloud, MonitorPlay } from "lucide-react"
import { z } from "zod"
import { useGetDebridSettings } from "@/core/api/debrid"
import { useSaveDebridSettings } from "@/core/api/settings-record"
import type { DebridSettings } from "@/core/records/debrid"
import { useServerStatus } from "@/core/state/server-status"
import { NO_CHOICE } from "@/core/state/settings-form"
import { Alert } from "@/ui/feedback/alert"
import { Field } from "@/ui/form/field"
import { AppLink } from "@/ui/navigation/app-link"
import { AutoSelectProfileButton } from "../auto-select/auto-select-profile-button"
import { useSettingsEdits } from "../frame/settings-edits"
import { SettingsForm } from "../frame/settings-form"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"
import { choiceSchema } from "./choice-schema"
import { DummyDebridPanel } from "./dummy-debrid-panel"
import { LiveSettings } from "./live-settings"
import { PreferredResolutionField } from "./preferred-resolution-field"

/**
 * The keys have to match the `name` of the fields below. The switches and the key take their
 * defaults when undefined, while both selects go through `choiceSchema`, which maps `NO_CHOICE` to
 * "" and leaves a value such as "720" alone.
 */
const debridSettingsFormSchema = z.object({
    enabled: z.boolean().default(false),
    provider: choiceSchema,
    apiKey: z.string().default(""),
    includeDebridStreamInLibrary: z.boolean().default(false),
    streamAutoSelect: z.boolean().default(false),
    streamPreferredResolution: choiceSchema,
})

/** A simulated service for tests. */
const DUMMY_PROVIDER = "dummy"
/**
 * The first entry has to use `NO_CHOICE`, because the form selects that value for a record without
 * a provider. The dummy entry is filtered out unless the server's feature flag is on.
 */
const PROVIDERS = [
    { value: NO_CHOICE, label: "None" },
    { value: "torbox", label: "TorBox" },
    { value: "realdebrid", label: "Real-Debrid" },
    { value: "alldebrid", label: "AllDebrid" },
    { value: "premiumize", label: "Premiumize" },
    { value: DUMMY_PROVIDER, label: "Dummy Debrid" },
]

export function DebridSettingsPanel() {
    return (
        <>
            <SettingsPageHeader
                title="Debrid Service"
                description="Configure your Debrid service integration"
                icon={Cloud}
            />
            <LiveSettings request={useGetDebridSettings()}>
                {(settings) => <DebridSettingsForm settings={settings} />}
            </LiveSettings>
        </>
    )
}

function DebridSettingsForm({ settings }: { settings: DebridSettings }) {
    const { mutateAsync: save } = useSaveDebridSettings()
    // While the status is still missing, the comparison gives false and the dummy option stays
    // hidden.
    const hasDummy = useServerStatus()?.featureFlags?.dummyDebrid === true
    // This key has to equal the `name` of the form below, or the edits read here would not be the
    // ones made in it.
    const [{ sent, unsaved }] = useSettingsEdits("debrid")
    // A provider of "none" and an empty one both become `NO_CHOICE`, so the select shows "None" in
    // either case, while "torbox" passes unchanged. An empty resolution likewise selects
    // "Highest". The spread comes first because the two fields after it have to replace the raw
    // ones.
    const stored = {
        ...settings,
        provider: settings.provider && settings.provider !== "none" ? settings.provider : NO_CHOICE,
        streamPreferredResolution: settings.streamPreferredResolution || NO_CHOICE,
    }
    // Later spreads win, so an unsaved edit beats a sent one, and both beat the stored record.
    // With "torbox" stored and "dummy" chosen but not yet saved, `provider` is "dummy" and the API
    // key field disappears at once. Reading `settings` alone would leave these parts of the page
    // behind the form.
    const { enabled, provider } = { ...stored, ...sent, ...unsaved }
    // The dummy panel is a sibling of this form, not a child, because it draws a `SettingsForm` of
    // its own and HTML forms can't be nested. It needs both the flag and the selection.
    return (
        <>
            <SettingsForm
                name="debrid"
                schema={debridSettingsFormSchema}
                stored={stored}
                save={(change) => save(change)}
            >
                <SettingsCard>
                    <Field.Switch side="right" name="enabled" label="Enable" />
                    {enabled && <AutoDownloaderNotice />}
                </SettingsCard>
                <SettingsCard title="Provider">
                    <Field.Select
                        name="provider"
                        label="Provider"
                        options={PROVIDERS.filter(({ value }) => value !== DUMMY_PROVIDER || hasDummy)}
                    />
                    {provider !== DUMMY_PROVIDER && <Field.Text name="apiKey" label="API Key" type="password" />}
                </SettingsCard>
                <SettingsPageHeader
                    title="Debrid Streaming"
                    description="Configure how shows are streaming from your Debrid service"
                    icon={MonitorPlay}
                />
                <SettingsCard title="Home Screen">
                    <Field.Switch
                        side="right"
                        name="includeDebridStreamInLibrary"
                        label="Include streaming in anime lists"
                        help="Show currently watching streaming titles in your anime lists."
                    />
                </SettingsCard>
                <SettingsCard title="Auto-select">
                    <Field.Switch
                        side="right"
                        name="streamAutoSelect"
                        label="Enable"
                        help="Let Tovarin find the best torrent automatically, based on cache and resolution."
                    />
                    <PreferredResolutionField name="streamPreferredResolution" />
                    <AutoSelectProfileButton />
                </SettingsCard>
                <SettingsSaveButton />
            </SettingsForm>
            {hasDummy && provider === DUMMY_PROVIDER && <DummyDebridPanel />}
        </>
    )
}

/**
 * Is drawn while debrid is switched on in the form, saved or not, and shows something only if the
 * auto downloader is enabled without debrid.
 */
function AutoDownloaderNotice() {
    const autoDownloader = useServerStatus()?.settings?.autoDownloader
    // A missing status or missing settings make `autoDownloader` undefined, which also ends here
    // with nothing drawn.
    if (!autoDownloader?.enabled || autoDownloader.useDebrid) return null
    return (
        <Alert intent="info" title="Auto Downloader not using Debrid">
            Auto Downloader is enabled but not using Debrid. Change the{" "}
            <AppLink href="/auto-downloader" className="rounded underline focus-ring">
                Auto Downloader settings
            </AppLink>{" "}
            to use your Debrid service.
        </Alert>
    )
}
