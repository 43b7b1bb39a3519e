import { useSetAtom, useStore } from "jotai"
import { type FormEvent, startTransition, useEffect, useState } from "react"
import { useCreateAutoDownloaderProfile, useUpdateAutoDownloaderProfile } from "@/core/api/auto-downloader"
import type { AutoDownloaderProfile } from "@/core/records/auto-downloader"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { FormFields } from "@/ui/form/form-fields"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { Separator } from "@/ui/layout/separator"
import { autoDownloaderProfileEditAtom, toEditedProfile, toProfile, useEditedMember } from "./edited-profile"
import { ProfileConditionsSection } from "./profile-conditions-section"
import { ProfileDelaySection } from "./profile-delay-section"
import { ProfileProvidersSection } from "./profile-providers-section"
import { ProfileThresholdsSection } from "./profile-thresholds-section"
import { ProfileReleaseGroupsSection, ProfileResolutionsSection } from "./profile-value-sections"

interface AutoDownloaderProfileFormProps {
    /** Absent to create one. */
    profile?: AutoDownloaderProfile
    onSuccess: () => void
}

export function AutoDownloaderProfileForm({ profile, onSuccess }: AutoDownloaderProfileFormProps) {
    const { mutate: create, isPending: isCreating } = useCreateAutoDownloaderProfile()
    const { mutate: update, isPending: isUpdating } = useUpdateAutoDownloaderProfile()
    const store = useStore()
    const isLoaded = useLoadedEditor(profile)

    function save(event: FormEvent) {
        event.preventDefault()
        const edited = store.get(autoDownloaderProfileEditAtom)
        if (!edited.name) return
        if (profile) update({ ...profile, ...toProfile(edited) }, { onSuccess })
        else create({ dbId: 0, ...toProfile(edited) }, { onSuccess })
    }

    if (!isLoaded) return <LoadingSpinner />
    return (
        <form onSubmit={save}>
            <FormFields isLocked={isCreating || isUpdating} className="space-y-5">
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
            </FormFields>
        </form>
    )
}

/** Another profile replaces what was typed; a newer record of the same one doesn't. */
function useLoadedEditor(profile: AutoDownloaderProfile | undefined): boolean {
    const id = profile?.dbId ?? 0
    const [loadedId, setLoadedId] = useState<number>()
    const setEdited = useSetAtom(autoDownloaderProfileEditAtom)
    const load = useLatestCallback((idToLoad: number) => {
        setEdited(toEditedProfile(profile))
        // The dialog opens before all of its fields are drawn.
        startTransition(() => setLoadedId(idToLoad))
    })
    useEffect(() => load(id), [load, id])
    return loadedId === id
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
