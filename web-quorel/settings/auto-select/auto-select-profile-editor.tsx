import { useSetAtom, useStore } from "jotai"
import { type FormEvent, startTransition, useEffect, useState } from "react"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import { useDeleteAutoSelectProfile, useSaveAutoSelectProfile } from "@/core/api/torrent-search"
import { toast } from "@/core/browser/toast"
import type { AutoSelectProfile } from "@/core/records/torrent"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { FormFields } from "@/ui/form/form-fields"
import { Separator } from "@/ui/layout/separator"
import { MetadataPreferences, ReleasePreferences, SpecialPreferences, Thresholds } from "./auto-select-profile-sections"
import { AutoSelectProvidersEditor } from "./auto-select-providers-editor"
import { autoSelectProfileEditorAtom, toFormState, toProfile } from "./edited-auto-select-profile"

interface AutoSelectProfileEditorProps {
    /** Null when the server has none; absent until it has answered. */
    profile?: AutoSelectProfile | null
    /** Not called any more once the editor is gone: another one may be open. */
    onSuccess: () => void
}

const tellSaved = () => toast.success("Settings saved")

export function AutoSelectProfileEditor({ profile, onSuccess }: AutoSelectProfileEditorProps) {
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    const { mutate: save, isPending: isSaving } = useSaveAutoSelectProfile(tellSaved)
    const { mutate: reset, isPending: isResetting } = useDeleteAutoSelectProfile(tellSaved)
    const store = useStore()
    const isReady = useLoadedEditor(profile)

    function submit(event: FormEvent) {
        event.preventDefault()
        const edited = store.get(autoSelectProfileEditorAtom)
        save({ profile: { ...profile, ...toProfile(edited, extensions), dbId: profile?.dbId ?? 0 } }, { onSuccess })
    }

    if (!isReady) return <LoadingSpinner />
    return (
        <form onSubmit={submit}>
            <FormFields isLocked={isSaving || isResetting} className="space-y-5">
                <Separator />
                <AutoSelectProvidersEditor />
                <Separator />
                <ReleasePreferences />
                <MetadataPreferences />
                <SpecialPreferences />
                <Thresholds />
                <div className="flex justify-between gap-4">
                    <Button intent="alert-subtle" loading={isResetting} onClick={() => reset(undefined, { onSuccess })}>
                        Reset all
                    </Button>
                    <Button type="submit" intent="success" loading={isSaving}>
                        Save
                    </Button>
                </div>
            </FormFields>
        </form>
    )
}

function useLoadedEditor(profile: AutoSelectProfile | null | undefined): boolean {
    const [isReady, setReady] = useState(false)
    const setEdited = useSetAtom(autoSelectProfileEditorAtom)
    useEffect(() => {
        if (profile === undefined) return
        setEdited(toFormState(profile ?? {}))
        // The dialog opens before all of its fields are drawn.
        startTransition(() => setReady(true))
    }, [profile, setEdited])
    return isReady
}
