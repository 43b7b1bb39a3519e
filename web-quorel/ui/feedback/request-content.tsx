import type { ReactNode } from "react"
import { LuffyError, type LuffyErrorProps } from "@/ui/feedback/luffy-error"

interface RequestContentProps<Reply> extends Pick<LuffyErrorProps, "title" | "className"> {
    request: {
        data: Reply | undefined
        error: Error | null
        isFetching: boolean
        refetch: () => unknown
    }
    /** Until the first answer or failure. */
    placeholder?: ReactNode
    /** Below the title of the error box. */
    explanation?: ReactNode
    /** Draws the latest answer, also after a later failure. Null means that the server has none. */
    children: (reply: Reply) => ReactNode
}

/** What a request has brought. One that fails from the start says so, and offers to ask again. */
export function RequestContent<Reply>({
    request: { data, error, isFetching, refetch },
    placeholder,
    explanation,
    children,
    ...box
}: RequestContentProps<Reply>) {
    if (data !== undefined) return children(data)
    if (!error) return placeholder
    return (
        <LuffyError {...box} reset={() => void refetch()} isResetting={isFetching}>
            {explanation}
        </LuffyError>
    )
}
