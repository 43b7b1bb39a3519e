import { useState } from "react"

interface SubjectDialog<Subject> {
    /** The row or other value that the dialog is about. Kept while the dialog fades out. */
    subject?: Subject
    isOpen: boolean
    /** Changes whenever the dialog opens. Use it as a React key for content that must be reset. */
    key: number
}

/**
 * Returns the state of a dialog about one or more items of a list. Call this in the list, so that the dialog stays open
 * if an item disappears.
 */
export function useSubjectDialog<Subject>() {
    const [dialog, setDialog] = useState<SubjectDialog<Subject>>({ isOpen: false, key: 0 })
    return {
        ...dialog,
        open: (subject: Subject) => setDialog(({ key }) => ({ subject, isOpen: true, key: key + 1 })),
        close: () => setDialog((current) => ({ ...current, isOpen: false })),
    }
}
