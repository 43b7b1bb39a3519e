/*
 * Shows the user's lists through RequestContent and supplies the texts for a failed request.
 */
import type { ReactNode } from "react"
import { RequestContent, type ShownRequest } from "@/ui/feedback/request-content"

interface ListsContentProps {
    request: ShownRequest<unknown>
    placeholder?: ReactNode
    children: ReactNode
}

/** The user's lists, or a message if they couldn't be loaded. */
export function ListsContent({ children, ...request }: ListsContentProps) {
    // The rest object holds the placeholder as well as the request, and both are passed on
    // unchanged.
    return (
        <RequestContent
            {...request}
            title="Your lists could not be loaded"
            explanation="Nothing is lost: the server did not send them this time."
        >
            {() => children}
        </RequestContent>
    )
}
