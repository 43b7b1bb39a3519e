import { useGetAutoDownloaderProfiles } from "@/core/api/auto-downloader"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import { Field } from "@/ui/form/field"
import { RuleBox } from "./rule-box"

export function ProvidersField({ name }: { name: string }) {
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    return (
        <RuleBox
            title="Providers"
            description="Select specific providers to look for. If empty, the default provider will be used."
        >
            <Field.Combobox
                name={name}
                label="Select providers"
                multiple
                options={(extensions ?? []).map((extension) => toOption(extension.id, extension.name))}
                emptyMessage="No providers found"
            />
        </RuleBox>
    )
}

/** Its value is a list of at most one profile. */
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
                options={(profiles ?? []).map((profile) => toOption(profile.dbId, profile.name))}
                emptyMessage="No profile found"
            />
        </RuleBox>
    )
}

function toOption(id: string | number | null | undefined, name: string | null | undefined) {
    return { value: String(id), label: name, textValue: name ?? undefined }
}
