import { useStore } from "jotai"
import { X } from "lucide-react"
import { Dialog } from "radix-ui"
import { useRef, useState } from "react"
import { toComparable } from "@/core/browser/comparable-text"
import type { InSightCharacter } from "@/core/records/video-core-messages"
import { IconButton } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { playerTransportAtom } from "../../state/player-transport"
import { InSightCharacterCard } from "./in-sight-character-card"
import { useInSight } from "./use-in-sight"
import { useStripScrolling } from "./use-strip-scrolling"

/** Shows the episode's characters over the video. The player stays usable around them. */
export function InSightOverlay() {
    const { open, toggleOpen } = useInSight()
    return (
        <Dialog.Root open={open} onOpenChange={toggleOpen} modal={false}>
            {open && <InSightPanel />}
        </Dialog.Root>
    )
}

function InSightPanel() {
    const player = useStore()
    const { data } = useInSight()
    const [search, setSearch] = useState("")
    const strip = useRef<HTMLDivElement>(null)
    const searchInput = useRef<HTMLInputElement>(null)
    useStripScrolling(strip)

    const found = findCharacters(data?.characters ?? [], search)
    return (
        <Dialog.Content
            id="in-sight-container"
            data-vc-element="in-sight"
            onOpenAutoFocus={(event) => {
                event.preventDefault()
                searchInput.current?.focus()
            }}
            onCloseAutoFocus={(event) => {
                event.preventDefault()
                player.get(playerTransportAtom)?.focus()
            }}
            onInteractOutside={(event) => event.preventDefault()}
            className="pointer-events-none absolute inset-x-0 bottom-32 z-35 flex max-h-[calc(100%-8rem)] flex-col bg-[linear-gradient(transparent,rgb(0_0_0/0.8)_4rem_90%,transparent)] pt-16 pb-8"
        >
            <div className="pointer-events-auto flex shrink-0 items-center gap-4 px-10">
                <Dialog.Close asChild>
                    <IconButton aria-label="Close characters" icon={<X />} intent="white-subtle" size="sm" rounded />
                </Dialog.Close>
                <div className="flex-1">
                    <Dialog.Title className="font-semibold text-lg text-white">Characters</Dialog.Title>
                    <Dialog.Description className="text-sm text-white/60">May contain spoilers.</Dialog.Description>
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
                className="pointer-events-auto flex h-72 cursor-grab select-none overflow-x-auto overflow-y-hidden data-[dragging=true]:cursor-grabbing data-[dragging=true]:**:cursor-grabbing [mask-image:linear-gradient(to_right,transparent,black_40px,black_calc(100%-40px),transparent)] [scrollbar-width:none]"
            >
                <div
                    data-vc-element="in-sight-scroll-content"
                    className="flex w-max shrink-0 items-end gap-2 px-10 pt-8"
                >
                    {found.map((character) => (
                        <InSightCharacterCard key={character.mal_id} character={character} />
                    ))}
                    {found.length === 0 && search && <p className="self-start py-10 text-white/60">No results</p>}
                </div>
            </div>
        </Dialog.Content>
    )
}

function findCharacters(characters: InSightCharacter[], search: string): InSightCharacter[] {
    const wanted = toComparable(search.trim())
    return characters.filter(({ name }) => name && toComparable(name).includes(wanted))
}
