import { useGetAutoDownloaderProfiles } from "@/core/api/auto-downloader"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import { toOption, withUnavailable } from "@/ui/fields/select-option"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { RuleBox } from "./rule-box"

export function ProvidersField({ name }: { name: string }) {
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    const chosen: string[] | undefined = useWatch({ name })
    return (
        <RuleBox
            title="Providers"
            description="Select specific providers to look for. If empty, the default provider will be used."
        >
            <Field.Combobox
                name={name}
                label="Select providers"
                multiple
                options={extensions ? withUnavailable(extensions.map(toOption), chosen ?? []) : []}
                emptyMessage="No providers found"
            />
        </RuleBox>
    )
}

/** Selects a profile. The field's value is an array with at most one ID. */
export function ProfileField({ name }: { name: string }) {
    const { data: profiles } = useGetAutoDownloaderProfiles()
    return (
        <RuleBox
            title="Profile"
            description="Select a profile to apply shared filters. Local filters will override profile filters."
        >
            <Field.Combobox
                name={name}
                label="Select a profile"
                options={(profiles ?? []).map(({ dbId, name }) => toOption({ id: String(dbId), name }))}
                emptyMessage="No profile found"
            />
        </RuleBox>
    )
}
