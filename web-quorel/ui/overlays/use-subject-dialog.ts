import { useState } from "react"

interface SubjectDialog<Subject> {
    /** Stays while the dialog fades away. */
    subject?: Subject
    isOpen: boolean
    /** Another one each time, for what has to start anew. */
    key: number
}

/** The state of a dialog about one row of a list. It belongs to the list, so that it outlives the row. */
export function useSubjectDialog<Subject>() {
    const [dialog, setDialog] = useState<SubjectDialog<Subject>>({ isOpen: false, key: 0 })
    return {
        ...dialog,
        open: (subject: Subject) => setDialog(({ key }) => ({ subject, isOpen: true, key: key + 1 })),
        close: () => setDialog((current) => ({ ...current, isOpen: false })),
    }
}
