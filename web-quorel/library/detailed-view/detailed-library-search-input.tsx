import { useSetAtom } from "jotai"
import { Search } from "lucide-react"
import { useEffect, useState } from "react"
import { TextInput } from "@/ui/fields/text-input"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { detailedLibraryTitleQueryAtom } from "./detailed-library-state"

export function DetailedLibrarySearchInput() {
    const [text, setText] = useState("")
    const settledText = useDebounce(text)
    const setTitleQuery = useSetAtom(detailedLibraryTitleQueryAtom)

    useEffect(() => setTitleQuery(settledText), [settledText, setTitleQuery])
    // Clear the query when the field unmounts, because the user can no longer see or change the query.
    useEffect(() => () => setTitleQuery(""), [setTitleQuery])

    return (
        <TextInput
            type="search"
            aria-label="Search by title"
            leftIcon={<Search className="size-4" />}
            fieldClass="md:w-[300px]"
            className="rounded-full"
            value={text}
            onValueChange={setText}
        />
    )
}
