/*
 * Asks the user for one file of a release and a folder, and passes both on to the server, which
 * does the download. An atom says whether the dialog is open, so other components can open it,
 * while the two choices are local state. The file options carry the download addresses as their
 * values, so the chosen value can be sent as it is.
 */
import { useAtom } from "jotai"
import { Download } from "lucide-react"
import { useState } from "react"
import { useDownloadRelease } from "@/core/api/releases"
import { toast } from "@/core/browser/toast"
import type { LatestUpdate } from "@/core/records/app-update"
import { Button } from "@/ui/feedback/button"
import { Select } from "@/ui/fields/select"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { Modal } from "@/ui/overlays/modal"
import { downloadReleaseModalOpenAtom } from "./update-state"

/** Lets the server download a file of the release into a folder that the user selects. */
export function DownloadReleaseModal({ release }: { release: LatestUpdate["release"] }) {
    const [isOpen, setOpen] = useAtom(downloadReleaseModalOpenAtom)
    const [address, setAddress] = useState("")
    // `start` sends this folder as selected. The `/tovarin-` suffix with the version is only shown
    // beside it.
    const [destination, setDestination] = useState("")
    const { mutate: download, isPending } = useDownloadRelease()
    // Must stay below the hooks, which have to run in the same order on every render.
    if (!release) return null

    const start = () => {
        // Both choices start as empty strings, and the button is enabled from the beginning.
        if (!address || !destination) return toast.error("Missing options")
        // Closes on success only, so after a failure the choices are still there for another
        // attempt.
        download({ destination, download_url: address }, { onSuccess: () => setOpen(false) })
    }
    return (
        <Modal open={isOpen} onOpenChange={setOpen} title="Download new release">
            <Select
                label="File"
                placeholder="Select a file"
                options={getDownloads(release)}
                value={address}
                onValueChange={(chosen) => chosen && setAddress(chosen)}
            />
            <DirectorySelector
                label="Select destination"
                rightAddon={`/tovarin-${release.version}`}
                value={destination}
                onSelect={setDestination}
            />
            <Button intent="white" className="w-full" leftIcon={<Download />} loading={isPending} onClick={start}>
                Download
            </Button>
        </Modal>
    )
}

/** Leaves out text files, such as checksums, because they can't be installed. */
function getDownloads({ assets }: NonNullable<LatestUpdate["release"]>) {
    // Given `tovarin.zip` and `checksums.txt`, both with an address, only `tovarin.zip` becomes an
    // option. An asset without an address is dropped as well, since there would be nothing to
    // send, but one without a name is kept.
    return (assets ?? []).flatMap(({ name, browser_download_url: value }) =>
        value && !name?.endsWith(".txt") ? [{ value, label: name }] : [],
    )
}
