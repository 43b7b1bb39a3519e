import { Plus } from "lucide-react"
import { useState } from "react"
import { useGetAutoDownloaderProfiles } from "@/core/api/auto-downloader"
import type { AutoDownloaderProfile } from "@/core/records/auto-downloader"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Card } from "@/ui/layout/card"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { Modal } from "@/ui/overlays/modal"
import { useSubjectDialog } from "@/ui/overlays/use-subject-dialog"
import { AutoDownloaderProfileForm } from "./auto-downloader-profile-form"
import { AutoDownloaderProfileRow } from "./auto-downloader-profile-row"
import { compareProfileNames } from "./profile-summary"

export function AutoDownloaderProfileList() {
    const { data: profiles, isLoading, isLoadingError, isFetching, refetch } = useGetAutoDownloaderProfiles()
    const editor = useSubjectDialog<AutoDownloaderProfile>()

    if (isLoading) return <LoadingSpinner />
    if (isLoadingError) {
        return <LuffyError title="The profiles could not be loaded" reset={refetch} isResetting={isFetching} />
    }
    return (
        <Card ref={keepFocusInList} className="divide-y overflow-hidden">
            <header className="flex flex-col items-start gap-4 p-4 sm:flex-row sm:items-center sm:justify-between md:px-5">
                <p className="text-muted text-sm">
                    Profiles allow you to define a set of filters that can be applied to your rules.
                </p>
                <NewProfileButton />
            </header>
            {profiles?.length ? (
                <ul className="divide-y">
                    {profiles.toSorted(compareProfileNames).map((profile) => (
                        <AutoDownloaderProfileRow
                            key={profile.dbId}
                            profile={profile}
                            onEdit={() => editor.open(profile)}
                        />
                    ))}
                </ul>
            ) : (
                <p className="px-4 py-10 text-center text-muted text-sm">No profiles created yet.</p>
            )}
            <Modal
                open={editor.isOpen}
                onOpenChange={editor.close}
                title={`Edit Profile: ${editor.subject?.name ?? ""}`}
                contentClass="max-w-3xl"
            >
                <AutoDownloaderProfileForm key={editor.key} profile={editor.subject} onSuccess={editor.close} />
            </Modal>
        </Card>
    )
}

function NewProfileButton() {
    const [isOpen, setOpen] = useState(false)
    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title="Create Profile"
            contentClass="max-w-3xl"
            trigger={
                <Button intent="white" leftIcon={<Plus />}>
                    New Profile
                </Button>
            }
        >
            <AutoDownloaderProfileForm onSuccess={() => setOpen(false)} />
        </Modal>
    )
}
