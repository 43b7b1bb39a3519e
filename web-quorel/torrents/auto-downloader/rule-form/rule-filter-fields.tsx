import { Field } from "@/ui/form/field"
import { AdditionalTermsField, ExcludeTermsField, ReleaseGroupsField, ResolutionsField } from "./filter-list-fields"
import { ProfileField, ProvidersField } from "./provider-and-profile-fields"
import { RuleBox } from "./rule-box"

/** Fields for torrent filters, shared by the forms for a single rule and for several rules. */
export function RuleFilterFields() {
    return (
        <>
            <ProfileField name="profileId" />
            <ReleaseGroupsField name="releaseGroups" />
            <ResolutionsField name="resolutions" />
            <RuleBox title="Constraints">
                <div className="grid gap-4 sm:grid-cols-3">
                    <Field.Number name="minSeeders" label="Min Seeders" min={0} />
                    <Field.Text name="minSize" label="Min Size" placeholder="e.g. 100MB" />
                    <Field.Text name="maxSize" label="Max Size" placeholder="e.g. 2GB or 10GiB" />
                </div>
            </RuleBox>
            <ProvidersField name="providers" />
            <AdditionalTermsField name="additionalTerms" />
            <ExcludeTermsField name="excludeTerms" />
        </>
    )
}
