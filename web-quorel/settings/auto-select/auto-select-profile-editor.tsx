import { useSetAtom, useStore } from "jotai"
import { type FormEvent, startTransition, useEffect, useState } from "react"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import { useDeleteAutoSelectProfile, useSaveAutoSelectProfile } from "@/core/api/torrent-search"
import { toast } from "@/core/browser/toast"
import type { AutoSelectProfile } from "@/core/records/torrent"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { Separator } from "@/ui/layout/separator"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { MetadataPreferences, ReleasePreferences, SpecialPreferences, Thresholds } from "./auto-select-profile-sections"
import { AutoSelectProvidersEditor } from "./auto-select-providers-editor"
import { autoSelectProfileEditorAtom, toFormState, toProfile } from "./edited-auto-select-profile"

interface AutoSelectProfileEditorProps {
    /** Null, or with a `dbId` of 0, if the server has no profile. */
    profile: AutoSelectProfile | null
    /**
     * Called after the profile was saved or deleted, but not if the editor has been unmounted by then. Otherwise, the
     * callback could close an editor that was opened later.
     */
    onSuccess: () => void
}

export function AutoSelectProfileEditor({ profile, onSuccess }: AutoSelectProfileEditorProps) {
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    const { mutate: save, isPending: isSaving } = useSaveAutoSelectProfile()
    const { mutate: reset, isPending: isResetting } = useDeleteAutoSelectProfile(() => toast.success("Settings saved"))
    const question = useConfirmationDialog({
        title: "Reset all",
        description: "Your auto-select profile will be deleted. This action cannot be undone.",
        actionText: "Reset",
        actionIntent: "alert",
        onConfirm: () => reset(undefined, { onSuccess }),
    })
    const store = useStore()
    // Keep the initial profile, so that typed values remain if another device saves the profile.
    const [initial] = useState(profile)
    const isReady = useLoadedEditor(initial)

    function submit(event: FormEvent) {
        event.preventDefault()
        const after = toProfile(store.get(autoSelectProfileEditorAtom), extensions)
        // Like `after`, leave out uninstalled providers. Otherwise they would count as removed by the user. If the
        // server has no profile yet, send all values.
        const before = initial?.dbId ? toProfile(toFormState(initial), extensions) : {}
        save({ before, after }, { onSuccess })
    }

    if (!isReady) return <LoadingSpinner />
    return (
        <form onSubmit={submit}>
            <LockableFieldset isLocked={isSaving || isResetting} className="space-y-5">
                <Separator />
                <AutoSelectProvidersEditor />
                <Separator />
                <ReleasePreferences />
                <MetadataPreferences />
                <SpecialPreferences />
                <Thresholds />
                <div className="flex justify-between gap-4">
                    <Button intent="alert-subtle" loading={isResetting} onClick={question.open}>
                        Reset all
                    </Button>
                    <Button type="submit" intent="success" loading={isSaving}>
                        Save
                    </Button>
                </div>
            </LockableFieldset>
            <ConfirmationDialog {...question} />
        </form>
    )
}

function useLoadedEditor(initial: AutoSelectProfile | null): boolean {
    const [isReady, setReady] = useState(false)
    const setEdited = useSetAtom(autoSelectProfileEditorAtom)
    useEffect(() => {
        setEdited(toFormState(initial ?? {}))
        // Open the dialog before its many fields are rendered.
        startTransition(() => setReady(true))
    }, [initial, setEdited])
    return isReady
}
