import type { ReactNode } from "react"
import { LuffyError, type LuffyErrorProps } from "@/ui/feedback/luffy-error"

/**
 * A request whose response is shown. A component that reads `isFetching` re-renders on every refetch, so read it only
 * where needed.
 */
export interface ShownRequest<Reply> {
    data: Reply | undefined
    error: Error | null
    isFetching: boolean
    refetch: () => unknown
}

interface RequestContentProps<Reply> extends Pick<LuffyErrorProps, "title" | "isPage" | "className"> {
    request: ShownRequest<Reply>
    /** Shown until the first response or error. */
    placeholder?: ReactNode
    /** Shown below the title of the error message. */
    explanation?: ReactNode
    /**
     * Renders the latest response, even if a later request failed. Also called with null, which means that the server
     * has no data.
     */
    children: (reply: Reply) => ReactNode
}

/**
 * Shows the response to a request. Until the first response, it shows the placeholder, or an error message with a
 * "Retry" button if the request has failed.
 */
export function RequestContent<Reply>({
    request,
    placeholder,
    explanation,
    children,
    ...box
}: RequestContentProps<Reply>) {
    if (request.data !== undefined) return children(request.data)
    if (!request.error) return placeholder
    return (
        <LuffyError {...box} reset={() => void request.refetch()} isResetting={request.isFetching}>
            {explanation}
        </LuffyError>
    )
}
