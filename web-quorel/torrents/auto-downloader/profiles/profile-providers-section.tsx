import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import { Combobox } from "@/ui/fields/combobox"
import { toOption, withUnavailable } from "@/ui/fields/select-option"
import { RuleBox } from "../rule-form/rule-box"
import { useEditedMember } from "./edited-profile"

export function ProfileProvidersSection() {
    const [providers, setProviders] = useEditedMember("providers")
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    return (
        <RuleBox
            title="Providers"
            description="Select specific providers to look for. If empty, the default provider will be used."
        >
            <Combobox
                label="Select providers"
                multiple
                options={extensions ? withUnavailable(extensions.map(toOption), providers) : []}
                emptyMessage="No providers found"
                value={providers}
                onValueChange={setProviders}
            />
        </RuleBox>
    )
}
