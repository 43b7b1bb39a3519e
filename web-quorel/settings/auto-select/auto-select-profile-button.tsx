import { SlidersHorizontal } from "lucide-react"
import { useState } from "react"
import { useGetAutoSelectProfile } from "@/core/api/torrent-search"
import { toast } from "@/core/browser/toast"
import { Button } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Modal } from "@/ui/overlays/modal"
import { AutoSelectProfileEditor } from "./auto-select-profile-editor"
import { summariseAutoSelectProfile } from "./auto-select-summary"

/** How the server chooses torrents: one profile for all streams, saved apart from the form around the button. */
export function AutoSelectProfileButton() {
    const { data: profile, isLoading, isLoadingError, refetch } = useGetAutoSelectProfile()
    const [isOpen, setOpen] = useState(false)
    const saved = profile?.dbId ? profile : undefined

    function close() {
        setOpen(false)
        toast.success("Settings saved")
    }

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
                        loading={isLoading}
                    >
                        Customize auto-select
                    </Button>
                }
            >
                {isLoadingError ? (
                    <LuffyError reset={() => void refetch()}>Could not load the profile.</LuffyError>
                ) : (
                    <AutoSelectProfileEditor profile={profile} onSuccess={close} />
                )}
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
