import { useSetAtom, useStore } from "jotai"
import { type FormEvent, startTransition, useEffect, useState } from "react"
import { useCreateAutoDownloaderProfile, useUpdateAutoDownloaderProfile } from "@/core/api/auto-downloader"
import { pickChanges } from "@/core/api/record-change"
import type { AutoDownloaderProfile } from "@/core/records/auto-downloader"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { Separator } from "@/ui/layout/separator"
import {
    autoDownloaderProfileEditAtom,
    type EditedProfile,
    toEditedProfile,
    toProfile,
    useEditedMember,
} from "./edited-profile"
import { ProfileConditionsSection } from "./profile-conditions-section"
import { ProfileDelaySection } from "./profile-delay-section"
import { ProfileProvidersSection } from "./profile-providers-section"
import { ProfileThresholdsSection } from "./profile-thresholds-section"
import { ProfileReleaseGroupsSection, ProfileResolutionsSection } from "./profile-value-sections"

interface AutoDownloaderProfileFormProps {
    /** The profile to edit. Undefined to create one. */
    profile?: AutoDownloaderProfile
    onSuccess: () => void
}

export function AutoDownloaderProfileForm({ profile, onSuccess }: AutoDownloaderProfileFormProps) {
    const { mutate: create, isPending: isCreating } = useCreateAutoDownloaderProfile()
    const { mutate: update, isPending: isUpdating } = useUpdateAutoDownloaderProfile()
    const store = useStore()
    const initialProfile = useLoadedEditor(profile)

    function save(event: FormEvent) {
        event.preventDefault()
        const edited = store.get(autoDownloaderProfileEditAtom)
        if (!edited.name || !initialProfile) return
        if (profile) {
            update({ dbId: profile.dbId, ...pickChanges(toProfile(initialProfile), toProfile(edited)) }, { onSuccess })
        } else create({ dbId: 0, ...toProfile(edited) }, { onSuccess })
    }

    if (!initialProfile) return <LoadingSpinner />
    return (
        <form onSubmit={save}>
            <LockableFieldset isLocked={isCreating || isUpdating} className="space-y-5">
                <NameField />
                <GlobalField />
                <Separator />
                <ProfileReleaseGroupsSection />
                <ProfileResolutionsSection />
                <ProfileConditionsSection />
                <ProfileThresholdsSection />
                <ProfileProvidersSection />
                <ProfileDelaySection />
                <div className="flex justify-end">
                    <Button type="submit" intent="white" loading={isCreating || isUpdating}>
                        {profile ? "Update" : "Create"}
                    </Button>
                </div>
            </LockableFieldset>
        </form>
    )
}

/**
 * Fills the editor with the profile's values, or with defaults for a new profile. Returns these values, or undefined
 * until the editor is filled.
 */
function useLoadedEditor(profile: AutoDownloaderProfile | undefined): EditedProfile | undefined {
    const [initialProfile, setInitialProfile] = useState<EditedProfile>()
    const setEdited = useSetAtom(autoDownloaderProfileEditAtom)
    const load = useLatestCallback(() => {
        const first = toEditedProfile(profile)
        setEdited(first)
        // Render the fields in a transition, so that the dialog opens without delay.
        startTransition(() => setInitialProfile(first))
    })
    useEffect(() => load(), [load])
    return initialProfile
}

function NameField() {
    const [name, setName] = useEditedMember("name")
    return <TextInput label="Profile Name" placeholder="Name" required value={name} onValueChange={setName} />
}

function GlobalField() {
    const [isGlobal, setGlobal] = useEditedMember("global")
    return (
        <Switch
            side="right"
            label="Global"
            help="Apply this profile to all rules automatically"
            value={isGlobal}
            onValueChange={setGlobal}
        />
    )
}
