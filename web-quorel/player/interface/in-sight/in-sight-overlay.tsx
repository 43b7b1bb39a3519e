import { X } from "lucide-react"
import { useEffect, useRef, useState } from "react"
import type { InSightCharacter } from "@/core/records/video-core-messages"
import { IconButton } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { InSightCharacterCard } from "./in-sight-character-card"
import { useInSight } from "./use-in-sight"
import { useStripScrolling } from "./use-strip-scrolling"

const FOCUS_DELAY = 100

/** The characters of the episode, laid over the film. */
export function InSightOverlay() {
    const { open } = useInSight()
    return open && <InSightPanel />
}

function InSightPanel() {
    const { data, toggleOpen } = useInSight()
    const [search, setSearch] = useState("")
    const strip = useRef<HTMLDivElement>(null)
    const searchInput = useRef<HTMLInputElement>(null)
    useStripScrolling(strip)
    useClosingByEscape(() => toggleOpen(false))

    useEffect(() => {
        const timer = setTimeout(() => searchInput.current?.focus(), FOCUS_DELAY)
        return () => clearTimeout(timer)
    }, [])

    const found = findCharacters(data?.characters ?? [], search)
    return (
        <div
            id="in-sight-container"
            data-vc-element="in-sight"
            className="pointer-events-none absolute inset-x-0 bottom-32 z-35 bg-linear-to-t from-black/80 to-transparent pt-16"
        >
            <div className="pointer-events-auto flex items-center gap-4 px-10 pb-4">
                <IconButton
                    aria-label="Close characters"
                    icon={<X />}
                    intent="white-subtle"
                    size="sm"
                    rounded
                    onClick={() => toggleOpen()}
                />
                <div className="flex-1">
                    <h3 className="font-semibold text-lg text-white">Characters</h3>
                    <p className="text-sm text-white/60">May contain spoilers.</p>
                </div>
                <div className="w-[300px]">
                    <TextInput
                        ref={searchInput}
                        aria-label="Search characters"
                        placeholder="Search characters..."
                        className="rounded-full"
                        value={search}
                        onValueChange={setSearch}
                    />
                </div>
            </div>
            <div
                ref={strip}
                data-vc-element="in-sight-scroll-container"
                className="pointer-events-auto h-80 cursor-grab overflow-x-auto [mask-image:linear-gradient(to_right,transparent,black_40px,black_calc(100%-40px),transparent)] [scrollbar-width:none]"
            >
                <div data-vc-element="in-sight-scroll-content" className="flex w-max items-end gap-2 px-10">
                    {found.map((character) => (
                        <InSightCharacterCard key={character.mal_id} character={character} />
                    ))}
                    {found.length === 0 && search && <p className="py-10 text-white/60">No results</p>}
                </div>
            </div>
        </div>
    )
}

function findCharacters(characters: InSightCharacter[], search: string): InSightCharacter[] {
    const wanted = search.trim().toLowerCase()
    return characters.filter(({ name }) => name?.toLowerCase().includes(wanted))
}

/** Before the player hears the key, which would leave full screen. */
function useClosingByEscape(onEscape: () => void): void {
    const close = useLatestCallback(onEscape)
    useEffect(() => {
        const handlePress = (event: KeyboardEvent) => {
            if (event.key !== "Escape") return
            event.preventDefault()
            event.stopPropagation()
            close()
        }
        document.addEventListener("keydown", handlePress, { capture: true })
        return () => document.removeEventListener("keydown", handlePress, { capture: true })
    }, [close])
}
