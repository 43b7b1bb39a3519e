/*
 * Binds the search field to the shared search text atom. Every keystroke is stored at once, and
 * the lists view debounces the text before it filters.
 */
import { useAtom } from "jotai"
import { Search } from "lucide-react"
import { TextInput } from "@/ui/fields/text-input"
import { anilistListsSearchTextAtom } from "./anilist-lists-state"

export function AnilistListsSearchInput() {
    const [text, setText] = useAtom(anilistListsSearchTextAtom)
    return (
        <TextInput
            type="search"
            aria-label="Search by title"
            leftIcon={<Search className="size-4" />}
            value={text}
            onValueChange={setText}
        />
    )
}
