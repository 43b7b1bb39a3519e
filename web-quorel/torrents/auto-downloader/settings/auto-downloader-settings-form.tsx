import { useSaveAutoDownloaderSettings } from "@/core/api/auto-downloader"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import { toast } from "@/core/browser/toast"
import { useHasDebridService, useServerStatus } from "@/core/state/server-status"
import { SettingsCard } from "@/settings/settings-card"
import { Alert } from "@/ui/feedback/alert"
import { toOption, withUnavailable } from "@/ui/fields/select-option"
import { EditedForm } from "@/ui/form/edited-form"
import type { Edits, SetEdits } from "@/ui/form/edits"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { cn } from "@/ui/foundation/class-names"
import {
    type AutoDownloaderSettingsValues,
    autoDownloaderSettingsSchema,
    SHORTEST_INTERVAL,
    toSettings,
    toSettingsForm,
} from "./auto-downloader-settings-schema"

interface AutoDownloaderSettingsFormProps {
    edits: Edits
    setEdits: SetEdits
}

export function AutoDownloaderSettingsForm({ edits, setEdits }: AutoDownloaderSettingsFormProps) {
    const stored = useServerStatus()?.settings?.autoDownloader ?? {}
    const { mutateAsync: send, isPending } = useSaveAutoDownloaderSettings()

    async function save(values: AutoDownloaderSettingsValues): Promise<void> {
        const interval = Math.max(values.interval, SHORTEST_INTERVAL)
        if (interval > values.interval) {
            toast.info(`Interval changed to be at least ${SHORTEST_INTERVAL} minutes`)
        }
        await send({ before: stored, after: toSettings({ ...values, interval }) })
    }

    return (
        <EditedForm
            schema={autoDownloaderSettingsSchema}
            stored={toSettingsForm(stored)}
            edits={edits}
            setEdits={setEdits}
            save={save}
            stackClass="max-w-4xl space-y-6"
        >
            <ServiceCard />
            <SearchCards />
            <Field.Submit intent="white" loading={isPending}>
                Save
            </Field.Submit>
        </EditedForm>
    )
}

function ServiceCard() {
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    const { hasDebridService } = useHasDebridService()
    const usesDebrid = useWatch({ name: "useDebrid" })
    const provider: string[] = useWatch({ name: "provider" })
    return (
        <SettingsCard>
            <Field.Switch side="right" name="enabled" label="Enabled" />
            <Field.Switch side="right" name="useDebrid" label="Use Debrid service" />
            {usesDebrid && !hasDebridService && (
                <Alert
                    intent="alert-basic"
                    title="Auto Downloader deactivated"
                    description="Debrid service is not enabled or configured. Please enable it in the settings."
                />
            )}
            <Field.Combobox
                name="provider"
                label="Default Provider"
                options={withUnavailable(
                    (extensions ?? []).map(toOption).toSorted((one, other) => one.value.localeCompare(other.value)),
                    extensions ? provider : [],
                )}
                emptyMessage="No extensions found"
            />
        </SettingsCard>
    )
}

/** Settings that have no effect while the auto downloader is off. */
function SearchCards() {
    const isEnabled = useWatch({ name: "enabled" })
    return (
        <div className={cn("space-y-6 transition-opacity", !isEnabled && "pointer-events-none opacity-50")}>
            <SettingsCard>
                <Field.Switch
                    side="right"
                    name="downloadAutomatically"
                    label="Download episodes immediately"
                    help="If disabled, torrents will be added to the queue."
                />
                <Field.Number
                    name="interval"
                    label="Interval"
                    help="How often to check for new episodes."
                    leftAddon="Every"
                    rightAddon="minutes"
                    min={SHORTEST_INTERVAL}
                />
            </SettingsCard>
            <SettingsCard>
                <Field.Switch
                    side="right"
                    name="enableSeasonCheck"
                    label="Strict season check"
                    help="If enabled, the torrents and media titles should contain the same season number. This can lead to false negatives."
                />
            </SettingsCard>
        </div>
    )
}
