/*
 * Feeds one profile request to two places: the summary below the button, and the editor inside the
 * modal. `RequestContent` stands between the request and the editor, so the editor is built from a
 * loaded profile. Open state is held here and passed down as a callback.
 */
import { SlidersHorizontal } from "lucide-react"
import { useState } from "react"
import { useGetAutoSelectProfile } from "@/core/api/torrent-search"
import { Button } from "@/ui/feedback/button"
import { RequestContent } from "@/ui/feedback/request-content"
import { Modal } from "@/ui/overlays/modal"
import { AutoSelectProfileEditor } from "./auto-select-profile-editor"
import { summariseAutoSelectProfile } from "./auto-select-summary"

/**
 * Shows a summary of the profile by which the server selects torrents, and a button to edit it. The profile is saved
 * separately from the surrounding form.
 */
export function AutoSelectProfileButton() {
    const request = useGetAutoSelectProfile()
    // Controlled here rather than by the modal alone, so that the editor can close it through
    // `onSuccess` after a save or a reset.
    const [isOpen, setOpen] = useState(false)
    // A `dbId` of 0 means that the server has no profile, so such a record counts as unsaved, like
    // missing data. The summary is then left out and the button gets its primary look, while the
    // editor still receives the record itself.
    const saved = request.data?.dbId ? request.data : undefined

    return (
        <div className="space-y-3">
            <Modal
                open={isOpen}
                onOpenChange={setOpen}
                title="Auto-select"
                contentClass="max-w-3xl"
                trigger={
                    <Button
                        intent={saved ? "white-subtle" : "primary-subtle"}
                        rounded
                        leftIcon={<SlidersHorizontal />}
                        loading={request.isLoading}
                    >
                        Customize auto-select
                    </Button>
                }
            >
                <RequestContent request={request} explanation="Could not load the profile.">
                    {(profile) => <AutoSelectProfileEditor profile={profile} onSuccess={() => setOpen(false)} />}
                </RequestContent>
            </Modal>
            {saved && (
                <ul className="wrap-anywhere space-y-0.5 text-muted text-sm">
                    {summariseAutoSelectProfile(saved).map(({ label, value }) => (
                        <li key={label}>
                            <strong className="font-semibold">{label}</strong> {value}
                        </li>
                    ))}
                </ul>
            )}
        </div>
    )
}
