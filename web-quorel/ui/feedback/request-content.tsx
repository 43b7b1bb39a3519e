import type { ReactNode } from "react"
import { LuffyError, type LuffyErrorProps } from "@/ui/feedback/luffy-error"

/** A request as it is drawn. A reader of `isFetching` is drawn anew whenever it is sent again. */
export interface ShownRequest<Reply> {
    data: Reply | undefined
    error: Error | null
    isFetching: boolean
    refetch: () => unknown
}

interface RequestContentProps<Reply> extends Pick<LuffyErrorProps, "title" | "isPage" | "className"> {
    request: ShownRequest<Reply>
    /** Until the first answer or failure. */
    placeholder?: ReactNode
    /** Below the title of the error box. */
    explanation?: ReactNode
    /** Draws the latest answer, also after a later failure. Null means that the server has none. */
    children: (reply: Reply) => ReactNode
}

/** What a request has brought. One that fails from the start says so, and offers to ask again. */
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
