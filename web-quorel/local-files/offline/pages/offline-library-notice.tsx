import { LuffyError } from "@/ui/feedback/luffy-error"

interface OfflineLibraryNoticeProps {
    /** Undefined if the library has loaded but is empty. */
    retry: (() => void) | undefined
}

/** Explains that the offline library is empty or failed to load. */
export function OfflineLibraryNotice({ retry }: OfflineLibraryNoticeProps) {
    return retry ? (
        <LuffyError isPage title="Your library could not be loaded" reset={retry}>
            Nothing is lost: the server did not send it this time.
        </LuffyError>
    ) : (
        <LuffyError isPage title="No tracked media">
            What you save for offline use before you go offline is shown here.
        </LuffyError>
    )
}
