import { LuffyError } from "@/ui/feedback/luffy-error"

interface OfflineLibraryNoticeProps {
    /** The request has failed; without it, nothing was saved. */
    retry: (() => void) | undefined
}

/** In place of an offline library that has nothing to show. */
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
