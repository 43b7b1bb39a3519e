/*
 * Tells the user that the lists could not be loaded and offers retry as the reset action.
 */
import { LuffyError } from "@/ui/feedback/luffy-error"

export function ListsFailure({ retry }: { retry: () => void }) {
    return (
        <LuffyError title="Your lists could not be loaded" reset={retry}>
            Nothing is lost: the server did not send them this time.
        </LuffyError>
    )
}
