import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { RadioCards } from "@/ui/form/radio-cards"
import { type LibrarySource, useLibrarySource } from "./use-library-source"

const SOURCES: { value: LibrarySource; label: string }[] = [
    { value: "local", label: "Local anime only" },
    { value: "stream", label: "Local anime + Streaming" },
]

const EXPLANATIONS: Record<LibrarySource, string> = {
    local: "Only anime in your local library will be displayed",
    stream: "All anime in your currently watching list will be included in the library",
}

export function LibrarySourceSwitch() {
    const { source, setSource, isSaving } = useLibrarySource()
    return (
        <LockableFieldset isLocked={isSaving}>
            <RadioCards
                label="Anime Library"
                fieldLabelClass="font-semibold text-[0.9375rem]"
                options={SOURCES}
                value={source}
                onValueChange={(chosen) => setSource(chosen as LibrarySource)}
                help={EXPLANATIONS[source]}
                itemContainerClass="py-3 md:flex-1"
                itemClass="top-3 right-3"
            />
        </LockableFieldset>
    )
}
